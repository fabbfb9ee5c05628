/*
 * Checks report declarations against the practice server, without mounting a screen. The mocks
 * make the report builders hand back what they are given, so `everyReport` gets a screen's reports
 * by calling it with its route. The tests walk that generator: one sends searches with the filters
 * and sort orders set, one compares the columns shown with the contract of the files that are
 * asked, and one looks for slips and shared table names. The first two pass over reports whose
 * source is a function.
 */
import { expect, test, vi } from 'vitest'
import type { Route } from '@/screens/declared'
import { files } from '@/screens/files'
import { globalData } from '@/store/login'
import type { Row } from '@/utils/rows'
import { contractOf } from '../../practice-server/contract'
import { openCompany } from '../../tests/company'
import { menuRoutes, otherRoutes } from '../../tests/menuRoutes'
import { cellValue } from './cells'
import { searchOf } from './query'
import { refuseSlips } from './slips'
import { canSort, declaredIn } from './table/columns'
import { loadSizes } from './table/sizes'
import type { CardReport, CellSource, Filter, FilterValue, TableReport } from './types'
import { useFilters } from './useFilters'

type Report = CardReport | TableReport
type Reports = (route: Route) => Report[]

vi.mock('@/platform/http')
vi.mock('@/components/dialogs')
// A report's screen is here what it declares.
const declared = vi.hoisted(() => (given: Report | ((route: Route) => Report)): Reports => {
  // A declaration may be a function of the route. The result is wrapped in a list, so that a
  // screen with one report and a screen with several views are walked alike.
  return (route) => [typeof given === 'function' ? given(route) : given]
})
// Vitest moves `vi.mock` above the imports, which is why `declared` comes from `vi.hoisted`: a
// plain constant wouldn't exist yet when these factories run.
vi.mock('./table', () => ({ tableReport: declared }))
vi.mock('./cards', () => ({ cardReport: declared }))
vi.mock('@/pages-bill/saleFream/views', () => ({
  views: (declare: (route: Route) => Record<string, Report>): Reports => {
    return (route) => Object.values(declare(route))
  },
}))

/** Screens without a report; bills take long to load. */
const elsewhere = /\/(add_|print|select)|\/(login|mine|base)\//i

async function* everyReport() {
  for (const [to, edition] of [...menuRoutes, ...otherRoutes.map((to) => [to, 2262] as const)]) {
    const [path = '', query] = to.split('?')
    // A path without a file of its own gives undefined here and is skipped below, as is a default
    // export that isn't a function.
    const screen = elsewhere.test(path) ? undefined : (await files[`/src${path}.ts`]?.())?.default
    if (typeof screen !== 'function') continue
    // Must be set before the screen is called, in case its declaration depends on the edition. It
    // also stays in force while the caller works on the yielded report, because the generator goes
    // on only when it is asked for the next one.
    globalData.SysVer.FVerId = String(edition)
    const params = Object.fromEntries(new URLSearchParams(query))
    const reports = (screen as unknown as Reports)({ params, param: (name) => params[name] ?? '' })
    for (const report of reports) yield { to, path, report }
  }
}

/** All the orders that a user can choose, as one. */
function ordersOf(report: Report): string | undefined {
  const headers = 'headerSort' in report ? declaredIn(report).filter(canSort) : []
  // Declared sort fields win over sortable headers. Fields `FCode` and `FFormDate` become
  // `FCode,FFormDate`, so one query tries them all; with no field the result is undefined and no
  // order is sent.
  const fields = typeof report.sort === 'object' ? Object.values(report.sort.fields) : headers.map(({ field }) => field)
  return fields.join() || undefined
}

