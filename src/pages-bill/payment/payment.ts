/*
 * Lists payments, taking the partner's name from FClientName, unlike the report of their lines.
 */
import { billKinds } from '@/bill/kinds'
import { payableCard } from '@/bill/money/cards'
import { byPartner, moneyList } from '@/bill/money/lists'

export default moneyList(billKinds.payment, {
  source: { rows: 'Payment_ListRep.sql', totals: 'Payment_ListSum.Sql' },
  ...byPartner('FClientName'),
  card: payableCard('FClientName', 'ftrman'),
})
