/*
 * Tests what the pivot report leaves out when it draws a page, and how wide its last column gets.
 * `drawn` takes a report through `layoutOf` and `arrange`, and the first table of cases compares
 * the result as lines of text, headings first.
 */
import { expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import { columnText, layoutOf } from '@/report/table/columns'
import type { ReportColumn, TableView } from '@/report/types'
import { pivot } from './pivot'

const sizes = ['S', 'M', 'L'].map((label): ReportColumn => ({ field: `FSIZE_${label}`, label, total: true }))
/**
 * M is zero in both rows, once as text and once as a number, while L has a value only in the
 * subtotal. So M can go at once, but L is empty only after the subtotal is hidden.
 */
const rows = [
  { FMaterialCode: '000', FColorName: '黑', FSIZE_S: -2, FSIZE_M: '0', FSIZE_L: 0, FSizeNumTotal: -2 },
  { FMaterialCode: '000小计', FColorName: '', FSIZE_S: -2, FSIZE_M: 0, FSIZE_L: 5, FSizeNumTotal: 3 },
]
const noSubtotals = { subtotal: { label: '小计', visible: false } }

function drawn(view: Partial<TableView>, filters = false) {
  const report = pivot('结存')
  // The action is found by its place in the sheet, so it must stay the second. It has to be tapped
  // before `arrange` runs.
  if (filters) void report.sheet()[1]!.tap({ values: {}, search: async () => {} })
  const layout = layoutOf(report, { frozen: false, sizes })
  const arranged = report.arrange({ layout, rows }, { frozen: false, scrolls: false, ...view })
  return { columns: arranged.layout.scrolling, rows: arranged.rows }
}

/** "!" marks what is red. */
test.each<[string, Partial<TableView>, boolean, string[]]>([
  ['a turned page hides its zeros', {}, false, ['货号|颜色|S|L|结存', '000|黑|-2!||-2!', '小计||-2|5|3']],
  ['and its subtotals', { settings: noSubtotals }, false, ['货号|颜色|S|L|结存', '000|黑|-2!||-2!']],
  ['and then what is left empty', { settings: noSubtotals }, true, ['货号|颜色|S|结存', '000|黑|-2!|-2!']],
  [
    'scrolled pages hide nothing',
    { scrolls: true, settings: noSubtotals },
    true,
    ['货号|颜色|S|M|L|结存', '000|黑|-2!|||-2!', '小计||-2||5|3'],
  ],
])('%s', (_, view, filters, lines) => {
  // Each case gets a new report, so a tapped filter doesn't carry over to the next.
  const { columns, rows } = drawn(view, filters)
  const cells = rows.map((row) => columns.map((column) => columnText(column, row) + (column.tone?.(row) ? '!' : '')))
  expect([columns.map(({ label }) => label), ...cells].map((line) => line.join('|'))).toEqual(lines)
})

test.each([
  ['120', 120],
  [0, 80],
  [-5, 80],
  ['wide', 80],
  [true, 80],
])('a stored width of %o is %i', (stored, width) => {
  // Stored before the report is built. The numeric text counts as a number, while zero, a negative
  // number, a word and true fall back to 80.
  storage.set('inventory_size_custom_width', stored)
  expect(drawn({}).columns.at(-1)!.width).toBe(width)
})
