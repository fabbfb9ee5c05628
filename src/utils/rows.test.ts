import { expect, test } from 'vitest'
import type { Row } from '@/api/comm'
import { inAnyCase, stringIn, valueIn, withColumns } from './rows'

test('a column is found in any case, and one that is empty is not one that didn’t come', () => {
  const row = { FREMARK: '急', FTel: null }
  expect([valueIn(row, 'FRemark'), valueIn(row, 'ftel'), valueIn(row, 'FFax')]).toEqual(['急', null, undefined])
  expect([stringIn(row, 'FRemark'), stringIn(row, 'FTel'), stringIn(row, 'FFax')]).toEqual(['急', '', ''])
})

test('a reply’s row gives its columns under the app’s names, and so does a copy with others', () => {
  const [row] = inAnyCase<Row>([{ fname: '甲', FTel: null }, { fax: '0' }])
  expect([row!.FName, row!.FTel, row!.FAX]).toEqual(['甲', null, undefined])
  const copy = withColumns(row!, { FKey: '1' })
  expect([copy.FName, copy.FKey]).toEqual(['甲', '1'])
})
