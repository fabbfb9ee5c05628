/*
 * Checks the SQL text that filters and their values turn into. conditionOf joins the terms of the
 * filters that are set, and paramsOf collects what goes beside the condition; both find a value by
 * the label of its filter.
 */
import { expect, test } from 'vitest'
import { conditionOf, paramsOf } from './condition'
import { approval, billNumber, closing, customers, dates, goodsByCode, styles, termApart, textApart } from './filters'
import type { Filter, FilterValue } from './types'

const days = { list: ['2024-01-01', '2024-03-05'] }

// With fuzzy the text was typed, without it the values were picked. A comma in a picked name is
// part of the name, but a typed text that must match exactly is split at commas, and empty pieces
// are dropped: 'A,' leaves just 'A'. Quotes are doubled in both cases.
test.each<[string, Filter, FilterValue, string]>([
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
  ['a picked style by its code', goodsByCode(), { list: ['A1'] }, " and FMaterialCode ='A1'"],
  [
    'a typed one by code or name',
    goodsByCode(),
    { list: ['A'], fuzzy: true },
    " and (FMaterialCode LIKE '%A%' or FMaterialName LIKE '%A%')",
  ],
  [
    'typed codes as a whole',
    styles('FCode', { exact: true }),
    { list: ['A, B'], fuzzy: true },
    " and FCode in ('A','B')",
  ],
  ['one typed code and a comma', styles('FCode', { exact: true }), { list: ['A,'], fuzzy: true }, " and FCode ='A'"],
  ['a typed name as a whole', customers('FName', { exact: true }), { list: ['李'], fuzzy: true }, " and FName ='李'"],
  ['ticks', approval('状态'), { list: [0, 2] }, ' and FApproveState in (0,2)'],
  ['closing, where none counts as open', closing(), { list: [0] }, ' and ISNULL(FClosed,0) in (0)'],
  ['moments', dates(), days, " and FFormDate between '2024-01-01 00:00:00' and '2024-03-05 23:59:59'"],
  ['days', dates(undefined, { days: true }), days, " and FFormDate between '2024-01-01' and '2024-03-05 23:59:59'"],
])('condition: %s', (_, filter, value, term) => {
  expect(conditionOf([filter], { [filter.label]: value })).toBe(`and 1=1${term}`)
})

// An empty list still sends its parameters, as an empty quoted text or an empty term, since
// paramsOf doesn't skip filters that aren't set.
test.each([
  [[], '', { $name$: "''", $term$: '' }],
  [["李's"], " and FCode LIKE '%李''s%'", { $name$: "'李''s'", $term$: " AND FMaterialCode ='李''s'" }],
])('filters apart from a condition with its own beginning and end: %o', (list, term, params) => {
  const filters = [textApart('$name$', customers()), termApart('$term$', styles()), billNumber()]
  // The keys must equal the filters' labels; with one missing, termOf would fail on reading its
  // list.
  const values = { 客户: { list }, 款号: { list }, 单号: { list } }
  // The empty beginning stays in the join, so with nothing set the result is ' and FKind=1', with
  // its leading ' and '.
  expect(conditionOf(filters, values, { begins: '', ends: 'FKind=1' })).toBe(`${term} and FKind=1`)
  expect(paramsOf(filters, values)).toEqual(params)
})

// With days both parameters are bare dates, unlike in a condition, where the last day keeps its
// 23:59:59.
test.each([
  [undefined, "'2024-01-01 00:00:00'", "'2024-03-05 23:59:59'"],
  [true, "'2024-01-01'", "'2024-03-05'"],
] as const)('dates can go in parameters of their own, days: %s', (bare, first, last) => {
  const params = { first: '$rep_StartDate$', last: '$rep_EndDate$' }
  // Without a column the filter adds no term, so the dates go out as parameters only.
  const filter = dates(undefined, { column: undefined, params, days: bare })
  expect(conditionOf([filter], { 日期: days })).toBe('and 1=1')
  expect(paramsOf([filter], { 日期: days })).toEqual({ $rep_StartDate$: first, $rep_EndDate$: last })
})
