/*
 * Checks which texts routeDay takes as a day.
 */
import { expect, test } from 'vitest'
import { getAgoDay } from '@/utils/dates'
import { routeDay } from './daily'

test("a route's day that can't be read counts as today", () => {
  expect(routeDay('2024-02-29')).toBe('2024-02-29')
  // 2025-02-29 and 2025-13-01 fit the pattern but name no real day; the others miss the pattern.
  for (const given of [undefined, '', '2025-02-29', '2025-13-01', '2025-3-1', "2025-03-01' or '1'='1"]) {
    expect(routeDay(given)).toBe(getAgoDay())
  }
})
