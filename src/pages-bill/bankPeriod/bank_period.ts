/*
 * Lists the bank opening bills as cards with their bookkeepers, history and remark.
 */
import { billKinds } from '@/bill/kinds'
import { bookkeepers, history, numberCard } from '@/bill/money/cards'
import { moneyList } from '@/bill/money/lists'

export default moneyList(billKinds.bankOpening, {
  source: { rows: 'Init_CashBank_ListRep.sql', totals: 'Init_CashBank_ListSum.Sql' },
  card: numberCard(bookkeepers, ...history, { '备注:': 'FRemark' }),
})
