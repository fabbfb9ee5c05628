/*
 * Drives useSearch() with a server whose page and totals requests wait in two arrays until the
 * test answers them, in whatever order it likes. An entry's place in its array is the order of
 * asking, so asked[1] is the second page request. After each answer a test awaits settled() before
 * it looks at the state. Requests count pages from index 0, while `page` and turn() count from 1.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useSearch, type ResultPage } from './search'
import type { Row } from './rows'

// `void` matters here: vitest would take a function returned by beforeEach() for a clean-up and
// call it after the test, and a spy is a function.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))
const slip = new TypeError()

/** A server whose replies the test gives when it likes. */
function slowServer() {
  // Requests are never removed, so the length also tells how many were sent, and a test can show
  // that a call sent none.
  const asked: { index: number; size: number; give: (page: ResultPage) => void; fail: () => void }[] = []
  const sums: { give: (row: Row) => void; fail: () => void }[] = []
  const results = useSearch(() => ({
    size: 2,
    page: (index, size) =>
      new Promise<ResultPage>((give, fail) => asked.push({ index, size, give, fail: () => fail(slip) })),
    totals: () => new Promise((give, fail) => sums.push({ give, fail })),
  }))
  const state = () => ({
    rows: results.rows.value.map(({ id }) => id),
    count: results.count.value,
    page: results.page.value,
    stale: results.stale.value,
    totals: results.totals.value?.sum,
  })
  return { asked, sums, results, state }
}
const rows = (...ids: number[]) => ids.map((id) => ({ id }))
/**
 * A timer fires only after the promise callbacks that are already waiting, with those they queue
 * in turn, so the state has caught up with the replies given.
 */
const settled = () => new Promise((done) => setTimeout(done))

/**
 * Uses up asked[0] and sums[0], so the tests that start from here go on with index 1. With five
 * rows and pages of two, the list has three pages, the last with one row.
 */
async function shown() {
  const server = slowServer()
  void server.results.reload()
  server.asked[0]!.give({ rows: rows(1, 2), count: 5 })
  await settled()
  server.sums[0]!.give({ sum: 10 })
  await settled()
  return server
}
const first = { rows: [1, 2], count: 5, page: 1, stale: false, totals: 10 }

test('a newer search drops the rows and totals of an older one', async () => {
  const { asked, sums, results, state } = await shown()
  void results.reload()
  expect(state()).toEqual({ ...first, stale: true })
  asked[1]!.give({ rows: rows(3), count: 1 })
  await settled()
  void results.reload()
  void results.reload()
  asked[3]!.give({ rows: rows(9), count: 1 })
  await settled()
  // This search was overtaken by the one that gave row 9, so its row and its count of 7 are
  // dropped. The sum of 3 belongs to the search before, and as the newest has no sum yet, the
  // totals stay undefined.
  asked[2]!.give({ rows: rows(8), count: 7 })
  sums[1]!.give({ sum: 3 })
  await settled()
  expect(state()).toEqual({ rows: [9], count: 1, page: 1, stale: false, totals: undefined })
  // The late reply doesn't send the list back to its top.
  expect(results.searches.value).toBe(3)
})

test('a failed search or page leaves all as it was and can be tried again', async () => {
  const { asked, results, state } = await shown()
  void results.more()
  asked[1]!.fail()
  await settled()
  expect([results.state.value, state()]).toEqual(['failed', first])
  expect(console.error).toHaveBeenCalledExactlyOnceWith(slip)
  void results.retry()
  // The failed page is asked for again with the same index, as the page number hasn't moved.
  expect(asked[2]).toMatchObject({ index: 1, size: 2 })
  asked[2]!.give({ rows: rows(3, 4) })
  await settled()
  expect(state()).toEqual({ ...first, rows: [1, 2, 3, 4], page: 2 })

  void results.reload()
  asked[3]!.fail()
  await settled()
  // The rows and the sum of the older search stay on show after the failure, but marked as stale.
  expect(state()).toMatchObject({ rows: [1, 2, 3, 4], page: 2, stale: true, totals: 10 })
  // The old search's pages can't be turned under the new filters.
  void results.turn(1)
  expect(asked).toHaveLength(4)
})

test('failed totals are hidden, not left over', async () => {
  const { asked, sums, results } = await shown()
  void results.reload()
  asked[1]!.give({ rows: rows(1), count: 1 })
  await settled()
  // The sum of 10 from the first search must not stand beside the new search's row.
  sums[1]!.fail()
  await settled()
  expect([results.totalsState.value, results.totals.value]).toEqual(['failed', undefined])
})

