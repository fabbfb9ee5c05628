/*
 * Runs the declarations of stock bill lists and of their line reports against a test company and
 * checks that the two agree. A declaration is loaded by its route and searched with the opening
 * values of its filters, of which a test replaces some. The rows and totals that come back are
 * compared between list and report, or between reports. The company and the size columns are set
 * up once before the tests, which share them.
 */
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { createPinia, setActivePinia } from 'pinia'
import { searchOf } from '@/report/query'
import { refuseSlips } from '@/report/slips'
import { declaredIn } from '@/report/table/columns'
import type { CardReport, FilterValues, SizeList, TableReport } from '@/report/types'
import { useFilters } from '@/report/useFilters'
import { getAgoDay } from '@/utils/dates'
import { exactSum } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { openCompany, type Company } from '../../../tests/company'

// Vitest hoists both mocks above the imports, so the modules loaded there get them too.
vi.mock('@/platform/http', () => ({ send: vi.fn() }))
// A screen is its declaration here.
vi.mock('@/screens/declared', () => ({ declared: () => (given: unknown) => given }))

let company: Company
let sizes: Record<SizeList, string>
beforeAll(async () => {
  // Stores used outside a component need an active Pinia, so this comes first.
  setActivePinia(createPinia())
  company = await openCompany()
  const [{ FSizeList, FTotalSizeList, FSumSizeList } = {}] = await company.rows('GetInUseSizeListInfo.Sql', {
    $rep_Condi$: " 1=1'",
  })
  // Comma-separated column names, put in for the placeholders that the keys name.
  sizes = {
    $rep_SizeList$: String(FSizeList),
    $rep_TotalSizeList$: String(FTotalSizeList),
    $rep_SumSizeList$: String(FSumSizeList),
  }
})
afterAll(() => company.close())

/**
 * The glob is lazy: each path maps to a function that loads the default export. Its keys start
 * with /src, not with the alias.
 */
const screens = import.meta.glob<unknown>('@/pages-bill/*/*.ts', { import: 'default' })

/**
 * A route such as 'endSection/end_section?kind=890002' gives the path and the kind 890002; without
 * a kind, it is ''. A screen that exports a function gets a route whose `param` answers with the
 * kind, whatever name it is asked for.
 */
async function declarationAt<Report extends CardReport | TableReport>(route: string): Promise<Report> {
  const [path, kind = ''] = route.split('?kind=')
  const given = await screens[`/src/pages-bill/${path}.ts`]!()
  const report = (
    typeof given === 'function' ? (given as (route: object) => unknown)({ param: () => kind }) : given
  ) as Report
  refuseSlips(report)
  return report
}

/**
 * What `set` holds replaces a filter's whole value, by label. Size columns are handed over just to
 * reports that show them. One page of 500 rows is read, so sums over rows match the totals only
 * while the result fits in it.
 */
async function search(report: CardReport | TableReport, set: FilterValues = {}, order?: string) {
  const values = { ...useFilters(report.filters).values, ...set }
  const sized = 'columns' in report && report.columns.includes('sizes')
  const asking = { values, signal: new AbortController().signal }
  const { page, totals } = searchOf(report, asking, { size: 500, order, ...(sized && { sizes: async () => sizes }) })
  return { rows: (await page(0, 500)).rows, totals: (await totals!())! }
}

const always = { 日期: { list: ['2000-01-01', getAgoDay()] } }
const sum = (rows: readonly Row[], field: string) => exactSum(rows.map((row) => row[field]))

