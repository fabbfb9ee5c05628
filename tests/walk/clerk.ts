import { numbers, story } from './answers'
import { chance, one } from './chance'
import { nameOf, placesIn, shown, textOf, type Phone } from './phone'

/** Someone who taps and types anything on a bill's screen, and often does what the last message asks for. */

/** A longer text than some companies keep, with an emoji. */
const wish = '请在周五以前把货送到四季青档口👗，谢谢老板'
const texts = ['急', "改'袖", '', ' 好 ', '01', wish]
/** Buttons that clerks rarely want. */
const rare = ['取消', '删除', '新建']
const printing = ['打印', '打印中', '云打印']

/** One tap, or one typed text; gives the place typed into. */
export function act(phone: Phone, hint?: string): Element | undefined {
  const saved = phone.bill.data.mode === 'saved'
  if (chance(saved ? 0.2 : 0.03)) {
    story.push('扩展')
    return void phone.screen.hooks.button?.()
  }
  const names = namesOf(placesIn(phone)).filter(
    (name) => !printing.includes(name) && (!rare.includes(name) || chance(0.2)),
  )
  if (hint !== undefined && chance(0.85)) {
    const card = phone.page.querySelectorAll('.card')[Number(/第(\d+)项/.exec(hint)?.[1]) - 1]
    return touch(phone, one(meant(hint, names)) ?? one(['常规', '拓展', '展开']), card)
  }
  return press(phone) ?? touch(phone, one(chance(0.25) ? (saved ? ['修改', '修改', '新建'] : ['保存']) : names))
}

/** Something else in any field or line. */
export function change(phone: Phone): void {
  const fields = placesIn(phone).filter((place) => place.closest('label, .field, td'))
  if (!press(phone)) touch(phone, one(namesOf(fields)))
}

const namesOf = (places: Element[]) => [...new Set(places.map(nameOf))]

/** One of the places of a name, in a card if it can be; gives one that was typed into. */
export function touch(phone: Phone, name: string | undefined, card?: Element): Element | undefined {
  const fit = placesIn(phone).filter((place) => nameOf(place) === name)
  const place = one(fit.filter((place) => card?.contains(place))) ?? one(fit)
  if (place instanceof HTMLInputElement) return typeAny(place)
  if (place) story.push(name!)
  place?.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }))
  place?.click()
}

/** What was typed into a box last. */
const typedInto = new WeakMap<Element, string>()

/** Whether a typed number has become another one; a company may keep fewer decimals, and no minus. */
export const isMisread = (place: Element): boolean =>
  Math.abs(Math.abs(Number(typedInto.get(place))) - Math.abs(Number(shown(place)))) > 0.5

function typeAny(box: HTMLInputElement): Element {
  const isNumber = ['decimal', 'numeric'].includes(box.getAttribute('inputmode') ?? '')
  const text = one(isNumber || chance(0.5) ? numbers : texts)!
  story.push(`${nameOf(box)}: types “${text}”`)
  return type(box, text)
}

export function type(box: HTMLInputElement, text: string): Element {
  const happens = (...events: string[]) =>
    events.forEach((name) => box.dispatchEvent(new Event(name, { bubbles: true })))
  box.dispatchEvent(new Event('focus'))
  happens('focusin')
  // The first key takes the place of all that stands there.
  box.select()
  for (const key of text || ['']) {
    box.setRangeText(key, box.selectionStart!, box.selectionEnd!, 'end')
    happens('input')
  }
  happens('change')
  box.dispatchEvent(new Event('blur'))
  happens('focusout')
  typedInto.set(box, text)
  return box
}

/** A key of the app's own keypad, while it is open. Nobody types on behind cents, which a server may not keep. */
function press({ page }: Phone): Element | undefined {
  const place = page.querySelector('[data-target]')
  if (!place || chance(0.3)) return undefined
  const keys = [...document.querySelectorAll<HTMLElement>('.keypad > button')]
  const key = one(/\.\d\d/.test(textOf(place)) ? keys.filter((key) => textOf(key) === '清空') : keys)
  if (key) story.push(`${nameOf(place)}: key ${textOf(key)}`)
  key?.click()
  return key && place
}

/** The places that a message asks for. */
function meant(hint: string, names: readonly string[]): readonly string[] {
  if (hint.includes('顺序')) return ['批量输入']
  if (hint.includes('数量后')) return names.filter((name) => ['数量', '展开'].includes(name))
  if (/至少|请添加/.test(hint)) return names.filter((name) => /^新增|^添加/.test(name))
  const [, word = ''] = /(?:选择|输入|没有)([^选输，！]*)$/.exec(hint) ?? []
  return names.filter((name) => name && word && (name.includes(word) || word.includes(name.replace('#', ''))))
}