/** Searches with every filter set. */
async function searchAll(report: Report, typed: boolean): Promise<void> {
  const { values } = useFilters(report.filters)
  const set = async (filter: Filter): Promise<FilterValue> => {
    if (filter.kind === 'dates') return values[filter.label]!
    if (filter.kind === 'ticks') return { list: Object.values(filter.options) }
    if (filter.kind === 'wheel') return { list: (await filter.options(values))?.slice(0, 1) ?? [] }
    // The quote inside the text would break a condition that doesn't escape it. `fuzzy` tells a
    // typed text from a picked row.
    return { list: ["没'有"], rows: [{ FKey: "没'有" }], fuzzy: typed }
  }
  // One after another, because the options of a wheel are loaded with the values set so far.
  for (const filter of report.filters) values[filter.label] = await set(filter)

  const sized = 'columns' in report && report.columns.includes('sizes')
  const sizes = async () => (await loadSizes()).lists
  const asking = { values, signal: new AbortController().signal }
  const search = searchOf(report, asking, { size: 1, order: ordersOf(report), ...(sized && { sizes }) })
  // Rows and totals are separate queries with separate files, so both must be sent to be checked.
  await search.page(0, 1)
  await search.totals?.()
}

test('the server knows every column that a report filters or sorts by', async () => {
  const company = await openCompany()
  const refused: string[] = []
  for await (const { to, report } of everyReport()) {
    // The older routes are sent no columns.
    if (typeof report.source === 'function') continue
    // A typed text may be searched in other columns than a picked one, so such a report is
    // searched both ways.
    const ways = report.filters.some((filter) => 'fuzzyColumn' in filter) ? [false, true] : [false]
    for (const typed of ways) {
      // Refusals are gathered instead of thrown, so that one bad report doesn't hide those after
      // it.
      await searchAll(report, typed).catch((error: Error) => refused.push(`${to}: ${error.cause ?? error}`))
    }
  }
  await company.close()
  expect(refused).toEqual([])
})

/** What the report shows of a row. */
function cellsOf(report: Report): CellSource[] {
  if ('columns' in report)
    return declaredIn(report).flatMap(({ field, value, links }) => (links ? [] : (value ?? field)))
  const { title, lines, folded = [] } = report.card
  const items = [title, ...lines, ...folded].flatMap((line) => Object.values(line))
  // Plain items count as they are, objects only by their `value`, and absent ones not at all.
  return items.flatMap((item) => (typeof item !== 'object' ? (item ?? []) : 'value' in item ? item.value : []))
}

/** What it shows of the totals. */
function totalsOf(report: Report): CellSource[] {
  const columns = 'columns' in report ? declaredIn(report) : []
  const ofColumns = columns.flatMap(({ field, total = [] }): CellSource | CellSource[] => {
    return typeof total === 'function' ? (row) => total(row, []) : total === true ? field : total
  })
  return [...ofColumns, ...(report.totals ?? []).map(({ field }) => field)]
}

test('a reply has every column and every total that its report shows', async () => {
  const lacking = new Set<string>()
  for await (const { path, report } of everyReport()) {
    // What the older routes give isn't agreed.
    if (typeof report.source === 'function') continue
    const { rows, totals } = report.source
    const shown = { [rows]: cellsOf(report), ...(totals && { [totals]: totalsOf(report) }) }
    for (const [file, cells] of Object.entries(shown)) {
      const { columns } = contractOf(file)!
      // Whatever a cell reads from the proxy ends up here: `FCode` is looked up as `fcode`, a miss
      // is noted, and the cell gets undefined.
      const get = (_: Row, name: string) => void (columns.has(name.toLowerCase()) || lacking.add(`${path}: ${name}`))
      for (const cell of cells) cellValue(cell, new Proxy<Row>({}, { get }))
    }
  }
  expect([...lacking]).toEqual([])
})

test('no declaration has a slip, and no two reports keep their settings under one name', async () => {
  const paths: Record<string, string> = {}
  for await (const { path, report } of everyReport()) {
    refuseSlips(report)
    // The first report with a table name claims it for its path. The same path may come again with
    // another query, but a second path fails.
    if ('table' in report && report.table) expect((paths[report.table] ??= path), report.table).toBe(path)
  }
})
