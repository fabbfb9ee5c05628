/*
 * Declares the net sales report that sets shipped, returned and net figures side by side. The two
 * prices have no total, since adding up unit prices gives no useful figure.
 */
import type { ReportColumn } from '@/report/types'
import { netSales } from './netSales'

/**
 * The total is looked up under the column's own field; a missing or null one shows as 0.
 */
const summed = (field: string, label: string): ReportColumn => ({ field, label, total: (totals) => totals[field] ?? 0 })

export default netSales({
  title: '净销明细(批客款)',
  module: '18060104',
  table: 'reportGoodsBuyInfoSale',
  headerSort: 'FFormDate DESC',
  file: 'CustomerSaleAndReturn',
  columns: [
    { field: 'FFormDate', label: '日期' },
    summed('FFhNum', '发货数'),
    summed('FThNum', '退货数'),
    summed('FNetSalesNum', '净销数'),
    { field: 'FFhPrice', label: '发货价', as: 'number' },
    { field: 'FThPrice', label: '退货价', as: 'number' },
    summed('FFhMoney', '发货额'),
    summed('FThMoney', '退货额'),
    summed('FNetSalesMoney', '净销额'),
  ],
})
