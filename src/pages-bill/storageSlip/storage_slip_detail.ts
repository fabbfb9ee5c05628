/*
 * Reports the deposit slips by line on the shared card, with the remark read from Fremark.
 */
import { moneyLineReport } from '@/bill/money/lists'
import { depositCard } from './card'

export default moneyLineReport({
  title: '存储明细',
  module: '14021302',
  source: { rows: 'CashBankDumpDetailRep.sql', totals: 'CashBankDumpDetailSum.Sql' },
  card: depositCard('Fremark'),
})
