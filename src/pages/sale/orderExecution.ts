/*
 * Gives the reports on how far orders are carried out their common filters, columns and table. A
 * report passes its file name and columns to orderExecution, which adds the source and freezes the
 * first column.
 */
import { datesApart } from '@/report/filters'
import { tableReport } from '@/report/table'
import type { ReportColumn, TableReport, TickFilter, Tone } from '@/report/types'
import { getAgoYear } from '@/utils/dates'
import type { Row } from '@/utils/rows'

export const orderStates: TickFilter = {
  kind: 'ticks',
  label: '状态',
  column: 'FOrderState',
  options: { 未发货: '0', 部分发货: '1', 全部发货: '2' },
}

/**
 * The dates go to the query as two named parameters of its own.
 */
export const orderDates = datesApart(getAgoYear, {
  params: { first: '$rep_OrderBillStartDate$', last: '$rep_OrderBillEndDate$' },
})

const stateTones: Record<string, Tone> = { 0: 'bad', 1: 'good' }
/**
 * String lets 0 and '0' find the same tone; an absent state matches no key and becomes 'undone'.
 */
const stateTone = ({ FOrderState }: Row) => stateTones[String(FOrderState)] ?? 'undone'

export const orderState: ReportColumn = { field: 'FOrderStateName', label: '订货状态', tone: stateTone }
export const tracer: ReportColumn = { field: 'FTracer', label: '业务员' }

export const orderFigures: ReportColumn[] = [
  { field: 'FDhNum', label: '订货数量', total: true },
  { field: 'FFhNum', label: '发货数量', total: true },
  { field: 'FTotalMoney', label: '订货金额', total: true },
  { field: 'FQhNum', label: '欠货数量', total: true },
]

/**
 * A caller's module replaces the default, as its values are spread after it. The tuple type
 * demands at least one column, so reading the first one's field can't fail.
 */
interface Execution extends Pick<TableReport, 'title' | 'module' | 'table' | 'sort' | 'filters' | 'bar'> {
  /** The name of the report's two files. */
  file: string
  /** The first one is frozen. */
  columns: [ReportColumn, ...ReportColumn[]]
}

/** How far the customers' orders have been carried out, grouped as the file has it. */
export const orderExecution = ({ file, ...report }: Execution) =>
  tableReport({
    module: '12045905(12023904)',
    ...report,
    source: { rows: `${file}Rep.sql`, totals: `${file}Sum.sql`, type: 'IPHONE_Comm', order: '$rep_orderBy$' },
    frozen: [report.columns[0].field],
  })
