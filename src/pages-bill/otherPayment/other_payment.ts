/*
 * Lists other payables, with the partner's name in FSupplierName for both the search and the card.
 */
import { billKinds } from '@/bill/kinds'
import { payableCard } from '@/bill/money/cards'
import { byPartner, moneyList } from '@/bill/money/lists'

export default moneyList(billKinds.otherPayment, {
  source: { rows: 'OtherPayment_ListRep.sql', totals: 'OtherPayment_ListSum.Sql' },
  ...byPartner('FSupplierName'),
  card: payableCard('FSupplierName', 'FTRMan'),
})
