import { system } from './phone'

/** An iPhone's number keys have none that puts them away. 完成 above them does, which the plugin hides. */
export async function showKeyboardBar(): Promise<void> {
  if (system === 'ios') await (await import('@capacitor/keyboard')).Keyboard.setAccessoryBarVisible({ isVisible: true })
}

/** An iPhone on which the app is left with open keys may keep their room black when the user comes back. */
export function putKeyboardAway(): void {
  if (system === 'ios' && document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/**
 * The phone's keyboard shortens the page (capacitor.config.ts), so a bar at its foot stands above the keys. The
 * system then scrolls to the field being typed at best, and knows nothing of the bars lying over it.
 */
export function keepTypedFieldInSight(): void {
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches('input, textarea') && isCovered(field)) field.scrollIntoView({ block: 'center' })
  })
}

function isCovered(field: Element): boolean {
  const { left, width, top, bottom } = field.getBoundingClientRect()
  return [top + 1, bottom - 1].some((y) => document.elementFromPoint(left + width / 2, y) !== field)
}

/**
 * Some keyboards compose a number as others do a word, and send all of it again when its box is written to meanwhile. So a
 * field hears what was typed once that is composed, which is before its box is left, and until then only the keyboard
 * writes there.
 */
export function hearComposedTexts(): void {
  let composed: HTMLInputElement | undefined

  function begin({ target }: Event): void {
    const box = (composed = target as HTMLInputElement)
    const { get } = Object.getOwnPropertyDescriptor(Object.getPrototypeOf(box), 'value')!
    const before = box.value
    let written = before
    Object.defineProperty(box, 'value', { get, set: (text: string) => (written = text), configurable: true })

    function end(): void {
      composed = undefined
      Reflect.deleteProperty(box, 'value')
      // A keyboard may only have looked at what stands there.
      if (box.value === before) box.value = written
      else box.dispatchEvent(new Event('input', { bubbles: true }))
    }
    box.addEventListener('compositionend', end, { once: true })
  }

  addEventListener('compositionstart', begin)
  addEventListener('input', (event) => event.target === composed && event.stopPropagation(), true)
}
