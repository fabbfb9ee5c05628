/*
 * Turns a report's declared columns into the layout to draw, the entries of its column settings,
 * and the texts of cells and totals row. Settings that settingsOf lays out come back to layoutOf,
 * which looks up by the same keys whether a column shows. The layout then goes to totalsRow, which
 * finds in it the cells for "合计" and the count. Nothing is kept between calls.
 */
import type { ColumnSettings } from '@/store/tableSetting'
import { fprice, shownText } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { cellText } from '../cells'
import type { Layout, ReportColumn, TableReport } from '../types'

export const rowNumber: ReportColumn = { field: 'id', label: '序号', as: 'number', sorts: false }

type Declared = Pick<TableReport, 'columns' | 'frozen' | 'hidesAll' | 'unnumbered' | 'settingsFirst' | 'settingsAlso'>

export const declaredIn = ({ columns }: Declared) => columns.filter((column) => column !== 'sizes')

const numberOf = ({ unnumbered }: Declared) => (unnumbered ? [] : [rowNumber])

/**
 * Columns that share a key are shown and hidden together.
 */
const settingKey = ({ field, setting }: ReportColumn) => (setting ? (setting.key ?? field) : field)

export function layoutOf(
  report: Declared,
  { frozen, settings, sizes = [] }: { frozen: boolean; settings?: ColumnSettings; sizes?: readonly ReportColumn[] },
): Layout {
  const declared = declaredIn(report)
  const shows = (column: ReportColumn) => settings?.[settingKey(column)]?.visible ?? true
  const stays = (column: ReportColumn) => !report.hidesAll || shows(column)
  // Frozen columns follow the order of `frozen`, not that of the declaration; a name without a
  // column adds nothing.
  const keys = (report.frozen ?? []).flatMap((field) => declared.filter((column) => column.field === field))
  // Taken before anything is hidden, so a hidden head takes its text with it instead of passing it
  // to the next column.
  const heads = report.hidesAll && [...numberOf(report), ...(keys.length ? keys : declared)].map(({ field }) => field)
  const number = numberOf(report).filter(stays)

  // These leave their declared place and come back at 'sizes', so they need that entry among the
  // columns.
  const early = frozen ? declared.filter((column) => column.beforeSizesWhenFrozen) : []
  const columns = report.columns
    .flatMap((column) => (column === 'sizes' ? [...early, ...sizes] : early.includes(column) ? [] : column))
    .filter(shows)
  if (!frozen) return { frozen: [], scrolling: [...number, ...columns], heads }

  const scrolling = columns.filter((column) => !keys.includes(column))
  return { frozen: [...number, ...keys.filter(stays)], scrolling, heads }
}

/** The column settings as the report declares them: all columns show. */
export function settingsOf(report: Declared): ColumnSettings {
  const { settingsFirst = [], settingsAlso = {} } = report
  const all: ColumnSettings = {}
  for (const column of [...numberOf(report), ...declaredIn(report)]) {
    if (column.setting === false) continue
    // The key is split off so that it isn't stored in the entry. The rest comes last and can
    // override label and visibility.
    const { key = column.field, ...entry } = column.setting ?? {}
    all[key] = { label: column.label, visible: true, ...entry }
  }
  for (const [key, label] of Object.entries(settingsAlso)) all[key] = { label, visible: true }
  const first = [rowNumber.field, ...settingsFirst].filter((key) => key in all)
  // A key stays where it was first inserted, so the second spread adds the others behind these
  // without moving them.
  return { ...Object.fromEntries(first.map((key) => [key, all[key]!])), ...all }
}

export function columnText({ field, as, value: valueOf }: ReportColumn, row: Row): string {
  const value = valueOf ? valueOf(row) : row[field]
  if (as === 'yesNo') return value === true ? '是' : '否'
  const text = cellText(value)
  // parseInt reads the leading year: 1899-12-30 gives 1899 and shows nothing. An empty text gives
  // NaN, which fails the comparison too.
  return as !== 'date' || parseInt(text) >= 2000 ? text : ''
}

interface Summed {
  count: number
  totals?: Row
  rows?: readonly Row[]
  /** The first cells; "合计" and the count when absent. */
  head?: readonly string[]
  rounds?: boolean
}

function totalOf({ field, total }: ReportColumn, { totals, rows = [], rounds }: Summed): string {
  // Without totals even a function that only adds up rows isn't called, so its caller has to pass
  // at least an empty object.
  if (!totals) return ''
  const value = typeof total === 'function' ? total(totals, rows) : totals[total === true ? field : total!]
  return shownText(rounds ? fprice(value) : value)
}

/** The totals row. Where its second column has a total, "合计" and the count share the first cell. */
export function totalsRow({ frozen, scrolling, heads }: Layout, summed: Summed) {
  const columns = [...frozen, ...scrolling]
  const fields = heads ?? columns.map(({ field }) => field)
  const { head = ['合计', `${summed.count}笔`] } = summed
  // With fields id and FNum, where FNum has a total, the first cell gets "合计 3笔" and the second
  // keeps its figure.
  const apart = fields.length > 1 && !columns.find(({ field }) => field === fields[1])?.total
  const texts = apart ? head : [head.join(' ')]
  return (column: ReportColumn): string =>
    column.total ? totalOf(column, summed) : (texts[fields.indexOf(column.field)] ?? '')
}

export const isNumber = ({ as, total }: ReportColumn) => as === 'number' || total !== undefined

export const canSort = ({ sorts, as, links }: ReportColumn) => sorts !== false && as !== 'picture' && !links
