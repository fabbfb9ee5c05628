/*
 * Reports the lines of goods receipts or goods returns on one screen, as the route's `kind` asks.
 * Each kind brings its own module, table name and queries, and the grids are shared.
 */
import { deliveredGrids } from '@/bill/goods/stockReports'
import { billKinds } from '@/bill/kinds'
import { tableReport } from '@/report/table'
import { titleOf } from './wording'

const receipts = {
  kind: billKinds.goodsReceipt,
  module: '12021903',
  table: 'receiptGoodsDetail1',
  files: { rows: 'OutSourceRecGoodsDetailRep.sql', totals: 'OutSourceRecGoodsDetailSum.sql' },
}

const returns = {
  kind: billKinds.goodsReturn,
  module: '12022002',
  table: 'receiptGoodsDetail2',
  files: { rows: 'OutSourceRetrnGoodsDetailRep.Sql', totals: 'OutSourceRetrnGoodsDetailSum.Sql' },
}

const lastSettings = ['FTotalNumEx', 'FTotalMoneyEx', 'FTRManEx', 'FOriginalprice']

export default tableReport(({ param }) => {
  // A missing or unknown `kind` shows the receipts. `kind` and `files` are taken out here so that
  // the spread below carries only `module` and `table` into the report.
  const { kind, files, ...names } = param('kind') === returns.kind.kind ? returns : receipts
  return {
    ...names,
    settings: true,
    ...deliveredGrids({ party: '加工厂', clerk: '采购员', lastSettings }),
    title: titleOf(kind, (word) => `${word}单明细`),
    settingsAlso: { FOriginalprice: '加工价' },
    source: { ...files, type: 'IPHONE_Bill', condition: '$rep_Condi$' },
  }
})
