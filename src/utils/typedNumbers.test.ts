import { expect, test } from 'vitest'
import { amountText, finished, signedText } from './typedNumbers'

test.each([
  ['1,000', '1000'],
  ['12元', '12'],
  ['0x10', '10'],
  ['－１２。５', '-12.5'],
  ['12.50', '12.50'],
  ['-.5', '-0.5'],
  ['5.', '5'],
  ['-0', '0'],
  ['.', ''],
  ['-', ''],
])('an amount typed as %s stays as "%s"', (typed, kept) => {
  expect(finished(signedText(typed))).toBe(kept)
})

test.each([
  ['1.235', '1.24'],
  ['￥１，２００。５', '1200.5'],
  ['1.2.3', ''],
  ['1-2', ''],
  ['.', ''],
  ['-.005', '-0.01'],
  ['.0000001', '0'],
])('money typed as %s counts as "%s"', (typed, kept) => {
  expect(finished(amountText(typed, 2))).toBe(kept)
})