test('turning replaces the page, and the end is where the server says or runs out', async () => {
  const { asked, results, state } = await shown()
  void results.turn(3)
  asked[1]!.give({ rows: rows(5) })
  await settled()
  expect([state().rows, results.complete.value]).toEqual([[5], true])
  // Neither call sends a request: five rows end on page 3, which is also the page on show.
  void results.turn(4)
  void results.turn(3)
  expect(asked).toHaveLength(2)

  // Two quick taps on 上一页, and the first reply comes last.
  for (const _ of [1, 2]) void results.turn(results.turnedTo.value - 1)
  asked[3]!.give({ rows: rows(1, 2) })
  asked[2]!.give({ rows: rows(3, 4) })
  await settled()
  expect([state().page, state().rows]).toEqual([1, [1, 2]])
})

test('a refreshed list keeps the pages that were loaded', async () => {
  const { asked, results, state } = await shown()
  void results.more()
  asked[1]!.give({ rows: rows(3, 4) })
  await settled()
  void results.refresh()
  // Two pages of two rows are read as one request of four, yet the next page has to be index 2 of
  // size 2 again, or rows would be skipped or repeated.
  expect(asked[2]).toMatchObject({ index: 0, size: 4 })
  asked[2]!.give({ rows: rows(1, 2, 3, 4), count: 5 })
  await settled()
  void results.more()
  expect([state().page, asked[3]]).toEqual([2, expect.objectContaining({ index: 2, size: 2 })])
})

// `requests` counts the first search and each further page; one more means that the list was read
// anew. With one row gone, 1, 2 and 4 fall short of the count of 4. With one gone and another
// come, 1, 2, 4, 5, 5 match the count of 5, but the last page repeats the row before it. In the
// last case row 1 comes twice, too, but no page opens with the row that closed the one before, and
// nothing is read again.
test.each([
  ['nothing has changed', 4, [[3, 4]], 2],
  ['a row has gone', 4, [[4]], 3],
  ['a row has come', 4, [[2, 3]], 3],
  ['one has gone, and then another has come', 5, [[4, 5], [5]], 4],
  ['two rows are alike', 5, [[3, 1], [4]], 3],
])('at its end a list is read anew only where rows have moved: %s', async (_, count, pages, requests) => {
  const { asked, results } = slowServer()
  void results.reload()
  asked[0]!.give({ rows: rows(1, 2), count })
  await settled()
  for (const page of pages) {
    void results.more()
    asked.at(-1)!.give({ rows: rows(...page) })
    await settled()
  }
  expect(asked).toHaveLength(requests)
})

test('when rows have come or gone by the end of a list, it is read anew once, and those that stay are the same', async () => {
  const { asked, sums, results, state } = slowServer()
  void results.reload()
  asked[0]!.give({ rows: rows(1, 2), count: 5 })
  await settled()
  void results.more()
  // One row where two were due, and one that is on show already, so the two pages are read again
  // as one request of four.
  asked[1]!.give({ rows: rows(2) })
  await settled()
  const [, second] = results.rows.value
  expect(asked[2]).toMatchObject({ index: 0, size: 4 })
  // This server also counts what it doesn't give.
  asked[2]!.give({ rows: rows(2, 3, 4), count: 5 })
  await settled()
  // Reading anew has asked for the totals again. The older sum of 10 arrives last and must not
  // replace the 9.
  sums[1]!.give({ sum: 9 })
  sums[0]!.give({ sum: 10 })
  await settled()
  expect(state()).toEqual({ rows: [2, 3, 4], count: 5, page: 2, stale: false, totals: 9 })
  // Row 2 is still the same object after the new reading, not just an equal one, though it has
  // moved from second place to first.
  expect(results.rows.value[0]).toBe(second)
  // Three rows are fewer than the count of 5, but the list has been read anew already, so it asks
  // for nothing more.
  void results.more()
  expect(asked).toHaveLength(3)
})

test('a list can be loaded whole, however many rows it has by now', async () => {
  const { asked, results, state } = await shown()
  void results.reloadWhole()
  // The size is rounded up to whole pages: 5 known rows make 6. The reply then counts 7, more than
  // were asked for, so a second request asks for 8.
  expect(asked[1]).toMatchObject({ index: 0, size: 6 })
  asked[1]!.give({ rows: rows(1, 2, 3, 4, 5, 6), count: 7 })
  await settled()
  expect(asked[2]).toMatchObject({ index: 0, size: 8 })
  asked[2]!.give({ rows: rows(1, 2, 3, 4, 5, 6, 7), count: 7 })
  await settled()
  expect([state().rows.length, results.complete.value]).toEqual([7, true])
})
