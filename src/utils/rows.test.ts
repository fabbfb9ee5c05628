import { expect, test } from 'vitest'
import { stringIn, valueIn } from './rows'

test('a column is found in any case, and one that is empty is not one that didn’t come', () => {
  const row = { FREMARK: '急', FTel: null }
  expect([valueIn(row, 'FRemark'), valueIn(row, 'ftel'), valueIn(row, 'FFax')]).toEqual(['急', null, undefined])
  expect([stringIn(row, 'FRemark'), stringIn(row, 'FTel'), stringIn(row, 'FFax')]).toEqual(['急', '', ''])
})
