/*
 * Pins down rounding and the text forms of numbers at values where binary fractions or exponents
 * get in the way.
 */
import { expect, test } from 'vitest'
import { figureOf, fprice, plainNumber, shownText, toFixed } from './numbers'

// 1.005 is stored slightly below its decimal value, so `Math.round(1.005 * 100) / 100` would give
// 1. Ties go away from zero: -2.5 becomes -3.
test.each([
  [1.005, 2, 1.01],
  [-1.005, 2, -1.01],
  [9.995, 2, 10],
  [0.045, 2, 0.05],
  [1.2345, 2, 1.23],
  [2.5, undefined, 3],
  [-2.5, 0, -3],
  [99.5, 0, 100],
  [99.995, 2, 100],
  [1.5, 2, 1.5],
  [1e21, 2, 1e21],
  [1e-7, 2, 0],
  [NaN, 2, NaN],
])('%d to %s decimals is %d', (value, decimals, rounded) => {
  // `toBe` compares with `Object.is`: NaN equals itself, but -0 wouldn't pass for 0.
  expect(toFixed(value, decimals)).toBe(rounded)
})

test.each([
  ['', 0],
  [null, 0],
  [3, 3],
  [1.236, 1.24],
  ['2.5', 2.5],
])('a price %j shows as %d', (value, shown) => {
  expect(fprice(value)).toBe(shown)
})

test.each([
  [-2.7755575615628914e-17, 0, '0', '0'],
  [59.699999999999996, 59.7, '59.7', '59.699999999999996'],
  [0.0000001, '0.0000001', '0.0000001', '0.0000001'],
  [-1234567890.55, -1234567890.55, '-1234567890.55', '-1234567890.55'],
])('%d comes as %j, is read as %s and goes out as %s', (number, comes, shown, sent) => {
  expect([figureOf(number), shownText(number), plainNumber(number)]).toEqual([comes, shown, sent])
})
