import type { Row } from '@/api/comm'
import type { ColumnSettings } from '@/store/tableSetting'
import type { Column, TableReport } from '../types'

/** The columns that show, in their order; the first ones stay in sight while the others scroll. */
export interface Layout {
  frozen: readonly Column[]
  scrolling: readonly Column[]
}

export const rowNumber: Column = { field: 'id', label: '序号', as: 'number' }

export function layoutOf(
  report: Pick<TableReport, 'columns' | 'frozen' | 'hidesAll'>,
  { frozen, settings, sizes = [] }: { frozen: boolean; settings?: ColumnSettings; sizes?: readonly Column[] },
): Layout {
  const declared = report.columns.filter((column) => column !== 'sizes')
  const shows = ({ field }: Column) => settings?.[field]?.visible ?? true
  const stays = (column: Column) => !report.hidesAll || shows(column)
  const number = [rowNumber].filter(stays)

  const early = frozen ? declared.filter((column) => column.beforeSizesWhenFrozen) : []
  const columns = report.columns
    .flatMap((column) => (column === 'sizes' ? [...early, ...sizes] : early.includes(column) ? [] : column))
    .filter(shows)
    .map((column) => ({ ...column, label: settings?.[column.field]?.label ?? column.label }))
  if (!frozen) return { frozen: [], scrolling: [...number, ...columns] }

  const keys = report.frozen.flatMap((field) => declared.filter((column) => column.field === field)).filter(stays)
  return {
    frozen: [...number, ...keys.map((column) => ({ ...column, label: column.frozenLabel ?? column.label }))],
    scrolling: columns.filter(({ field }) => !report.frozen.includes(field)),
  }
}

/** The column settings as the report declares them: all columns show. */
export function settingsOf({ columns, settingsFirst = [] }: Pick<TableReport, 'columns' | 'settingsFirst'>) {
  const declared = columns.filter((column) => column !== 'sizes')
  const first = settingsFirst.flatMap((field) => declared.filter((column) => column.field === field))
  const settings: ColumnSettings = {}
  for (const { field, label, locked } of [rowNumber, ...first, ...declared]) {
    settings[field] = { label, visible: true, ...(locked && { disabled: true }) }
  }
  return settings
}

export function textOf({ field, as, value: valueOf }: Column, row: Row): string {
  const value = valueOf ? valueOf(row) : row[field]
  if (as === 'yesNo') return value === true ? '是' : '否'
  const text = String(value ?? '')
  // The server's empty date lies in 1899.
  return as === 'date' && !(parseInt(text) >= 2000) ? '' : text
}

const totalOf = ({ field, total }: Column, totals: Row | undefined): string =>
  String(totals?.[total === true ? field : total!] ?? '')

/** The totals row: the number of rows stands beside "合计", or with it where the second column has a total. */
export function totalsRow({ frozen, scrolling }: Layout, totals: Row | undefined, count: number) {
  const [first, second] = [...frozen, ...scrolling]
  const apart = second && !second.total
  return (column: Column): string => {
    if (column.total) return totalOf(column, totals)
    if (column.field === first?.field) return apart ? '合计' : `合计 ${count}笔`
    return column.field === second?.field ? `${count}笔` : ''
  }
}

export const isNumber = ({ as, total }: Column) => as === 'number' || total !== undefined

export const canSort = ({ field, as }: Column) => field !== rowNumber.field && as !== 'picture'
