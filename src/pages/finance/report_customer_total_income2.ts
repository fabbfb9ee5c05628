/*
 * Shows what customers owe as a table, on the same `receivables` base as the cards. The columns
 * with `total` carry the sums, and the last columns, from `statementColumns`, lead to the table
 * form of the statement.
 */
import { tableReport } from '@/report/table'
import { statementColumns } from './ledgers/links'
import { customer } from './ledgers/parties'
import { receivables } from './ledgers/totals'

export default tableReport(() => ({
  ...receivables({ 客户: 'FOrganName', 应收: 'FysMoney', 已收: 'FskMoney', 期末: 'FqmMoney', 电话: 'FLinkTel' }),
  unnumbered: true,
  frozen: ['FOrganName'],
  // One cell is enough, as only 客户 stands before the first summed column: 12 rows give "合计:12笔".
  totalsHead: (count) => [`合计:${count}笔`],
  columns: [
    { field: 'FOrganName', label: '客户' },
    { field: 'FysMoney', label: '应收', total: true },
    { field: 'FskMoney', label: '已收', total: true },
    { field: 'FqmMoney', label: '期末', total: true },
    { field: 'FQmCreditLimit', label: '信用结余', total: true },
    { field: 'FCreditLimit', label: '信用额度', total: true },
    { field: 'FLinkTel', label: '电话' },
    { field: 'FLsPayMoneyDt', label: '最后回款日' },
    { field: 'FLsPayMoney', label: '最后回款额', as: 'number' },
    { field: 'FPayMoneyStatus', label: '回款状态' },
    { field: 'FTRManName', label: '业务员' },
    ...statementColumns(customer, '/pages/finance/report_cloth_customer_info2'),
  ],
}))
