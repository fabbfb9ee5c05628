import { system } from '@/platform/phone'
import { toFixed } from './numbers'

/** One rule for every typed number: a field holds only what these let through, so what is shown is what is saved. */

/** The phone's keys for a quantity that may be negative: an iPhone's number keys have no minus. */
export const signedKeys = system === 'ios' ? 'text' : 'numeric'

/** Longer numbers are slips of the finger, and no longer exact when multiplied. */
const longest = 9

/** Chinese keyboards give full-width digits and their own point. */
const narrow = (text: string) => text.normalize('NFKC').replace(/。/g, '.')

/** A whole quantity: a "-" typed at the end turns the sign. */
export function quantityText(text: string): string {
  const digits = narrow(text).replace(/\D/g, '').slice(0, longest)
  const starts = text.startsWith('-')
  const negative = starts !== text.endsWith('-') || (starts && !digits)
  return (negative ? '-' : '') + digits
}

/** A number with sign and decimals: an amount, or a quantity from the keypad. */
export function signedText(text: string): string {
  return (narrow(text).trimStart().startsWith('-') ? '-' : '') + priceText(text)
}

/** An amount of money. "1-2" and "1.2.3" stay as they are and count as nothing: 12 or 1.23 would be a guess. */
export function amountText(text: string, decimals: number): string {
  const kept = narrow(text).replace(/[^\d.-]/g, '')
  if (!/^-?\d*\.?\d*$/.test(kept)) return kept
  const withWhole = signedText(kept).replace(/^(-?)\.(?=\d)/, (_, sign: string) => `${sign}0.`)
  return withinDecimals(withWhole, decimals)
}

/** Digits with one decimal point. */
export function priceText(text: string): string {
  const [whole = '', ...decimals] = narrow(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  return whole.slice(0, longest) + (decimals.length ? `.${decimals.join('').slice(0, longest)}` : '')
}

/** A decimal too many is rounded away as soon as it is typed. */
export function withinDecimals(text: string, decimals: number): string {
  const point = text.indexOf('.')
  if (point <= 0 || text.length - point - 1 <= decimals) return text
  // The first decimal too many decides alone; with all of them a tiny number would get an exponent.
  return String(toFixed(Number(text.slice(0, point + decimals + 2)), decimals))
}

/** A typed number as it stays on the screen and is saved: "5." is 5, ".5" is 0.5, a lone "." or "-" is nothing. */
export function finished(text: string): string {
  const [, sign, whole, decimals] = /^(-?)0*(\d*)(?:\.(\d*))?$/.exec(text) ?? []
  if (sign === undefined || !/\d/.test(text)) return ''
  return `${Number(text) ? sign : ''}${whole || '0'}${decimals ? `.${decimals}` : ''}`
}
