/*
 * Feeds `quickTaps` a clock set by hand and notes when the action runs.
 */
import { expect, test, vi } from 'vitest'
import { quickTaps } from './quickTaps'

// The tap at 900 also begins the next series, so 1300 and 1700 complete it.
test.each([
  [3, [0, 400, 900, 1300, 1700], [900, 1700]],
  [3, [0, 1200, 1500, 1900], [1900]],
  [2, [0, 1000, 1999], [1999]],
])('%i taps within a second of each other: taps at %j act at %j', (n, taps, expected) => {
  const now = vi.spyOn(performance, 'now')
  const acted: number[] = []
  const tap = quickTaps(n, () => acted.push(performance.now()))
  for (const at of taps) {
    now.mockReturnValue(at)
    tap()
  }
  now.mockRestore()
  expect(acted).toEqual(expected)
})
