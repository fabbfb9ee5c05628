import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClient } from './client'

let company: Awaited<ReturnType<typeof openClient>>
beforeAll(async () => {
  company = await openClient()
})
afterAll(() => company.close())

test.each([
  ['PurchasingStorage3', 'and FKind=6001'],
  ['PurchasingStorage3', 'and FKind=6002'],
  ['CustomerOrder3', 'and FApproveState IN (1)'],
  ['PurchasingOrder3', "and FSupplierName LIKE '%兴隆%'"],
])('the lines of %s %s add up to its bills', async (stem, $rep_condi$) => {
  const [bills] = await company.rows(`${stem}_ListSum.sql`, { $rep_condi$ })
  const [lines] = await company.rows(`${stem}DetailSum.sql`, { $rep_condi$ })
  expect(bills!.FTotalNum).toBeGreaterThan(0)
  expect(lines!.FTotalNum).toBe(bills!.FTotalNum)
  expect(lines!.FTotalNum02).toBe(bills!.FTotalNum02 ?? bills!.FTotalPieceNum)
  expect(lines!.FTotalMoney).toBeCloseTo(Number(bills!.FTotalMoney) - Number(bills!.FOtherMoney ?? 0))
})

test.each([100, 105])('among the materials of kind %i is cloth of two units', async ($rep_Kind$) => {
  const materials = await company.rows('RawMaterialInfoDetailRep.Sql', { $rep_Kind$ })
  const prices = await Promise.all(
    materials.map(({ FKey }) => company.rows('GetSale3Price.sql', { $rep_MaterialKey$: `'${FKey}'` })),
  )
  expect(prices.flat()).toContainEqual(expect.objectContaining({ FUseUnit: '码', FMUnit: '米', FExRatio: 0.9144 }))
})
