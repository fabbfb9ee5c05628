/*
 * Shows the factory statement for outsourced production, built from the route it is opened with.
 */
import { tableReport } from '@/report/table'
import { factoryStatement, statementTable } from '@/pages/finance/ledgers/statements'

export default tableReport((route) => ({
  ...statementTable(factoryStatement, route),
  table: 'outProductionDetail',
  settings: true,
}))
