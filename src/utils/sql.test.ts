import { expect, test } from 'vitest'
import { anyOf, contains, digits, eq, isTempTable, oneOf, orderBy } from './sql'

test('values from outside stay values', () => {
  const name = "O'Neil' or '1'='1"
  expect(eq('FName', name)).toBe("FName ='O''Neil'' or ''1''=''1'")
  expect(oneOf('FName', [name, 'B'])).toBe("FName in ('O''Neil'' or ''1''=''1','B')")
  expect(anyOf(contains('FCode', '50%'), contains('FName', '50%'))).toBe("(FCode LIKE '%50%%' or FName LIKE '%50%%')")
  expect(digits('1003')).toBe('1003')
  expect(() => digits('1003;drop')).toThrow()
})

test.each([
  ['FCode DESC', 'FCode DESC'],
  ['FName ASC, FCode', 'FName ASC, FCode'],
  ['FSecret DESC', 'FCode ASC'],
  ['FCode; DROP TABLE x', 'FCode ASC'],
  [undefined, 'FCode ASC'],
])('a stored order %j is sent as %j', (stored, sent) => {
  expect(orderBy(stored, ['FCode', 'FName'], 'FCode ASC')).toBe(sent)
})

test('only names of temporary tables are dropped', () => {
  expect(['##Khmxdz_20240305', '##a b', 'sto_Stock', '##x;drop', null].map(isTempTable)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ])
})
