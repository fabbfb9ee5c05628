/*
 * Reports the lines of returns to suppliers as a table.
 */
import { delivered, pricedRows, storeColumn, supplierColumn } from '@/bill/goods/stockReports'
import { tableReport } from '@/report/table'

/**
 * The spread order counts: pricedRows overrides delivered, and the keys written out below override
 * both.
 */
export default tableReport({
  ...delivered,
  ...pricedRows([supplierColumn, storeColumn], '跟单员'),
  title: '退库2明细',
  module: '18020401',
  table: 'purchaseReturn2Detail',
  settings: true,
  source: {
    rows: 'PurchasingRetStorage2DetailRep.Sql',
    totals: 'PurchasingRetStorage2DetailSum.Sql',
    type: 'IPHONE_Bill',
  },
})
