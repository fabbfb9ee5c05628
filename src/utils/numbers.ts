import Big from 'big.js'

/**
 * The one rounding of the app: half up on the decimal digits of the number's text, the sign set aside, so
 * 1.005 gives 1.01 and -2.5 gives -3. A number written with an exponent comes back unchanged.
 */
export function toFixed(value: number, decimals = 0): number {
  const match = /^([+-]?)(\d+)(?:\.(\d*))?$/.exec(String(value))
  if (!match) return value
  const [, sign = '', whole = '', fraction = ''] = match
  const digits = BigInt(whole + fraction.padEnd(decimals, '0').slice(0, decimals))
  const rounded = digits + (Number(fraction[decimals] ?? 0) >= 5 ? 1n : 0n)
  const text = String(rounded).padStart(decimals + 1, '0')
  const point = text.length - decimals
  return Number(`${sign}${text.slice(0, point)}.${text.slice(point)}`) + 0
}

/** The same rounding for an exact figure, however small or large. */
export const roundedTo = (figure: Big.BigSource, decimals: number): number => Big(figure).round(decimals).toNumber() + 0

/** A price or amount as screens show it: whole numbers bare, others with at most the given decimals. */
export function fprice(value: unknown, decimals = 2): number {
  const number = parseFloat(String(value ?? ''))
  if (!number) return 0
  return toFixed(number, Number.isInteger(number) ? 0 : decimals)
}

/** What a text or reply value counts as in a sum: no number counts as 0. */
export function toNumber(value: unknown): number {
  const number = Number(value)
  return Number.isFinite(number) ? number : 0
}

/** 1.1 and 2.2 make 3.3. */
export function exactSum(values: readonly unknown[]): number {
  const numbers = values.map(toNumber)
  if (numbers.every(Number.isInteger)) return numbers.reduce((sum, number) => sum + number, 0)
  return numbers.reduce((sum, number) => sum.plus(number), Big(0)).toNumber()
}

/** As the server wants it: never with an exponent. */
export const plainNumber = (value: unknown): string => Big(toNumber(value)).toFixed()
