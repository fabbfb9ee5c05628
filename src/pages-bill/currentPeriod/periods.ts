import { loadAttributes } from '@/api/records'
import { listed } from '@/report/filters'
import type { CardLine } from '@/report/types'

export const periodFilters = [
  listed('年份', 'FYearName', async () => (await loadAttributes()).YearList ?? []),
  listed('季节', 'FSeasonName', async () => (await loadAttributes()).SeasonList ?? []),
]

export const period: CardLine = { '年份:': 'FYearName', '季节:': 'FSeasonName' }
