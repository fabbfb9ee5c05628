/*
 * Checks the totals of detail reports against the lists of the bills behind them, all read through
 * one shared client. Each table row gives a report's stem, to which Rep or Sum is added, a list,
 * and the kind passed to that list. The first group also adds up the report's own lines over every
 * size; the second compares the quantity alone.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClient } from './client'

let company: Awaited<ReturnType<typeof openClient>>
beforeAll(async () => {
  company = await openClient()
})
afterAll(() => company.close())

const all = { $rep_condi$: 'and 1=1', $rep_orderby$: 'FCode' }

test.each([
  ['CustomerOrderBillDetail', 'CustomerOrder_ListRep', '1000'],
  ['CustomerSaleBillDetail', 'CustomerSale_ListRep', '1003'],
  ['CustomerSaleReturnBillDetail', 'CustomerSale_ListRep', '1004'],
])('the totals of %s are those of the bills and of its own lines', async (report, list, kind) => {
  const [sizes] = await company.rows('GetInUseSizeListInfo.Sql', { $rep_Condi$: " 1=1'" })
  const given = { $rep_Condi$: 'and 1=1', $rep_TotalSizeList$: sizes!.FTotalSizeList! }
  const lines = await company.report(`${report}Rep`, given)
  const [totals] = await company.report(`${report}Sum`, given)
  const bills = await company.report(list, { ...all, $rep_kind$: kind })

  const sum = (rows: typeof lines, field: string) => rows.reduce((total, row) => total + Number(row[field]), 0)
  // The names in FSizeList are also the size columns of a line. One that the lines lacked would
  // turn the sum into NaN and fail the test.
  const columns = String(sizes!.FSizeList).split(',')
  expect(totals!.FSizeTotalNum).toBe(sum(bills, 'FTotalNum'))
  expect(columns.reduce((total, column) => total + sum(lines, column), 0)).toBe(totals!.FSizeTotalNum)
  // Money adds up with floating-point error, so it is compared to two decimals.
  expect(sum(lines, 'FSizeTotalMoney')).toBeCloseTo(Number(totals!.FSizeTotalMoney))
})

test.each([
  ['CustomerOrderBill2Detail', 'CustomerOrder_ListRep', '1003'],
  ['CustomerSaleBill2Detail', 'CustomerSale_ListRep', '3923'],
  ['CustomerSaleReturn2Detail', 'CustomerSale_ListRep', '3924'],
])('the totals of %s are those of the bills', async (report, list, kind) => {
  const [totals] = await company.report(`${report}Sum`, all)
  const bills = await company.report(list, { ...all, $rep_kind$: kind })
  expect(totals!.FTotalNum).toBe(bills.reduce((total, bill) => total + Number(bill.FTotalNum), 0))
})
