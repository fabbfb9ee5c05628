import type { ReportColumn, Tone } from '@/report/types'
import { getAgoDay } from '@/utils/dates'
import type { Row } from '@/utils/rows'

export const daily = { title: '销售经营日报', module: '50020005' }

/** These files want a condition of nothing but the filters' terms. */
export const dailySource = (file: string) => ({
  rows: `${file}Rep.sql`,
  totals: `${file}Sum.sql`,
  type: 'IPHONE_Comm',
  begins: '',
})

export const summed = (field: string, label: string): ReportColumn => ({ field, label, total: true })

/** Red below 0, in the rows and in the totals. */
export function signed(field: string, label: string): ReportColumn {
  const tone = (row: Row): Tone => (Number(row[field]) < 0 ? 'bad' : undefined)
  return { ...summed(field, label), tone, totalTone: tone }
}

/** A day that a route names; today where it names none of the calendar. */
export function routeDay(given: unknown): string {
  const day = String(given)
  return /^\d{4}-\d\d-\d\d$/.test(day) && new Date(day).toJSON()?.startsWith(day) ? day : getAgoDay()
}
