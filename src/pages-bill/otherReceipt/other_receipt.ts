/*
 * Lists other receivables by customer, on the receivable card with FTRMan as the staff field.
 */
import { billKinds } from '@/bill/kinds'
import { receivableCard } from '@/bill/money/cards'
import { byCustomers, moneyList } from '@/bill/money/lists'

export default moneyList(billKinds.otherReceipt, {
  source: { rows: 'OtherReceipt_ListRep.sql', totals: 'OtherReceipt_ListSum.Sql' },
  ...byCustomers,
  card: receivableCard('FTRMan'),
})
