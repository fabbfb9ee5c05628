/*
 * Shows what customers owe as cards, one per row of the shared `receivables` report. Source,
 * filters and layout come from there; this page adds the totals, the card lines and a line that
 * leads to the customer's statement.
 */
import { cardReport } from '@/report/cards'
import { statementLine } from './ledgers/links'
import { customer } from './ledgers/parties'
import { receivables } from './ledgers/totals'

/**
 * Cards offer a single sort field, 客户, while the table of the same data offers five.
 */
export default cardReport(() => ({
  ...receivables({ 客户: 'FOrganName' }),
  countLabel: '合计笔数:',
  totals: [
    { label: '收款金额:', field: 'FskMoney' },
    { label: '应收金额:', field: 'FysMoney' },
    { label: '期末余额:', field: 'FqmMoney' },
    { label: '信用结余:', field: 'FQmCreditLimit' },
    { label: '信用额度:', field: 'FCreditLimit' },
  ],
  card: {
    title: { '客户名称: ': 'FOrganName' },
    lines: [
      statementLine(customer, '/pages/finance/report_cloth_customer_info'),
      { '应收金额:': 'FysMoney', '收款金额:': 'FskMoney' },
      { '期末余额:': 'FqmMoney', '联系人员:': 'FLinkMan' },
      { '联系电话:': 'FLinkTel', '信用结余:': 'FQmCreditLimit' },
      { '最后回款额:': 'FLsPayMoney', '信用额度:': 'FCreditLimit' },
      { '最后回款日:': 'FLsPayMoneyDt' },
    ],
  },
}))
