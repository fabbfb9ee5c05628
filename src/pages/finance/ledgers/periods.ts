import { getAgoDay, getAgoYear, getMonth } from '@/utils/dates'

export type Days = [first: string, last: string]

const yearEnd = () => `${new Date().getFullYear()}-12-31`

/** The days with which a statement opens, by the `month` of its route. */
export function daysOf(month: string): Days {
  if (month === 'b') return [getAgoYear(), yearEnd()]
  if (month === 'y') return getMonth(1)
  if (month === 't') return getMonth(0)
  return [getAgoDay(90), getAgoDay()]
}

/** 详情: the `month` that each button hands to the statement. */
export const shownPeriods = { 全部: undefined, 本年: 'b', 上月: 'y', 本月: 't' }

/** 分享: the days of each button. */
export const sharedPeriods: Record<string, () => Days> = {
  全年: () => ['2000-01-01', yearEnd()],
  上月: () => getMonth(1),
  本月: () => getMonth(0),
}
