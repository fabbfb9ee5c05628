import { systemParam, typedDecimals } from '@/store/common'
import { plainNumber, toFixed, toNumber } from '@/utils/numbers'
import { finished, priceText } from '@/utils/typedNumbers'
import { exact, rounded, type Line } from './line'
import type { LineSpec, PriceField } from './lineSpec'

/** Companies with whole prices use discounts such as 8.5, too. */
const discountDecimals = (ofPrices: number) => Math.max(2, ofPrices)

/**
 * Puts a typed text into one price of a line and works out the others. A list price of 0 takes the price, and goes on to
 * do so while that is typed: `follows`, as this gives it.
 */
export function typePrice(spec: LineSpec, line: Line, field: PriceField, text: string, follows: boolean): boolean {
  const { values, missing } = line
  const before = toNumber(values.price)
  values[field] = priceText(text, field === 'discount' ? discountDecimals(typedDecimals()) : typedDecimals())
  if (finished(text)) delete missing[field]
  if (isMisspelt(values[field]) || field in missing || spec.prices !== 'discount') return false

  const lacksList = 'listPrice' in missing
  if (field === 'price') {
    delete missing.discount
    const list = toNumber(values.listPrice)
    const goesOn = lacksList || !list || (follows && list === before)
    fitToPrice(line, text, goesOn)
    return goesOn
  }
  // A list price that a typed price has put there counts.
  if (toNumber(values.listPrice)) delete missing.listPrice
  if ('listPrice' in missing) {
    // The price is worked out when the list price comes.
    missing.price ??= ''
    values.price = ''
  } else workOutPrice(line)
  return false
}

/** Works out the discount, or the list price where there is none. */
export function fitToPrice({ values }: Line, price = values.price, listFollows = !toNumber(values.listPrice)): void {
  if (listFollows) Object.assign(values, { discount: '10', listPrice: values.price })
  else values.discount = discountOf(price, values.listPrice)
}

function discountOf(price: unknown, listPrice: unknown): string {
  const discount = exact(price).times(10).div(exact(listPrice))
  return plainNumber(toFixed(discount.toNumber(), discountDecimals(systemParam(10002, 2))))
}

/** Works out the price once both list price and discount are known. */
export function workOutPrice({ values, missing }: Line): void {
  if ('listPrice' in missing || 'discount' in missing || values.listPrice === undefined) return
  const price = exact(values.listPrice)
    .times(exact(values.discount ?? '10'))
    .div(10)
  values.price = plainNumber(rounded(price.toNumber(), 10002))
  delete missing.price
}

const isMisspelt = (text: string | null | undefined) => Boolean(text && !finished(text))

/** A price that was left empty becomes 0. One that is missing or misspelt stays missing. */
export function finishPrices({ values, missing }: Line): void {
  for (const field of ['listPrice', 'price', 'discount'] as const) {
    const text = values[field]
    if (isMisspelt(text)) missing[field] ??= ''
    if (text !== undefined) values[field] = finished(text ?? '') || (field in missing ? '' : '0')
  }
}