describe.each([
  ['productionReceipt/production_receipt', 'productionReceipt/production_receipt_detail'],
  ['productionReceipt/production_receipt2', 'productionReceipt/production_receipt_detail2'],
  ['profitLossBill/profit_loss_bill?kind=7', 'profitLossBill/loss_bill_detail'],
  ['profitLossBill/profit_loss_bill?kind=1125', 'profitLossBill/profit_bill_detail'],
  ['profitLossBill/profit_loss_bill?kind=3907', 'profitLossBill/loss_bill_detail2'],
  ['profitLossBill/profit_loss_bill?kind=3900', 'profitLossBill/profit_bill_detail2'],
  ['endSection/end_section?kind=890002', 'endSection/end_section_receipt_detail'],
  ['endSection/end_section?kind=890003', 'endSection/end_section_repair_detail'],
  ['endSection/end_section?kind=2890002', 'endSection/end_section_receipt_detail2'],
  ['endSection/end_section?kind=2890003', 'endSection/end_section_repair_detail2'],
  ['receiptGoods/receipt_goods?kind=1129', 'receiptGoods/receipt_goods_detail?kind=1129'],
  ['receiptGoods/receipt_goods?kind=1130', 'receiptGoods/receipt_goods_detail?kind=1130'],
  ['purchaseReturn2/purchase_return2', 'purchaseReturn2/purchase_return2_detail'],
])('%s', (listRoute, reportRoute) => {
  test('has the bills and totals of its line report, whose columns are filled and add up', async () => {
    const [list, report] = [await declarationAt<CardReport>(listRoute), await declarationAt<TableReport>(reportRoute)]
    const states = new Set((await search(list)).rows.map(({ FApproveState }) => FApproveState))
    // Without a state set, the opening filters have to let bills of three states through.
    if (!list.title.includes('期初')) expect(states.size).toBe(3)

    const audited = { ...always, 状态: { list: [1] } }
    const [bills, lines] = [await search(list, audited), await search(report, audited)]
    // A bill has several lines, hence the sets. The number's column differs between reports and
    // lists.
    const codes = (rows: readonly Row[]) => new Set(rows.map((row) => row.FCodeEx ?? row.FBillCode ?? row.FCode))
    expect(codes(lines.rows)).toEqual(codes(bills.rows))
    const { FSizeTotalNum, FYJNum, FRePairNum, FNum, FSizeTotalMoney, FMoney } = lines.totals
    expect(FSizeTotalNum ?? FYJNum ?? FRePairNum ?? FNum).toBe(bills.totals.FTotalNum)
    // A report without a money total counts as 0, so its list has to total 0 as well.
    expect(FSizeTotalMoney ?? FMoney ?? 0).toBe(bills.totals.FTotalMoney)

    for (const { field, total, as } of declaredIn(report)) {
      // Null counts as empty, but 0 and '' count as filled. One filled row is enough for a column.
      const filled = lines.rows.map((row) => row[field] ?? undefined).find((value) => value !== undefined)
      expect(filled, field).toEqual(as === 'state' ? '审' : expect.anything())
      // `true` means that the total has the field's own name; a text names another column, as
      // FSizeTotalNum does for FTotalNumEx.
      if (total) expect(lines.totals[total === true ? field : String(total)], field).toBe(sum(lines.rows, field))
    }
  })

  test('and its line report are found by their warehouse, and take every filter and order', async () => {
    for (const report of [await declarationAt(listRoute), await declarationAt(reportRoute)]) {
      const { rows } = await search(report, always)
      const store = report.filters.find(({ label }) => label.endsWith('仓库'))!.label
      const name = String(rows[0]!.FStoreNameEx ?? rows[0]!.FStorageName ?? rows[0]!.FStoreName)
      expect((await search(report, { ...always, [store]: { list: [name] } })).rows).toContainEqual(rows[0])

      const typed = report.filters.filter(({ kind }) => kind === 'pick' || kind === 'text')
      // The quote would end an SQL text early if it weren't escaped. Together with an order by all
      // sort fields, the query has to run and find nothing.
      const nothing = Object.fromEntries(typed.map(({ label }) => [label, { list: ["没'有"] }]))
      const orders = typeof report.sort === 'object' ? Object.values(report.sort.fields).join() : undefined
      expect((await search(report, nothing, orders)).rows).toEqual([])
    }
  })
})

test('a goods receipt is found by a style that it holds', async () => {
  const list = await declarationAt('receiptGoods/receipt_goods')
  const style = { 款号: { list: ['A2608'] } }
  const lines = await search(await declarationAt('receiptGoods/receipt_goods_detail'), style)
  const found = (await search(list, style)).rows.map(({ FCode }) => FCode)
  expect(new Set(found)).toEqual(new Set(lines.rows.map(({ FCodeEx }) => FCodeEx)))
  // Were the style in every bill, the comparison above would hold even if the filter did nothing.
  expect(found.length).toBeLessThan((await search(list)).rows.length)
})

test('the net report is receipts less returns, by factory, style, colour and size', async () => {
  // Receipts count up, returns and the net report down, so each cell ends at 0: 10 received, 3
  // returned and 7 net give 10 - 3 - 7.
  const cells = new Map<string, number>()
  async function count(route: string, sign: number): Promise<void> {
    const { rows } = await search(await declarationAt(`receiptGoods/${route}`))
    for (const row of rows) {
      for (const size of [...sizes.$rep_SizeList$.split(','), 'FSizeTotalNum']) {
        const cell = [row.FPlantNameEx ?? row.FPlantName, row.FMaterialCode, row.FColorName, size].join()
        cells.set(cell, (cells.get(cell) ?? 0) + sign * Number(row[size] ?? row.FTotalNumEx))
      }
    }
  }
  await count('receipt_goods_detail?kind=1129', 1)
  await count('receipt_goods_detail?kind=1130', -1)
  await count('net_receipt_goods_detail', -1)
  // Without any rows the set would be empty and the test would fail, too.
  expect(new Set(cells.values())).toEqual(new Set([0]))
})
