/*
 * Shows the statement of `processStatement` for the given route as a table report.
 */
import { tableReport } from '@/report/table'
import { processStatement, statementTable } from '@/pages/finance/ledgers/statements'

export default tableReport((route) => ({
  ...statementTable(processStatement, route),
  table: 'secProcessDetail',
  settings: true,
}))
