/*
 * Runs searches against the practice company and checks what was sent, in which order, and what
 * the results hold afterwards. Most tests use a source that builds a temporary table before its
 * rows are read; `story` retells the recorded requests as numbered steps, and `meets` makes the
 * requests for one file fail. The company and the storage are shared, so they are reset before
 * each test. The last tests cover totals and the older routes.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { getStoreStockList } from '@/api/legacy'
import { alert } from '@/components/dialogs'
import { send } from '@/platform/http'
import { storage } from '@/platform/storage'
import { useSearch } from '@/utils/search'
import { openCompany, type Company } from '../../tests/company'
import { searchOf } from './query'
import { olderRoute, tempTable } from './sources'
import type { CardReport } from './types'

vi.mock('@/platform/http')
vi.mock('@/components/dialogs')

let company: Company
beforeAll(async () => {
  setActivePinia(createPinia())
  company = await openCompany()
})
beforeEach(() => {
  // Otherwise a table may get the name of one that another test left within the same second.
  vi.spyOn(Math, 'random').mockReturnValue(0)
  storage.remove('Test')
  company.sent.length = 0
  vi.mocked(alert).mockClear()
  company.fate = () => 'answered'
})

const resultsOf = (source: CardReport['source']) =>
  useSearch((signal) => searchOf({ source, filters: [] }, { values: {}, signal }, { size: 2 }))

const [build, read] = ['Material2StoreSizePivotExecTmp.Sql', 'Material2StoreSizePivotRep.sql']
/**
 * The table is built by `prepare`, and the rows are then read from it; its name is kept in storage
 * under `Test`.
 */
const built = () => resultsOf({ prepare: tempTable('Test', build, 'IPHONE_Comm'), rows: read, type: 'IPHONE_Comm' })

const steps: Record<string, string> = { 'DeleteTmpTable.sql': 'drop', [build]: 'build', [read]: 'read' }

/** What was sent, with the tables numbered as they appear. */
function story(): string {
  const names: string[] = []
  const told = company.sent.map(({ body }) => {
    const { file, rep_params } = (body.list[0] as { sql: { file: string; rep_params: Record<string, string> } }).sql
    const name = rep_params.$Rep_TempTable$!.replaceAll("'", '')
    if (!names.includes(name)) names.push(name)
    // Numbers follow first appearance, so `build 2` is the second table name that was sent, not
    // the second request.
    return `${steps[file]} ${names.indexOf(name) + 1}`
  })
  // A stored name that was never sent, or none at all, isn't found and reads `stored 0`.
  return `${told.join(', ')}; stored ${names.indexOf(String(storage.get('Test'))) + 1}`
}

const meets = (fate: 'lost' | 'refused', file: string) =>
  (company.fate = (_, body) => (JSON.stringify(body).includes(file) ? fate : 'answered'))

