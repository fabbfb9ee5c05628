/*
 * Gives the bill list and the line report their year and season filters; a reply without a list
 * yields no choices.
 */
import { loadAttributes } from '@/api/records'
import { fromList } from '@/report/filters'
import type { CardLine } from '@/report/types'

export const periodFilters = [
  fromList('年份', 'FYearName', async (asker) => (await loadAttributes(asker)).YearList ?? []),
  fromList('季节', 'FSeasonName', async (asker) => (await loadAttributes(asker)).SeasonList ?? []),
]

export const period: CardLine = { '年份:': 'FYearName', '季节:': 'FSeasonName' }
