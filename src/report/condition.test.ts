import { expect, test } from 'vitest'
import { conditionOf, paramsOf, type Value } from './condition'
import { approval, billNumber, closing, customers, dates, styles } from './filters'
import type { Filter } from './types'

const days = { list: ['2024-01-01', '2024-03-05'] }

test.each<[string, Filter, Value, string]>([
  ['nothing set', customers(), { list: [] }, ''],
  ['typed text with a quote', billNumber(), { list: ["A'1%"] }, " and FCode LIKE '%A''1%%'"],
  ['one name, comma and all', customers(), { list: ['李记, 分店'] }, " and FOrganName ='李记, 分店'"],
  ['several names', customers(), { list: ['A', "B'"] }, " and FOrganName in ('A','B''')"],
  ['a typed name', customers(), { list: ['李'], fuzzy: true }, " and FOrganName LIKE '%李%'"],
  [
    'one name searched within',
    customers('FOrganName', { within: true }),
    { list: ['李'] },
    " and FOrganName LIKE '%李%'",
  ],
  [
    'several columns in brackets',
    styles(['FMaterialName', 'FMaterialCode']),
    { list: ['A1'] },
    " and (FMaterialName ='A1' or FMaterialCode ='A1')",
  ],
  ['ticks', approval('状态'), { list: [0, 2] }, ' and FApproveState in (0,2)'],
  ['closing, where none counts as open', closing(), { list: [0] }, ' and ISNULL(FClosed,0) in (0)'],
  ['moments', dates(), days, " and FFormDate between '2024-01-01 00:00:00' and '2024-03-05 23:59:59'"],
  ['days', dates(undefined, { days: true }), days, " and FFormDate between '2024-01-01' and '2024-03-05 23:59:59'"],
])('condition: %s', (_, filter, value, term) => {
  expect(conditionOf([filter], { [filter.label]: value })).toBe(`and 1=1${term}`)
})

test.each([
  [undefined, "'2024-01-01 00:00:00'", "'2024-03-05 23:59:59'"],
  [true, "'2024-01-01'", "'2024-03-05'"],
] as const)('dates can go in parameters of their own, days: %s', (bare, first, last) => {
  const params = { first: '$rep_StartDate$', last: '$rep_EndDate$' }
  const filter = dates(undefined, { column: undefined, params, days: bare })
  expect(conditionOf([filter], { 日期: days })).toBe('and 1=1')
  expect(paramsOf([filter], { 日期: days })).toEqual({ $rep_StartDate$: first, $rep_EndDate$: last })
})
