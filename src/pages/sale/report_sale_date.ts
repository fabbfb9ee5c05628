/*
 * Declares the daily sales report, with the date column frozen. Two similar pairs of fields must
 * not be mixed up: XSNum and XSMoney are the gross sales, FXSNum and FXSMoney the net ones after
 * returns. The first sort is by net money, the largest first.
 */
import { datesApart } from '@/report/filters'
import { tableReport } from '@/report/table'
import { getAgoDay } from '@/utils/dates'
import { goodsFilter, styleCode, styleName } from './summaries'

export default tableReport({
  title: '销售日报',
  module: '52010001',
  table: 'reportSaleDate',
  settings: true,
  headerSort: 'FXSMoney DESC',
  hidesAll: true,
  source: { rows: 'DailySalesRep.sql', totals: 'DailySalesSum.sql', type: 'IPHONE_Comm', begins: '' },
  filters: [goodsFilter, datesApart(getAgoDay)],
  bar: [['货品'], ['日期']],
  frozen: ['FFormDate'],
  columns: [
    { field: 'FFormDate', label: '日期', setting: { label: '单据日期' } },
    styleCode,
    styleName,
    { field: 'XSNum', label: '销售数量', total: true },
    { field: 'XSMoney', label: '销售金额', total: true },
    { field: 'THNum', label: '退货数量', total: true },
    { field: 'THMoney', label: '退货金额', total: true },
    { field: 'FXSNum', label: '净销售数', total: true },
    { field: 'FXSMoney', label: '净销金额', total: true },
  ],
})
