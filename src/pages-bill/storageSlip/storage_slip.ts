/*
 * Lists the deposit slips on the shared card, with the remark read from FRemark.
 */
import { billKinds } from '@/bill/kinds'
import { moneyList } from '@/bill/money/lists'
import { depositCard } from './card'

export default moneyList(billKinds.depositSlip, {
  source: { rows: 'CashBankDump_ListRep.sql', totals: 'CashBankDump_ListSum.Sql' },
  card: depositCard('FRemark'),
})
