/*
 * Checks pairs of spellings, made plain first as `sameValue` expects, for whether they count as
 * one value.
 */
import { expect, test } from 'vitest'
import { plainValue, sameValue, type ValueKind } from './values'

// 10.126 and 10.13 share two decimals, so 0.004 is within 0.0051; 0.012 and 0.016 share three, so
// 0.004 exceeds 0.00051.
test.each<[ValueKind, unknown, unknown, boolean]>([
  ['text', '6222020200112233445', '6222020200112233454', false],
  ['text', '01', '1', false],
  ['text', null, '', true],
  ['text', '急 ', '急', true],
  ['key', '{ab-1}  ', 'AB-1', true],
  ['key', '00000000-0000-0000-0000-000000000000', null, true],
  ['number', '12.50', 12.5, true],
  ['number', null, '0', true],
  ['number', '10.126', 10.13, true],
  ['number', 0.012, 0.016, false],
  ['day', '1899-12-30 00:00.00.000', null, true],
  ['day', '2026-03-05 9:07:01', '2026-03-05 09:07.01.000', true],
])('a %s %s and %s: %s', (kind, one, other, same) => {
  expect(sameValue(plainValue(kind, one), plainValue(kind, other))).toBe(same)
})
