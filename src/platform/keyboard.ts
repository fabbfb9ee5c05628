import { system } from './phone'

/** Shows the bar with 完成 above an iPhone's keys, which the plugin hides: its number keys have no other way to close. */
export async function showKeyboardBar(): Promise<void> {
  if (system === 'ios') await (await import('@capacitor/keyboard')).Keyboard.setAccessoryBarVisible({ isVisible: true })
}

/** Closes the keyboard. If it is open when the user leaves the app, an iPhone may show a black band when he returns. */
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
 * Some keyboards compose even a number, as others do a word, and send all of it again if the app writes into the box
 * meanwhile. So until a text is composed, only the keyboard writes into its box. The field gets the text after that, or
 * when Enter sends the form, which some keyboards do while they are still composing.
 */
export function hearComposedTexts(): void {
  let held: ReturnType<typeof hold> | undefined

  function release(): void {
    const ended = held
    held = undefined
    ended?.release()
  }

  function begin(event: Event): void {
    // Vue would ignore all input until the composition ends, and so miss what is told before.
    event.stopPropagation()
    release()
    held = hold(event.target as HTMLInputElement)
  }

  addEventListener('compositionstart', begin, true)
  addEventListener('input', (event) => event.isTrusted && event.target === held?.box && event.stopPropagation(), true)
  // `submit`, too: if a text was deleted and typed anew, the browser reports no `change`.
  for (const type of ['change', 'submit']) addEventListener(type, () => held?.tell(), true)
  // `blur`, too: the box of a dialog that closes is gone before its text is composed.
  for (const type of ['compositionend', 'blur']) addEventListener(type, release, true)
}

/** Holds back what the app writes into a box until the keyboard has finished with it. */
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
    // Nothing was typed, so what the app has written meanwhile counts.
    if (typed() === heard) box.value = written
    else tell()
  }

  return { box, tell, release }
}
