/*
 * Reads columns under other spellings than the reply's own, and checks what null and missing
 * columns give.
 */
import { expect, test } from 'vitest'
import { inAnyCase, stringIn, withColumns, type Row } from './rows'

test('a text that is empty is none, as is one that didn’t come', () => {
  const [row] = inAnyCase<Row>([{ FREMARK: '急', FTel: null }]) as [Row]
  expect([stringIn(row, 'FRemark'), stringIn(row, 'FTel'), stringIn(row, 'FFax')]).toEqual(['急', '', ''])
})

test('a reply’s row gives its columns under the app’s names, and so does a copy with others', () => {
  // Only the second row has "fax". The first is asked for that spelling in turn, and the lookup
  // ends there with undefined instead of going round in circles.
  const [row] = inAnyCase<Row>([{ fname: '甲', FTel: null }, { fax: '0' }])
  expect([row!.FName, row!.FTel, row!.FAX]).toEqual(['甲', null, undefined])
  const copy = withColumns(row!, { FKey: '1' })
  expect([copy.FName, copy.FKey]).toEqual(['甲', '1'])
})
