/*
 * Lists partners' opening bills as cards. Year and season filters are shared with the line report,
 * while the partner's name goes to the query under `$rep_OrganName$`.
 */
import { billKinds } from '@/bill/kinds'
import { historyInTurn, numberCard } from '@/bill/money/cards'
import { moneyList, partner } from '@/bill/money/lists'
import { textApart } from '@/report/filters'
import { period, periodFilters } from './periods'

export default moneyList(billKinds.currentOpening, {
  source: { rows: 'Init_AccountCurrent_ListRep.sql', totals: 'Init_AccountCurrent_ListSum.Sql' },
  party: textApart('$rep_OrganName$', partner()),
  further: periodFilters,
  card: numberCard(period, ...historyInTurn, { '备注:': 'FRemark' }),
})
