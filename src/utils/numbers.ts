import Big from 'big.js'

/** The one rounding of the app: half up on the decimal digits, the sign set aside, so 1.005 gives 1.01 and -2.5 gives -3. */
export const toFixed = (value: number, decimals = 0): number =>
  Number.isFinite(value) && !Number.isInteger(value) ? roundedTo(value, decimals) : value + 0

/** The same rounding for an exact figure, however small or large. */
export const roundedTo = (figure: Big.BigSource, decimals: number): number => Big(figure).round(decimals).toNumber() + 0

/** A price or amount as screens show it: whole numbers bare, others with at most the given decimals. */
export function fprice(value: unknown, decimals = 2): number {
  const number = parseFloat(String(value ?? ''))
  if (!number) return 0
  return toFixed(number, Number.isInteger(number) ? 0 : decimals)
}

/** What a text or a value of a reply counts for in a sum: 0 if it is no number. */
export function toNumber(value: unknown): number {
  const number = Number(value)
  return Number.isFinite(number) ? number : 0
}

/** The sum as people work it out: 1.1 and 2.2 make 3.3. */
export function exactSum(values: readonly unknown[]): number {
  const numbers = values.map(toNumber)
  if (numbers.every(Number.isInteger)) return numbers.reduce((sum, number) => sum + number, 0)
  return Number(exactly.sum(numbers))
}

/** How figures are worked out before they are rounded. */
export interface Arithmetic {
  sum: (terms: readonly Big.BigSource[]) => Big.BigSource
  product: (factors: readonly Big.BigSource[]) => Big.BigSource
  quotient: (dividend: number, divisor: number) => Big.BigSource
}

/** As people do it, without errors in the last digits. */
export const exactly: Arithmetic = {
  sum: (terms) => terms.reduce<Big>((sum, term) => sum.plus(term), Big(0)),
  product: (factors) => factors.reduce<Big>((product, factor) => product.times(factor), Big(1)),
  quotient: (dividend, divisor) => Big(dividend).div(divisor),
}

/** As other clients of the server do it: 85.1 × 44.05 is 3748.6549999999997, and so 3748.65. */
export const inFloats: Arithmetic = {
  sum: (terms) => terms.reduce<number>((sum, term) => sum + Number(term), 0),
  product: (factors) => factors.reduce<number>((product, factor) => product * Number(factor), 1),
  quotient: (dividend, divisor) => dividend / divisor,
}

/** Smaller figures count as 0: floating-point arithmetic leaves them where nothing should be. */
const noise = 5e-10

/** What a number really holds: 59.699999999999996 is 59.7, and -2.8e-17 is 0. */
function withoutNoise(value: number): number {
  if (Number.isInteger(value)) return value
  return Math.abs(value) < noise ? 0 : Number(value.toPrecision(15))
}

/** The text of a number for the server, with all its digits and never with an exponent. */
export function plainNumber(value: unknown): string {
  if (Number.isSafeInteger(value)) return String(value)
  const number = toNumber(value)
  if (Math.abs(number) < noise) return '0'
  const text = String(number)
  return text.includes('e') ? Big(number).toFixed() : text
}

/** The text of a value on the screen and on paper. */
export function shownText(value: unknown): string {
  return typeof value === 'number' && value % 1 ? plainNumber(withoutNoise(value)) : String(value ?? '')
}

/** A figure of a reply: without the noise of the server's arithmetic, and as a text where its own would be 1e-7. */
export function figureOf(value: number): number | string {
  const figure = withoutNoise(value)
  return figure && Math.abs(figure) < 1e-6 ? plainNumber(figure) : figure
}
