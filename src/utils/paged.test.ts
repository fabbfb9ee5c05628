/*
 * Runs usePaged() against replies given by hand and against a source of `count` numbered rows, to
 * show that late, failed and resized loads leave the right rows in order.
 */
import { expect, it } from 'vitest'
import { usePaged, type Page } from './paged'

const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, at) => from + at)

it('drops the late reply of an older search', async () => {
  const replies: ((page: Page<string>) => void)[] = []
  const list = usePaged<string>(() => new Promise((resolve) => replies.push(resolve)))
  const searches = [list.reload(), list.reload()]
  replies[1]!({ rows: ['new'], count: 1 })
  replies[0]!({ rows: ['old'], count: 1 })
  await Promise.all(searches)
  expect(list.rows.value).toEqual(['new'])
})

it('goes on after a failed page, a reload that keeps the place, and one of the whole list', async () => {
  let fails = false
  let count = 90
  const list = usePaged<number>((index, size) =>
    fails
      ? Promise.reject(new Error())
      : Promise.resolve({ rows: numbers(index * size, Math.min((index + 1) * size, count)), count }),
  )
  await list.reload()
  fails = true
  await list.more()
  expect([list.state.value, list.rows.value.length]).toEqual(['failed', 20])
  fails = false
  await list.retry()
  // Loads rows 0 to 39 in one request and counts them as two pages, so that more() goes on with
  // index 2, at row 40.
  await list.refresh()
  await list.more()
  expect(list.rows.value).toEqual(numbers(0, 60))
  count = 120
  // The first load asks for the 90 rows known so far. Its reply counts 120, so a second load asks
  // for all of them.
  await list.reloadWhole()
  expect(list.rows.value).toEqual(numbers(0, 120))
})
