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
 * Some keyboards compose a number as others do a word, and send all of it again when its box is written to meanwhile. So
 * until a text is composed, only the keyboard writes into its box. The field hears it then, or when Enter sends the form:
 * some keyboards do that before they have done with the text.
 */
export function hearComposedTexts(): void {
  let held: ReturnType<typeof hold> | undefined

  function release(): void {
    const ended = held
    held = undefined
    ended?.release()
  }

  function begin(event: Event): void {
    // Vue would wait for the end by itself, and miss what is told before.
    event.stopPropagation()
    release()
    held = hold(event.target as HTMLInputElement)
  }

  addEventListener('compositionstart', begin, true)
  addEventListener('input', (event) => event.isTrusted && event.target === held?.box && event.stopPropagation(), true)
  // A text that was deleted and typed anew is no change to the browser, which then only sends the form.
  for (const type of ['change', 'submit']) addEventListener(type, () => held?.tell(), true)
  // The box of a dialog that closes is gone before its text is composed.
  for (const type of ['compositionend', 'blur']) addEventListener(type, release, true)
}

/** Keeps what the app writes into a box until the keyboard has done with it. */
function hold(box: HTMLInputElement) {
  const { get } = Object.getOwnPropertyDescriptor(Object.getPrototypeOf(box), 'value')!
  const typed = () => get!.call(box) as string
  let heard = typed()
  let written = heard
  Object.defineProperty(box, 'value', {
    get: () => (typed() === heard ? written : typed()),
    set: (text: string) => (written = text),
    configurable: true,
  })

  function tell(): void {
    if (typed() === heard) return
    written = heard = typed()
    box.dispatchEvent(new Event('input', { bubbles: true }))
  }

  function release(): void {
    Reflect.deleteProperty(box, 'value')
    // A keyboard may only have looked at what stands there.
    if (typed() === heard) box.value = written
    else tell()
  }

  return { box, tell, release }
}
