/*
 * Reports the lines of bank opening bills; its cards put account and bank above what the bill list
 * shows.
 */
import { bookkeepers, history, numberCard } from '@/bill/money/cards'
import { moneyLineReport } from '@/bill/money/lists'

export default moneyLineReport({
  title: '银行期初明细',
  module: '14020102',
  source: { rows: 'Init_CashBankDetailRep.sql', totals: 'Init_CashBankDetailSum.Sql' },
  card: numberCard({ '账户:': 'FBankAccName', '银行:': 'FBankName' }, bookkeepers, ...history, { '备注:': 'FRemark' }),
})
