/*
 * Reports the lines of payments; the partner's name is in FSupplierName here, not in FClientName.
 */
import { payableLineCard } from '@/bill/money/cards'
import { byPartner, moneyLineReport } from '@/bill/money/lists'

export default moneyLineReport({
  title: '付款单明细',
  module: '14020702',
  source: { rows: 'PaymentDetailRep.sql', totals: 'PaymentDetailSum.Sql' },
  ...byPartner('FSupplierName'),
  forgetsSort: true,
  card: payableLineCard,
})
