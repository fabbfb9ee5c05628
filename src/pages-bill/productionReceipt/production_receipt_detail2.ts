/*
 * Reports the lines of supplier receipts as a table, with the supplier column ahead of the
 * warehouse.
 */
import { delivered, pricedRows, storeColumn, supplierColumn } from '@/bill/goods/stockReports'
import { tableReport } from '@/report/table'
import { rowReceiptTitle } from './titles'

/**
 * pricedRows overrides delivered where both set a key. Edition 2211 gives the title 入库2明细; an
 * edition without a title gets no bare ending.
 */
export default tableReport(() => ({
  ...delivered,
  ...pricedRows([supplierColumn, storeColumn], '采购员'),
  title: rowReceiptTitle('明细'),
  module: '18020301',
  table: 'productionReceiptDetail2',
  settings: true,
  source: { rows: 'PurchasingStorage2DetailRep.Sql', totals: 'PurchasingStorage2DetailSum.Sql', type: 'IPHONE_Bill' },
}))
