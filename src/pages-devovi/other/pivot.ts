import { storage } from '@/platform/storage'
import { cellWidth, emptyColumnFilter } from '@/report/table/sizeCells'
import type { Drawn, ReportColumn, TableReport, TableView } from '@/report/types'
import type { Row } from '@/utils/rows'

/** One width holds for both pivots. */
const widthKey = 'inventory_size_custom_width'

const marks = (row: Row, mark: string) => String(row.FMaterialCode ?? '').includes(mark)
const isSubtotal = (row: Row) => marks(row, '小计')

/** The server writes the style before its 小计. */
const key = (field: string, label: string): ReportColumn => ({
  field,
  label,
  setting: false,
  value: (row) => (String(row[field]).includes('小计') ? '小计' : row[field]),
})

/** Zeros are left empty and what is missing is red. */
function quantities(column: ReportColumn, width: number, frozen: boolean): ReportColumn {
  const { field } = column
  const value = (row: Row) => (Number(row[field] ?? 0) === 0 ? '' : row[field])
  const tone = (row: Row) => (Number(row[field]) < 0 && !isSubtotal(row) ? 'bad' : undefined)
  return { ...column, width, value, tone, total: value, totalTone: frozen ? tone : undefined }
}

/** Columns and subtotals are left out of pages that are turned; scrolled ones would change under the thumb. */
function arrangePivot({ layout, rows: all }: Drawn, view: TableView, width: number, filters: boolean): Drawn {
  const rows = view.scrolls || (view.settings?.subtotal?.visible ?? true) ? all : all.filter((row) => !isSubtotal(row))
  const hidden = ({ field }: ReportColumn) =>
    all.every((row) => String(row[field]) === '0') || (filters && rows.every((row) => !row[field]))
  const scrolling = layout.scrolling.flatMap((column) => {
    if (!column.total) return { ...column, width }
    return !view.scrolls && rows.length && hidden(column) ? [] : quantities(column, width, view.frozen)
  })
  return { layout: { ...layout, scrolling }, rows }
}

/** A row for each style and colour with the server's subtotals, a column for each size, and one with their `sum`. */
export function pivot(sum: string) {
  const { width, entry } = cellWidth(widthKey, () => ({ placeholder: '默认：80' }))
  storage.set(widthKey, width.value)
  const filter = emptyColumnFilter()
  return {
    unnumbered: true,
    allSizes: true,
    hidesAll: true,
    settingsAlso: { subtotal: '小计' },
    frozen: ['FMaterialCode', 'FColorName'],
    columns: [
      key('FMaterialCode', '货号'),
      key('FColorName', '颜色'),
      'sizes',
      { field: 'FSizeNumTotal', label: sum, setting: false, total: true },
    ],
    rowTone: (row) => (isSubtotal(row) || marks(row, '总计') ? 'subtotal' : undefined),
    totalsHead: (count, frozen) => [frozen ? '最终总计' : '总计', `${count}笔`],
    empty: '暂无数据',
    sheet: () => [entry, filter.entry()],
    arrange: (drawn, view) => arrangePivot(drawn, view, width.value, filter.on.value),
  } satisfies Partial<TableReport>
}
