/*
 * Shows opening stock, movements and closing stock for each style as a table.
 */
import { datesApart, goodsByCode } from '@/report/filters'
import { tableReport } from '@/report/table'
import { getAgoYear } from '@/utils/dates'

/**
 * The closing figure comes from the server as FQMNum and isn't worked out from the other columns
 * here. The table starts with the largest closing stock, and each quantity column has a total.
 */
export default tableReport({
  title: '进销存报表',
  module: '42280904(18030403)',
  table: 'reportTotalStock',
  settings: true,
  hidesAll: true,
  headerSort: 'FQMNum DESC',
  source: { rows: 'JxcTotalRep.sql', totals: 'JxcTotalSum.sql', type: 'IPHONE_Comm' },
  filters: [goodsByCode(), datesApart(getAgoYear)],
  bar: [['货品'], ['日期']],
  frozen: ['FMaterialCode'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FMaterialName', label: '货名' },
    { field: 'FQCNum', label: '期初', total: true },
    { field: 'FJRKNum', label: '入', total: true },
    { field: 'FJXSNum', label: '销', total: true },
    { field: 'FSYNum', label: '损', total: true },
    { field: 'FQMNum', label: '期末', total: true },
  ],
})
