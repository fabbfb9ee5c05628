/*
 * Declares the summary of net sales by style, filtered by goods alone. The headings are short and
 * `setting` holds the longer labels. `headerSort` must spell FJSXMoney just as the column does.
 */
import { tableReport } from '@/report/table'
import { goodsFilter, styleCode, styleName } from './summaries'

export default tableReport({
  title: '净销汇总报表',
  module: '50020005',
  table: 'reportSaleTotal',
  settings: true,
  headerSort: 'FJSXMoney DESC',
  hidesAll: true,
  source: { rows: 'SalesTotalRep.sql', totals: 'SalesTotalSum.sql', type: 'IPHONE_Comm' },
  filters: [goodsFilter],
  bar: [['货品']],
  columns: [
    styleCode,
    styleName,
    { field: 'FJXSNum', label: '净销数', setting: { label: '净销售数' }, total: true },
    { field: 'FJSXMoney', label: '净销额', setting: { label: '净销金额' }, total: true },
  ],
})
