import { expect, test, vi } from 'vitest'
import { quickTaps } from './quickTaps'

test.each([
  [3, [0, 400, 900, 1300, 1700], [900, 1700]],
  [3, [0, 1200, 1500, 1900], [1900]],
  [2, [0, 1000, 1999], [1999]],
])('%i taps within a second of each other: taps at %j act at %j', (n, taps, expected) => {
  vi.useFakeTimers()
  const acted: number[] = []
  const tap = quickTaps(n, () => acted.push(Date.now()))
  for (const at of taps) {
    vi.setSystemTime(at)
    tap()
  }
  vi.useRealTimers()
  expect(acted).toEqual(expected)
})
