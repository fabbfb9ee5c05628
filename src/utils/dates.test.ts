/*
 * Sets the clock to a fixed moment for each row of the first table, and checks how server dates
 * are rewritten in the second.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { getNowTime } from '@/api/comm'
import { fastDates, formatDate, getAgoDay, getAgoMonth, getAgoYear, $getNowTime } from './dates'

afterEach(() => vi.useRealTimers())

// 90 days before 15 March 2024 is 16 December, which becomes the 1st; 31 March less a month is cut
// to 29 February.
test.each([
  ['2024-03-15 12:00:00', () => getAgoDay(90), '2023-12-01'],
  ['2024-03-15 12:00:00', () => getAgoDay(29), '2024-02-15'],
  ['2024-03-31 12:00:00', () => getAgoMonth(1), '2024-02-29'],
  ['2024-01-15 12:00:00', () => getAgoMonth(3), '2023-10-15'],
  ['2024-01-15 12:00:00', () => getAgoYear(30), '1994-01-01'],
  ['2024-03-05 09:05:07', $getNowTime, '2024-03-05 9:05:07'],
  ['2024-03-05 00:05:07', getNowTime, '2024-03-05 0:5:07'],
  ['2024-03-05 00:30:00', () => fastDates[1]!.range().join(), '2024-03-04,2024-03-04'],
])('on %s', (now, ask, answer) => {
  // A time without a zone is read as local, so the answers hold in every time zone.
  vi.useFakeTimers({ now: new Date(now) })
  expect(ask()).toBe(answer)
})

test.each([
  ['1900-01-01 00:00.00.000', ''],
  ['2024-03-05 14:07.09.123', '2024-03-05 14:07:09'],
  ['2024-03-05', '2024-03-05'],
  [null, ''],
])('the server date %s shows as "%s"', (text, shown) => {
  expect(formatDate(text)).toBe(shown)
})
