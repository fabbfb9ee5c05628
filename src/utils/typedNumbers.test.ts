/*
 * Runs typed texts through the function for their kind of field and then through finished(), as
 * when the place is left, so the expected values are those that get saved.
 */
import { expect, test } from 'vitest'
import { finished, numberText, priceText, quantityText } from './typedNumbers'

// The last case has ten whole digits, which leave room for five decimals out of fifteen digits.
test.each([
  ['1,000', '1000'],
  ['12元', '12'],
  ['0x10', '10'],
  ['－１２。５', '-12.5'],
  ['——5', '-5'],
  ['−5', '-5'],
  ['1—2', ''],
  ['12.50', '12.50'],
  ['-.5', '-0.5'],
  ['5.', '5'],
  ['-0', '0'],
  ['.', ''],
  ['-', ''],
  ['1.2.3', ''],
  ['1-2', ''],
  ['1234567890.55', '1234567890.55'],
  ['1234567890.123456789', '1234567890.12345'],
])('a number typed as %s counts as "%s"', (typed, number) => {
  expect(finished(numberText(typed))).toBe(number)
})

test.each([
  ['1.235', '1.24'],
  ['￥１，２００。５', '1200.5'],
  ['-.005', '-0.01'],
  ['.0000001', '0'],
])('money typed as %s counts as "%s"', (typed, money) => {
  expect(finished(numberText(typed, 2))).toBe(money)
})

// A minus at either end makes a quantity negative, and one at both ends cancels out: "-1-2-" gives
// 12.
test.each([
  ['-7', '7', '-7'],
  ['－3。5', '3.5', '-3.5'],
  ['３．５－', '3.5', '-3.5'],
  ['1-2', '12', '12'],
  ['-1-2-', '12', '12'],
  ['3-', '3', '-3'],
  ['—3', '3', '-3'],
])('typed as %s, a price is "%s" and a quantity "%s"', (typed, price, quantity) => {
  expect([finished(priceText(typed)), finished(quantityText(typed))]).toEqual([price, quantity])
})