test('a table is built once for a search; a stored name that is nonsense is not sent', async () => {
  storage.set('Test', "x'; DROP TABLE sto_Stock")
  const results = built()
  await results.reload()
  await results.turn(2)
  await results.resize(5)
  await results.reload()
  // Turning the page and changing its size read the table that is there; only a reload drops it
  // and builds another. The nonsense name causes no drop at the start.
  expect(story()).toBe('build 1, read 1, read 1, read 1, drop 1, build 2, read 2; stored 2')
  expect(storage.get('Test')).toMatch(/^##Test_\d{17}$/)
})

// In both cases the stored name is gone after the failure, so the next try has nothing to drop and
// goes straight to building. A lost drop isn't sent again, and a lost build leaves number 2
// unused.
test.each([
  [build, 'build 1, read 1, drop 1, build 2, build 3, read 3; stored 3'],
  ['DeleteTmpTable.sql', 'build 1, read 1, drop 1, build 2, read 2; stored 2'],
])('when %s fails nothing is read and no rows stay, and the next try builds', async (file, told) => {
  const results = built()
  await results.reload()
  meets('lost', file)
  await results.reload()
  expect([results.state.value, results.rows.value, storage.get('Test')]).toEqual(['failed', [], undefined])
  company.fate = () => 'answered'
  await results.retry()
  expect([results.rows.value.length, story()]).toEqual([2, told])
})

test('a table that has vanished is built again by the next try', async () => {
  const results = built()
  await results.reload()
  meets('refused', read)
  await results.turn(2)
  company.fate = () => 'answered'
  // The refused read made the search forget what it had prepared, so asking for page 2 again first
  // drops table 1 and builds table 2.
  await results.retry()
  expect([results.page.value, story()]).toEqual([2, 'build 1, read 1, read 1, drop 1, build 2, read 2; stored 2'])
})

test.each([
  [build, 'answered', 'build 1, build 2, drop 1, read 2; stored 2'],
  [read, 'refused', 'build 1, read 1, drop 1, build 2, read 2; stored 2'],
] as const)('a search that is overtaken at %s says nothing and leaves no table', async (file, fate, told) => {
  const results = built()
  let newer: Promise<void> | undefined
  company.fate = (_, body) => {
    // Only the first request for the file starts the newer search; once `newer` is set, the
    // requests that follow are answered.
    if (newer || !JSON.stringify(body).includes(file)) return 'answered'
    newer = results.reload()
    return fate
  }
  await results.reload()
  // The overtaken search can end before the newer one, so both are awaited before the requests are
  // compared.
  await newer
  expect([results.rows.value.length, story()]).toEqual([2, told])
  expect(alert).not.toHaveBeenCalled()
})

test('the search of a closed screen goes no further, and drops its table', async () => {
  const screen = effectScope()
  const results = screen.run(built)!
  // The scope stops while the first request, the build, is being answered. The table then exists
  // but is never read, so it has to be dropped.
  company.fate = () => (screen.stop(), 'answered')
  await results.reload()
  await vi.waitFor(() => expect(story()).toBe('build 1, drop 1; stored 0'), 5000)
})

test.each([
  ['FTotalNum', 'shown'],
  ['FNowhere', 'failed'],
])('totals that must hold the figure %s are %s', async (field, state) => {
  const source = {
    rows: 'CustomerSale_ListRep.sql',
    totals: 'CustomerSale_ListSum.Sql',
    type: 'IPHONE_Bill',
    ends: '1=0',
  }
  // `FNowhere` isn't in the totals row, so it converts to NaN and the query throws. Without that
  // check the figure would be shown as 0.
  const results = useSearch((signal) =>
    searchOf({ source, filters: [] }, { values: {}, signal }, { size: 2, figures: [field] }),
  )
  await results.reload()
  await vi.waitFor(() => expect(results.totalsState.value).toBe(state), 5000)
})

test('an older route brings its totals with the rows, and without success it has failed', async () => {
  const reply = { success: true, totalCount: 7, data: [{}], dataSum: [{ FNum: 3 }] }
  const call = () => Promise.resolve(reply)
  const results = resultsOf(olderRoute({ until: () => call }, () => []))
  await results.reload()
  await vi.waitFor(() => expect([results.count.value, results.totals.value]).toEqual([7, { FNum: 3 }]), 5000)
  // `call` hands out this same object each time, so the next reload meets the changed flag.
  reply.success = false
  await results.reload()
  expect([results.state.value, results.stale.value]).toEqual(['failed', true])
})

test('an older route says nothing of a refusal that was overtaken', async () => {
  const results = resultsOf(olderRoute(getStoreStockList, () => []))
  let newer: Promise<void> | undefined
  // The first reply starts a newer reload before it refuses. That reload takes the second reply,
  // so the refusal arrives for a search that nobody waits for.
  vi.mocked(send)
    .mockImplementationOnce(async () => {
      newer = results.reload()
      return { status: 200, data: { __result: 1, __msg: 'refused' } }
    })
    .mockResolvedValueOnce({ status: 200, data: { success: true, data: [{}] } })
  await results.reload()
  await newer
  expect([results.rows.value.length, results.state.value]).toEqual([1, 'idle'])
  expect(alert).not.toHaveBeenCalled()
})
