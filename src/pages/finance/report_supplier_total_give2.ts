/*
 * Shows what is owed to suppliers as a table, on the same `payables` base as the cards. The totals
 * come from that base, so the columns here carry no `total` of their own.
 */
import { tableReport } from '@/report/table'
import type { ReportColumn } from '@/report/types'
import { statementColumns } from './ledgers/links'
import { supplier } from './ledgers/parties'
import { payables } from './ledgers/totals'

/**
 * The statement columns are copied before `marksRow` is added, which leaves the objects from
 * `statementColumns` untouched.
 */
export default tableReport(() => ({
  ...payables({ 供应商: 'FOrganName', 应付: 'FysMoney', 已付: 'FskMoney', 期末: 'qmyyk', 电话: 'FLinkTel' }),
  roundsTotals: true,
  columns: [
    { field: 'FOrganName', label: '供应商' },
    { field: 'FysMoney', label: '应付', as: 'number' },
    { field: 'FskMoney', label: '已付', as: 'number' },
    { field: 'qmyyk', label: '期末', as: 'number' },
    { field: 'FLinkTel', label: '电话' },
    ...statementColumns(supplier, '/pages/finance/report_supply_info2').map((column): ReportColumn => ({
      ...column,
      marksRow: true,
    })),
  ],
}))
