/*
 * Reports the lines of production receipts as a table, with a production centre as the party and a
 * receiving clerk.
 */
import { deliveredGrids } from '@/bill/goods/stockReports'
import { tableReport } from '@/report/table'

/**
 * FPrice is named in both lastSettings and settingsAlso, so a renamed column has to change in the
 * two places.
 */
export default tableReport({
  ...deliveredGrids({ party: '生产中心', clerk: '收货员', lastSettings: ['FPrice'] }),
  title: '生产入库单',
  module: '41020006',
  table: 'productionReceiptDetail1',
  settings: true,
  settingsAlso: { FPrice: '价格' },
  source: { rows: 'PurchasingStorageDetailRep.Sql', totals: 'PurchasingStorageDetailSum.Sql', type: 'IPHONE_Bill' },
})
