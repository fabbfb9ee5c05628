/*
 * Checks the practice data for cloth, which is counted in pieces as well as measured. Bills and
 * their lines come from separate SQL files, so their sums are compared under the same condition.
 * Both tests only read, and so share one company.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClient } from './client'

let company: Awaited<ReturnType<typeof openClient>>
beforeAll(async () => {
  company = await openClient()
})
afterAll(() => company.close())

test.each([
  ['PurchasingStorage3', 'and FKind=6001', 'FTotalNum02 FNum02', 'FTotalNum FTotalMoney'],
  ['PurchasingStorage3', 'and FKind=6002', 'FTotalNum02 FNum02', 'FTotalNum FTotalMoney'],
  ['CustomerOrder3', 'and FApproveState IN (1)', 'FTotalPieceNum FPieceNum', 'FNum FMoney'],
  ['PurchasingOrder3', "and FSupplierName LIKE '%兴隆%'", 'FTotalPieceNum FTotalNum02', 'FTotalNum FTotalMoney'],
])('the lines of %s %s add up to its bills', async (stem, $rep_condi$, pieces, totals) => {
  const sum = async (report: string, column: string) =>
    (await company.report(`${stem}${report}`, { $rep_condi$ })).reduce((all, row) => all + Number(row[column] ?? 0), 0)
  // The first name is the column in the list of bills, the second the one in the list of lines.
  const [inBills = '', inLines = ''] = pieces.split(' ')
  const [quantity = '', money = ''] = totals.split(' ')
  const [bills] = await company.report(`${stem}_ListSum`, { $rep_condi$ })
  const [lines] = await company.report(`${stem}DetailSum`, { $rep_condi$ })
  // Without any bills the sums below could agree at zero and prove nothing.
  expect(bills!.FTotalNum).toBeGreaterThan(0)
  expect(lines![quantity]).toBe(bills!.FTotalNum)
  // A bill's total includes its other money, which no line carries, so that is taken off first.
  expect(lines![money]).toBeCloseTo(Number(bills!.FTotalMoney) - (await sum('_ListRep', 'FOtherMoney')))
  expect(await sum('DetailRep', inLines)).toBeCloseTo(await sum('_ListRep', inBills))
})

test.each([100, 105])('among the materials of kind %i is cloth of two units', async ($rep_Kind$) => {
  const materials = await company.rows('RawMaterialInfoDetailRep.Sql', { $rep_Kind$ })
  const prices = await Promise.all(
    materials.map(({ FKey }) => company.rows('GetSale3Price.sql', { $rep_MaterialKey$: `'${FKey}'` })),
  )
  // A yard is 0.9144 metres: 10 码 are 9.144 米.
  expect(prices.flat()).toContainEqual(expect.objectContaining({ FUseUnit: '码', FMUnit: '米', FExRatio: 0.9144 }))
})
