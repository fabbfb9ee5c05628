import { system } from '@/platform/phone'
import { plainNumber, toFixed } from './numbers'

/**
 * One rule for every typed number: a field holds only what these let through, so what is shown is what is saved.
 * "1.2.3", and "1-2" as an amount, stay as they are and count as nothing: 1.23 or 12 would be a guess.
 */

/** The phone's keys for a number that may be negative: an iPhone's number keys have no minus. */
export const signedKeys = system === 'ios' ? 'text' : 'decimal'

/** A number holds fifteen digits exactly, and nine decimals are all that is ever saved: further ones aren't taken. */
const longest = 15
const mostDecimals = 9

/** Chinese keyboards give full-width digits, their own point, and for a minus one dash or two. */
const plainly = (text: string) =>
  text
    .normalize('NFKC')
    .replace(/。/g, '.')
    .replace(/[−–—]+/g, '-')

const only = (characters: RegExp, text: string) => plainly(text).match(characters)?.join('') ?? ''

/** A quantity: a "-" typed at the end turns the sign, one between the digits is a slip. */
export function quantityText(text: string): string {
  const typed = only(/[\d.-]/g, text)
  const digits = priceText(typed)
  const turned = digits !== '' && typed.endsWith('-')
  return (typed.startsWith('-') === turned ? '' : '-') + digits
}

/** A number with sign and decimals, rounded to so many. */
export function numberText(text: string, decimals = Infinity): string {
  const typed = only(/[\d.-]/g, text)
  const [, sign, whole = '', point, fraction = ''] = /^(-?)(\d*)(\.?)(\d*)$/.exec(typed) ?? []
  if (sign === undefined) return typed
  const digits = whole.slice(0, longest) || (fraction && '0')
  if (fraction.length <= decimals)
    return `${sign}${digits}${point}${fraction.slice(0, Math.min(mostDecimals, longest - digits.length))}`
  // The first decimal too many decides alone; with all of them a tiny number would get an exponent.
  return sign + plainNumber(toFixed(Number(`${digits}.${fraction.slice(0, decimals + 1)}`), decimals))
}

/** The same without a sign. */
export const priceText = (text: string, decimals?: number) => numberText(only(/[\d.]/g, text), decimals)

/** What the phone's keyboard types into a box takes the place of its figure, wherever that was tapped. */
export function selectFigure(event: Event): void {
  const box = event.target as HTMLInputElement
  if (!box.readOnly) box.select()
}

/**
 * Takes what the phone's keyboard has typed into a box, and shows there what its field makes of it. A "-" typed over a
 * selected figure makes that negative, and the next digit still takes its place: "-2" is -2, also over -3.
 */
export function typeInto(event: Event, before: string, take: (typed: string) => string): void {
  const box = event.target as HTMLInputElement
  const typed = plainly(box.value)
  // Some keyboards delete a digit by composing the rest anew.
  const isLeft = before.startsWith('-') && (event as InputEvent).inputType !== 'insertText'
  const signs = /^-+$/.test(typed) && /\d/.test(before) && !isLeft
  box.value = take(signs ? `-${before.replace('-', '')}` : typed)
  if (signs) box.setSelectionRange(box.value.startsWith('-') ? 1 : 0, box.value.length)
}

/** The same number with the other sign. */
export const negated = (text: string) => (text.startsWith('-') ? text.slice(1) : `-${text}`)

/** A typed number as it stays on the screen and is saved: "5." is 5, ".5" is 0.5, a lone "." or "-" is nothing. */
export function finished(text: string): string {
  const [, sign, whole, decimals] = /^(-?)0*(\d*)(?:\.(\d*))?$/.exec(text) ?? []
  if (sign === undefined || !/\d/.test(text)) return ''
  return `${Number(text) ? sign : ''}${whole || '0'}${decimals ? `.${decimals}` : ''}`
}
