/*
 * Lists expense bills, adding the remark beneath the history on the card shared with the report.
 */
import { billKinds } from '@/bill/kinds'
import { moneyList } from '@/bill/money/lists'
import { expenses, history } from './cards'

export default moneyList(billKinds.expense, {
  source: { rows: 'CashCharge_ListRep.sql', totals: 'CashCharge_ListSum.Sql' },
  ...expenses('往来单位', [...history, { '备注:': 'FRemark' }]),
})
