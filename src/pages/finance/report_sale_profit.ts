/*
 * Shows sales, returns, cost and profit by customer and style as a table. The whole report is a
 * fixed object, so its filters are made once, when the module loads.
 */
import { rounded } from '@/report/cells'
import { customers, datesApart, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import { getAgoYear } from '@/utils/dates'

/**
 * The label 货品 given to `styles` is the name by which `bar` places that filter, so the two must
 * change together.
 */
export default tableReport({
  title: '销售利润报表',
  module: '41170004',
  table: 'reportSaleProfit',
  headerSort: 'FLRMoney DESC',
  source: { rows: 'SalesProfitRep.sql', totals: 'SalesProfitSum.sql', type: 'IPHONE_Comm' },
  filters: [customers(), styles('FMaterialCode', { label: '货品' }), datesApart(getAgoYear)],
  bar: [['客户', '货品'], ['日期']],
  unnumbered: true,
  frozen: ['FOrganName'],
  // With 12 rows the frozen part gets one cell, "合计:12笔", for its single column. Otherwise there
  // are two, "合计" and "12笔", as many as the columns before the first sum.
  totalsHead: (count, frozen) => (frozen ? [`合计:${count}笔`] : ['合计', `${count}笔`]),
  columns: [
    { field: 'FOrganName', label: '客户', sorts: false },
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FXSNum', label: '销售数', total: true },
    { field: 'FTHNum', label: '退货数', total: true },
    { field: 'FJXSNum', label: '净销数', total: true },
    { field: 'FXSMoney', label: '净销额', total: true },
    { field: 'FCBPrice', label: '成本价', as: 'number' },
    { field: 'FCBMoney', label: '成本额', total: rounded('FCBMoney') },
    { field: 'FLRMoney', label: '利润', total: rounded('FLRMoney') },
  ],
})
