/*
 * Checks that a slow reply to an earlier load can't undo what a newer load has brought.
 */
import { expect, test, vi } from 'vitest'
import { query } from '@/api/comm'
import type { Row } from '@/utils/rows'
import { useFigures } from './figures'

vi.mock('@/api/comm')

const late = async (rows: Row[]) => {
  await new Promise((done) => setTimeout(done, 10))
  return rows
}

// After a failed newer load the late 1 is still shown, being the latest that came, but `failed`
// stays true.
test.each([
  ['has failed', () => Promise.reject(new Error('lost')), 1, true],
  ['has come', () => Promise.resolve([{ FXSNum: 2 }]), 2, false],
])('late figures, once a newer reading %s', async (_, newer, shown, told) => {
  const readings = [() => late([{ FXSNum: 1 }]), newer]
  // The first load takes the late reading, the second the newer.
  vi.mocked(query).mockImplementation((file) => (file.startsWith('DeskTop') ? readings.shift()!() : late([])))
  const { load, totals, failed } = useFigures()
  await Promise.all([load(), load()])
  expect([totals.value?.FXSNum, failed.value]).toEqual([shown, told])
})
