/*
 * Reports the lines of partners' opening bills, each card showing one partner with receivable and
 * payable. Here the partner filter works on the column FAccCurrentName, and `opens` names the kind
 * of bill that the lines belong to.
 */
import { billKinds } from '@/bill/kinds'
import { historyInTurn, numberCard } from '@/bill/money/cards'
import { moneyLineReport, partner } from '@/bill/money/lists'
import { period, periodFilters } from './periods'

export default moneyLineReport({
  title: '往来期初明细',
  module: '14020402',
  source: { rows: 'Init_AccountCurrentDetailRep.sql', totals: 'Init_AccountCurrentDetailSum.Sql' },
  opens: billKinds.currentOpening,
  party: partner('FAccCurrentName', { within: true, placeholder: '请输入' }),
  further: periodFilters,
  card: numberCard(
    { '往来单位:': 'FAccCurrentName' },
    { '应收:': 'FARMoney', '应付:': 'FAPMoney' },
    period,
    { '业务员:': 'FTrMan', '经手人:': 'FHandlerName' },
    ...historyInTurn,
    { '备注:': 'FRemark' },
  ),
})
