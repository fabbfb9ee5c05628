/*
 * Lists receipts of money by customer, with the salesman on the card read from ftrman.
 */
import { billKinds } from '@/bill/kinds'
import { receivableCard } from '@/bill/money/cards'
import { byCustomers, moneyList } from '@/bill/money/lists'

export default moneyList(billKinds.receipt, {
  source: { rows: 'Receipt_ListRep.sql', totals: 'Receipt_ListSum.Sql' },
  ...byCustomers,
  card: receivableCard('ftrman'),
})
