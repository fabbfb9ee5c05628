/*
 * Reports the lines of other payables, with the same partner setup as their list and the common
 * payable card.
 */
import { payableLineCard } from '@/bill/money/cards'
import { byPartner, moneyLineReport } from '@/bill/money/lists'

export default moneyLineReport({
  title: '其它应付款明细',
  module: '14021402',
  source: { rows: 'OtherPaymentDetailRep.sql', totals: 'OtherPaymentDetailSum.Sql' },
  ...byPartner('FSupplierName'),
  forgetsSort: true,
  card: payableLineCard,
})
