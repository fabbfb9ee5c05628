const two = (n: number) => String(n).padStart(2, '0')

const dateText = (year: number, month: number, day: number) => `${year}-${two(month)}-${two(day)}`

const textOf = (date: Date) => dateText(date.getFullYear(), date.getMonth() + 1, date.getDate())

export function daysBack(n: number): string {
  const date = new Date()
  date.setDate(date.getDate() - n)
  return textOf(date)
}

/** The date n days back; from 30 days on the first of that month. */
export const getAgoDay = (n = 0) => (n >= 30 ? daysBack(n).replace(/\d\d$/, '01') : daysBack(n))

export const aWeekAgo = () => daysBack(7)

/** The same day n months back, or that month's last day. */
export function getAgoMonth(n = 0): string {
  const today = new Date()
  const lastDay = new Date(today.getFullYear(), today.getMonth() - n + 1, 0)
  return dateText(lastDay.getFullYear(), lastDay.getMonth() + 1, Math.min(today.getDate(), lastDay.getDate()))
}

/** The first and the last day of the month n months back. */
export function getMonth(n: number): [first: string, last: string] {
  const today = new Date()
  const day = (months: number, day: number) => textOf(new Date(today.getFullYear(), today.getMonth() + months, day))
  return [day(-n, 1), day(1 - n, 0)]
}

/** The first of January n years back. */
export const getAgoYear = (n = 0) => dateText(new Date().getFullYear() - n, 1, 1)

export const getMinDate = () => '2000-01-01'

/** The time as it is printed, 2024-03-05 9:05:07; saved rows get that of `api/comm.ts`, 2024-03-05 9:5:07. */
export function $getNowTime(): string {
  const now = new Date()
  return `${textOf(now)} ${now.getHours()}:${two(now.getMinutes())}:${two(now.getSeconds())}`
}

/** The server's 2024-03-05 14:07.09.123 as 2024-03-05 14:07:09; its empty date (before 1949) as nothing. */
export function formatDate(text: unknown): string {
  const [date = '', time, more] = String(text ?? '').split(' ')
  if (!date || parseInt(date) < 1949) return ''
  if (time === undefined || more !== undefined) return date
  const [minutes = '', seconds] = time.split('.')
  return `${date} ${minutes}${seconds === undefined ? '' : ':' + seconds}`
}

/** The named ranges behind a date label; every range but 昨日 ends today. */
export const fastDates: { label: string; range: () => [start: string, end: string] }[] = [
  { label: '今日', range: () => [getAgoDay(), getAgoDay()] },
  { label: '昨日', range: () => [getAgoDay(1), getAgoDay(1)] },
  { label: '近三天', range: () => [getAgoDay(2), getAgoDay()] },
  { label: '近一周', range: () => [getAgoDay(6), getAgoDay()] },
  { label: '近两周', range: () => [getAgoDay(13), getAgoDay()] },
  { label: '近一月', range: () => [getAgoMonth(1), getAgoDay()] },
  { label: '近三月', range: () => [getAgoMonth(3), getAgoDay()] },
  { label: '近半年', range: () => [getAgoMonth(6), getAgoDay()] },
  { label: '近一年', range: () => [getAgoMonth(12), getAgoDay()] },
  { label: '全部', range: () => [getMinDate(), getAgoDay()] },
]
