/*
 * Checks the column logic of report tables without drawing one: which columns are frozen or
 * scroll, what cells and totals say, the tone of approval states, and which columns and rows lie
 * near the view.
 */
import { describe, expect, test } from 'vitest'
import { layoutOf, textOf, totalOf } from './columns'
import { toneOfText } from './cells'
import { columnsNear, place, rowsNear } from './table/geometry'
import type { Column } from './types'

const report = {
  frozen: ['FMaterialCode'],
  columns: [
    { field: 'FNum', label: '数量', total: 'FTotalNum' },
    { field: 'FMaterialCode', label: '货号', frozenLabel: '款号' },
    'sizes' as const,
    { field: 'FRemark', label: '备注' },
  ],
}
/**
 * It shares its label with FNum on purpose, so that the two can be told apart by field alone.
 */
const sizes: Column[] = [{ field: 'FSIZE_数量', label: '数量', total: true }]
const labels = (columns: Column[]) => columns.map(({ label }) => label)

// While frozen, the column shows its frozenLabel and ignores the setting; loose, it takes the
// label and visibility from the setting.
test.each([
  ['frozen', true, true, ['款号'], ['数量', '数量', '备注']],
  ['frozen: the setting of a frozen column has no say', true, false, ['款号'], ['数量', '数量', '备注']],
  ['loose', false, true, [], ['数量', '货号', '数量', '备注']],
  ['loose, one column hidden', false, false, [], ['数量', '数量', '备注']],
])('%s', (_, frozen, visible, left, right) => {
  const settings = { FMaterialCode: { label: '货号', visible } }
  const layout = layoutOf(report, { frozen, settings, sizes })
  expect([labels(layout.frozen), labels(layout.scrolling)]).toEqual([left, right])
})

test('a size named like a column keeps its own total', () => {
  const { scrolling } = layoutOf(report, { frozen: true, sizes })
  // FNum names FTotalNum as its total and gets 9, the size has true and reads its own field, 4,
  // and the remark has no total.
  expect(scrolling.map((column) => totalOf(column, { FTotalNum: 9, FSIZE_数量: 4 }))).toEqual(['9', '4', ''])
})

// Only a real true counts as yes, so the text 'true' gives 否. A zero must stay visible, while null
// is blank.
test.each<[Partial<Column>, unknown, string]>([
  [{ as: 'date' }, '1899-12-30 00:00.00.000', ''],
  [{ as: 'date' }, '2000-01-01', '2000-01-01'],
  [{ as: 'date' }, null, ''],
  [{ as: 'yesNo' }, true, '是'],
  [{ as: 'yesNo' }, 'true', '否'],
  [{}, 0, '0'],
])('cell %o of %s', (column, value, text) => {
  expect(textOf({ field: 'x', label: '', ...column }, { x: value })).toBe(text)
})

test.each([['未审核(0)', 'bad'], ['未', 'bad'], ['已审核(1)', 'good'], ['审', 'good'], ['反审核(2)', 'undone'], ['', undefined]])(
  'state %s',
  (text, tone) => expect(toneOfText(text)).toBe(tone),
)

describe('only what is near the view is drawn', () => {
  test('of a thousand sizes', () => {
    const many = Array.from({ length: 1000 }, (_, at): Column => ({ field: `FSIZE_${at}`, label: `${at}`, total: true }))
    const placed = place(many, { rows: [], em: 13 })
    const [first, end] = columnsNear(placed, placed[500]!.left, 200)
    expect([first <= 500, end > 500, end - first < 15]).toEqual([true, true, true])
  })
  test('of many rows, to the very last', () => {
    // Scrolled down by 490 rows of 36, a view of 360 shows ten, 490 to 499. Five more are drawn
    // above, and the end stops at the row count.
    expect(rowsNear(36 * 490, 360, 36, 500)).toEqual([485, 500])
  })
})
