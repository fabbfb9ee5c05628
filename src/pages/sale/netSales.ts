import { customers, datesApart } from '@/report/filters'
import { tableReport } from '@/report/table'
import type { ReportColumn, TableReport } from '@/report/types'
import { getAgoYear } from '@/utils/dates'
import { customer, goodsFilter, styleCode, styleName } from './summaries'

interface NetSales extends Pick<TableReport, 'title' | 'module' | 'table' | 'headerSort'> {
  /** The name of the report's two files. */
  file: string
  /** After customer and style. */
  columns: readonly ReportColumn[]
}

/** Shipments set against returns, for each customer and style. */
export const netSales = ({ file, columns, ...report }: NetSales) =>
  tableReport({
    ...report,
    source: { rows: `${file}Rep.sql`, totals: `${file}Sum.sql`, type: 'IPHONE_RII', begins: '' },
    filters: [customers(), goodsFilter, datesApart(getAgoYear)],
    bar: [['客户', '货品'], ['日期']],
    frozen: ['FOrganName'],
    columns: [customer, styleCode, styleName, ...columns],
  })
