/*
 * Turns a report's declared columns and the user's settings into the columns to show, and a row
 * into the texts of its cells and totals. layoutOf decides order, labels and the split into frozen
 * and scrolling; textOf and totalOf then work on one column at a time.
 */
import type { Row } from '@/api/comm'
import type { ColumnSettings } from '@/store/tableSetting'
import type { Column, TableReport } from './types'

/** The columns that show, in their order; the first ones stay in sight while the others scroll. */
export interface Layout {
  frozen: Column[]
  scrolling: Column[]
}

export const rowNumber = 'id'

export function layoutOf(
  report: Pick<TableReport, 'columns' | 'frozen'>,
  { frozen, settings, sizes = [] }: { frozen: boolean; settings?: ColumnSettings; sizes?: readonly Column[] },
): Layout {
  // The 'sizes' entry marks where the size columns go; without sizes it simply disappears.
  const all = report.columns.flatMap((column) => (column === 'sizes' ? sizes : column))
  const shown = all
    .filter(({ field }) => settings?.[field]?.visible ?? true)
    .map((column) => ({ ...column, label: settings?.[column.field]?.label ?? column.label }))
  if (!frozen) return { frozen: [], scrolling: shown }
  return {
    frozen: report.frozen.flatMap((field) => {
      // Looked up in all and not in shown, so settings can neither hide nor rename a frozen
      // column. A frozen field without a column is skipped.
      const column = all.find((each) => each.field === field)
      return column ? { ...column, label: column.frozenLabel ?? column.label } : []
    }),
    scrolling: shown.filter(({ field }) => !report.frozen.includes(field)),
  }
}

/** The column settings as the report declares them: all columns show. */
export const settingsOf = ({ columns }: Pick<TableReport, 'columns'>): ColumnSettings =>
  Object.fromEntries([
    [rowNumber, { label: '序号', visible: true }],
    ...columns.flatMap((column) =>
      column === 'sizes' ? [] : [[column.field, { label: column.label, visible: true }] as const],
    ),
  ])

export function textOf({ field, as, value: valueOf }: Column, row: Row): string {
  const value = valueOf ? valueOf(row) : row[field]
  if (as === 'yesNo') return value === true ? '是' : '否'
  const text = String(value ?? '')
  // The server's empty date lies in 1899.
  return as === 'date' && !(parseInt(text) >= 2000) ? '' : text
}

/**
 * A total of true reads the column's own field, a string names another one. A total of 0 still
 * shows as "0".
 */
export const totalOf = ({ field, total }: Column, totals: Row | undefined): string =>
  total && totals ? String(totals[total === true ? field : total] ?? '') : ''

export const isNumber = ({ as, total }: Column) => as === 'number' || total !== undefined
