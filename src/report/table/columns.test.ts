/*
 * Checks the path from a declared table to what is drawn: which columns stand where, what the
 * totals row and the cells say, how wide columns get and which part of them is near the view. The
 * first tests share one small declaration and one size column, and pass them through layoutOf and
 * totalsRow. The later ones build their own columns and send them through measure and place before
 * reading widths or ranges.
 */
import { describe, expect, test } from 'vitest'
import { toneOfText } from '../cells'
import type { ReportColumn, TableReport } from '../types'
import { columnText, layoutOf, settingsOf, totalsRow } from './columns'
import { columnsNear, measure, place, rowsNear } from './geometry'

/**
 * FMaterialCode is declared second and FPrice behind the sizes, so freezing visibly moves both of
 * them.
 */
const report: Pick<TableReport, 'columns' | 'frozen'> = {
  frozen: ['FMaterialCode'],
  columns: [
    { field: 'FNum', label: '数量', total: 'FTotalNum' },
    { field: 'FMaterialCode', label: '货号' },
    'sizes',
    { field: 'FPrice', label: '价格', beforeSizesWhenFrozen: true },
    { field: 'FRemark', label: '备注', setting: { disabled: true } },
  ],
}
const sizes: ReportColumn[] = [{ field: 'FSIZE_数量', label: 'M', total: true }]
const labels = (columns: readonly ReportColumn[]) => columns.map(({ label }) => label).join(' ')

test.each([
  ['frozen', { frozen: true }, '序号 货号', '数量 价格 M 备注'],
  ['frozen: hidden columns stay', { frozen: true, hidden: true }, '序号 货号', '数量 价格 M 备注'],
  ['frozen: hidden columns go', { frozen: true, hidden: true, hidesAll: true }, '', '数量 价格 M 备注'],
  ['loose', { frozen: false }, '', '序号 数量 货号 M 价格 备注'],
  ['loose: a hidden column goes, the row number stays', { frozen: false, hidden: true }, '', '序号 数量 M 价格 备注'],
])('%s', (_, { frozen, hidden, hidesAll }: Record<string, boolean>, left, right) => {
  // The row number is marked hidden as well, which it obeys only with hidesAll.
  const settings = { FMaterialCode: { label: '货号', visible: !hidden }, id: { label: '序号', visible: !hidden } }
  const layout = layoutOf({ ...report, ...(hidesAll && { hidesAll }) }, { frozen: frozen!, settings, sizes })
  expect([labels(layout.frozen), labels(layout.scrolling)]).toEqual([left, right])
})

test('the column settings have an order of their own', () => {
  // Entries are compared as a list because toEqual on two objects would ignore the order of their
  // keys.
  expect(Object.entries(settingsOf({ ...report, settingsFirst: ['FPrice'] }))).toEqual([
    ['id', { label: '序号', visible: true }],
    ['FPrice', { label: '价格', visible: true }],
    ['FNum', { label: '数量', visible: true }],
    ['FMaterialCode', { label: '货号', visible: true }],
    ['FRemark', { label: '备注', visible: true, disabled: true }],
  ])
})

test.each([
  ['a size named like a column keeps its own total', true, ['合计', '3笔', '9', '4', '', '']],
  ['a total keeps its cell, and the count gives way', false, ['合计 3笔', '9', '', '4', '', '']],
])('%s', (_, frozen, texts) => {
  const layout = layoutOf(report, { frozen, sizes })
  // While frozen, the second column has no total and takes the count. Loose, the second is FNum
  // with its 9, so "合计 3笔" shares the first cell.
  const textUnder = totalsRow(layout, { totals: { FTotalNum: 9, FSIZE_数量: 4 }, count: 3 })
  const order = [
    'id',
    ...(frozen ? ['FMaterialCode', 'FNum'] : ['FNum', 'FMaterialCode']),
    'FSIZE_数量',
    'FPrice',
    'FRemark',
  ]
  const columns = [...layout.frozen, ...layout.scrolling]
  expect(order.map((field) => textUnder(columns.find((column) => column.field === field)!))).toEqual(texts)
})

// A date before 2000 shows as empty, and yesNo accepts only the boolean true, so the text 'true'
// gives 否.
test.each<[Partial<ReportColumn>, unknown, string]>([
  [{ as: 'date' }, '1899-12-30 00:00.00.000', ''],
  [{ as: 'date' }, '2000-01-01', '2000-01-01'],
  [{ as: 'date' }, '2026-11-16 08:09.23.000', '2026-11-16 08:09:23'],
  [{ as: 'date' }, null, ''],
  [{ as: 'yesNo' }, true, '是'],
  [{ as: 'yesNo' }, 'true', '否'],
  [{}, 0, '0'],
  [{}, '2026-11-16 08:09.23.000', '2026-11-16 08:09:23'],
  [{}, '1900-01-01 00:00.00.000', ''],
])('cell %o of %s', (column, value, text) => {
  expect(columnText({ field: 'x', label: '', ...column }, { x: value })).toBe(text)
})

// 未审核 and 反审核 contain 审 too, so that character alone doesn't make a state good.
test.each([
  ['未审核(0)', 'bad'],
  ['未', 'bad'],
  ['已审核(1)', 'good'],
  ['审', 'good'],
  ['反审核(2)', 'undone'],
  ['', undefined],
])('state %s', (text, tone) => expect(toneOfText(text)).toBe(tone))

test('where the widest figure leaves little room, frozen texts get narrower, but not their labels and figures', () => {
  const columns: ReportColumn[] = [
    { field: 'id', label: '序号', as: 'number' },
    ...['款号', '颜色'].map((label) => ({ field: label, label })),
  ]
  const texts = { id: ['12'], 款号: ['JC2026-AW-88012-B'], 颜色: ['大红'] }
  const asked = measure(columns, ({ field }) => texts[field as keyof typeof texts], { em: 10, frozen: true })
  const widths = (room: number) => place(asked, 0, room).map(({ width }) => width)
  // 款号 counts as 11.25 characters, is cut to 7 and gets (7 + 1) * 10 = 80. The row number gets (2
  // + 0.8) * 10 = 28.
  expect(widths(200)).toEqual([28, 80, 30])
  // The columns ask for 138 and can do with 107, so 28 of the 31 spare pixels must go. Only 款号 can
  // give them: 80 - 28 = 52.
  expect(widths(110)).toEqual([28, 52, 30])
  // No column goes below its least, even without room: 70 * 0.55 + 10 = 48.5, rounded up to 49.
  expect(widths(0)).toEqual([28, 49, 30])
})

describe('only what is near the view is drawn', () => {
  test('of a thousand sizes', () => {
    const many = Array.from({ length: 1000 }, (_, at): ReportColumn => ({
      field: `FSIZE_${at}`,
      label: `${at}`,
      total: true,
    }))
    const placed = place(measure(many, () => [], { em: 13 }))
    // Each column is 37 wide, so the view starts at 18500 and the range is 498 to 508.
    const [first, end] = columnsNear(placed, placed[500]!.left, 200)
    expect([first <= 500, end > 500, end - first < 15]).toEqual([true, true, true])
  })
  test('of many rows, to the very last', () => {
    // The view ends exactly at row 500, and the five rows ahead are cut off at the count.
    expect(rowsNear(36 * 490, 360, 36, 500)).toEqual([485, 500])
  })
})
