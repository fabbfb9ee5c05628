import { typedDecimals } from '@/store/common'
import { plainNumber, toNumber } from '@/utils/numbers'
import { finished, priceText } from '@/utils/typedNumbers'
import { exact, rounded, type Line } from './line'
import type { LineSpec, PriceField } from './lineSpec'

interface Typing {
  /** The number keypad is in use, not the phone's own keyboard. */
  keypad: boolean
  /** The list price was 0 when the price was begun, so it takes the price. */
  follows: boolean
}

/** Puts a typed text into one price of a line and lets the others follow; gives whether the list price goes on. */
export function typePrice(spec: LineSpec, line: Line, field: PriceField, typed: string, how: Typing): boolean {
  const { values, missing } = line
  const text = priceText(typed)
  const before = values[field]
  values[field] = priceText(typed, typedDecimals())
  if (finished(text)) delete missing[field]
  else if (/\d/.test(text)) missing[field] ??= ''
  if (field in missing || spec.prices !== 'discount') return false

  if (field !== 'price') {
    followList(line)
    return false
  }
  line.missing = {}
  const follows = how.follows || toNumber(values.listPrice) === 0
  // The discount comes from the price as it stood before a decimal too many was rounded away.
  const basis = values[field] !== text && how.keypad ? before : text
  values.discount = follows
    ? '10'
    : plainNumber(rounded(exact(basis).times(10).div(exact(values.listPrice)).toNumber(), 10002))
  if (follows) values.listPrice = values.price
  return follows
}

/** The price, once both list price and discount are known. */
export function followList({ values, missing }: Line): void {
  if ('listPrice' in missing || 'discount' in missing) return
  const price = exact(values.listPrice)
    .times(exact(values.discount ?? '10'))
    .div(10)
  values.price = plainNumber(rounded(price.toNumber(), 10002))
  delete missing.price
}

/** Prices left empty count as 0, and say so; missing ones stay missing. */
export function finishPrices({ values, missing }: Line): void {
  for (const field of ['listPrice', 'price', 'discount'] as const) {
    const text = values[field]
    if (text !== undefined) values[field] = finished(text ?? '') || (field in missing ? '' : '0')
  }
}
