import { system } from '@/platform/phone'
import { plainNumber, toFixed } from './numbers'

/**
 * One rule for every typed number. While somebody types, the place shows his own text as far as these functions let it
 * through: it may be unfinished, such as "5.", or have more decimals than will be saved. Only once the place is left does
 * it show what is saved.
 *
 * "1.2.3", and "1-2" as an amount, count as no number, since 1.23 or 12 would be a guess. The user is told of them.
 */

/** The phone's keys for a number that may be negative: an iPhone's number keys have no minus. */
export const signedKeys = system === 'ios' ? 'text' : 'decimal'

/** Further digits aren't taken: a number holds fifteen exactly, and no more than nine decimals are ever saved. */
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

/** Selects the whole figure in a box, wherever it was tapped, so that what the phone's keyboard types replaces it. */
export function selectFigure(event: Event): void {
  const box = event.target as HTMLInputElement
  if (!box.readOnly) box.select()
}

/**
 * Gives what the phone's keyboard has typed into a box to its field, and shows there what the field makes of it. A "-"
 * typed over a selected figure makes that figure negative and leaves it selected, so that the next digit replaces it:
 * typing "-2" over -3 gives -2.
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
