/*
 * Reports the single items of expenses with the list's shared card, but calls the partner 供应商 and
 * shows item and nature first.
 */
import { billKinds } from '@/bill/kinds'
import { moneyLineReport } from '@/bill/money/lists'
import { expenses, history } from './cards'

export default moneyLineReport({
  title: '费用单明细',
  module: '14021202',
  source: { rows: 'CashChargeDetailRep.sql', totals: 'CashChargeDetailSum.Sql' },
  opens: billKinds.expense,
  ...expenses('供应商', [{ '项目:': 'FItemName', '性质:': 'FItemType' }, { '摘要:': 'FRemark' }, ...history]),
})
