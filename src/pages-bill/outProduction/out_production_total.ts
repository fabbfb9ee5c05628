/*
 * Shows the totals per factory for outsourced production; the shared ledger is given the route of
 * the detailed statement.
 */
import { factory, subtitle } from '@/pages/finance/ledgers/parties'
import { plantTotal } from '@/pages/finance/ledgers/totals'
import { tableReport } from '@/report/table'

export default tableReport(() => ({
  ...plantTotal(factory, 'PlantFactoryCheckBill', '/pages-bill/outProduction/out_production_detail'),
  title: '外发生产总账',
  module: subtitle(14013501, factory),
  table: 'outProductionTotal',
  settings: true,
}))
