import { expect, test } from 'vitest'
import { finished, signedText } from './typedNumbers'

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
