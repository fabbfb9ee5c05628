import { query, type Params } from '@/api/comm'
import { movingDays } from '@/report/filters'
import type { Action, DateFilter } from '@/report/types'
import { fastDates, getAgoDay, getAgoYear } from '@/utils/dates'
import { type } from './board'

/** What a ranking's table and its charts share. */
export interface Ranking {
  title: string
  /** The name that its files begin with. */
  file: string
  /** The columns of the range's grand totals. */
  grand: { quantity: string; money: string }
  /** The columns that it is ranked by. */
  by: { quantity: string; money: string }
  /** The share of the amount, as a number. */
  share: string
  /** The route of the table; that of the charts is the same with "_charts". */
  route: `/pages-bill/saleFream/${'sales' | 'customer'}_ranking`
}

export const goodsRanking: Ranking = {
  title: '货品销售排行',
  file: 'Material2SaleRatio',
  grand: { quantity: 'FSaleTotalNum', money: 'FSaleTotalMoney' },
  by: { quantity: 'FSaleNum', money: 'FSaleMoney' },
  share: 'FSaleMoneyRatio2',
  route: '/pages-bill/saleFream/sales_ranking',
}

export const customerRanking: Ranking = {
  title: '客户月销排行',
  file: 'CustomerYearMonthSaleRatio',
  grand: { quantity: 'FTotalNum', money: 'FTotalMoney' },
  by: { quantity: 'FTotalSaleNum', money: 'FTotalSaleMoney' },
  share: 'FSaleMoneyRatio',
  route: '/pages-bill/saleFream/customer_ranking',
}

const ownStarts: Record<string, () => string> = { 近一年: () => getAgoYear(1), 全部: () => '2020-01-01' }

export const ranges: NonNullable<DateFilter['ranges']> = fastDates.map((usual) => {
  const start = ownStarts[usual.label]
  return start ? { label: usual.label, range: () => [start(), getAgoDay()] } : usual
})

/** The ranges, as the sheet behind the screen's button offers them for a filter. */
export const rangeSheet = (filter: DateFilter): Action[] =>
  ranges.map(({ label, range }) => ({
    label,
    tap({ values, search }) {
      values[filter.label] = movingDays(range)
      return search()
    },
  }))

/** The grand totals of a range, as the parameters that the server works the shares out from. */
export async function grandTotals(
  { file, grand }: Ranking,
  days: Params,
  signal: AbortSignal,
  ending = 'Sql',
): Promise<Params> {
  const [row] = await query(`${file}_ExecTemp.${ending}`, type, days, { signal })
  return { $rep_TotalNum$: bare(row?.[grand.quantity]), $rep_TotalMoney$: bare(row?.[grand.money]) }
}

/** The total of a range without sales, as the server's SQL takes it. */
export const none = 'NULL'

/** They enter that SQL without quotes, so nothing but a plain number may pass. */
function bare(total: unknown): string | number {
  if (total === null || total === '') return none
  if (typeof total === 'number') return total
  if (typeof total === 'string' && /^-?\d+(\.\d+)?$/.test(total)) return total
  throw new TypeError('a grand total is no number')
}
