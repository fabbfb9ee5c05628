/*
 * Shows the supplier statement as a table built by `statementTable` from the route.
 */
import { tableReport } from '@/report/table'
import { supplierStatement, statementTable } from './ledgers/statements'

/**
 * `table` and `settings` follow the spread, so they win over equal names in it.
 */
export default tableReport((route) => ({
  ...statementTable(supplierStatement, route),
  table: 'supplierInfoDetail',
  settings: true,
}))
