import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClient } from './client'
import type { Parameters } from './dialect'

type Row = Record<string, unknown>

let company: Awaited<ReturnType<typeof openClient>>
let sizes: string[]
let always: Parameters

const range = (first: string, last: string) => ({
  $rep_StartDate$: `'${first} 00:00:00'`,
  $rep_EndDate$: `'${last} 23:59:59'`,
  $rep_StartDt$: `'${first} 00:00:01'`,
  $rep_EndDt$: `'${last} 23:59:59'`,
})

beforeAll(async () => {
  company = await openClient({ today: new Date(2026, 4, 20, 19) })
  const [lists] = await company.rows('GetInUseSizeListInfo.Sql', { $rep_Condi$: " 1=1'" })
  sizes = String(lists!.FSizeList).split(',')
  always = {
    ...range('2000-01-01', '2026-05-20'),
    $rep_TotalSizeList$: lists!.FTotalSizeList!,
    $rep_SumSizeList$: lists!.FSumSizeList!,
  }
})
afterAll(() => company.close())

const rows = (stem: string, more?: Parameters): Promise<Row[]> => company.report(`${stem}Rep`, { ...always, ...more })
const totals = async (stem: string) => (await company.report(`${stem}Sum`, always))[0]!
const sum = (list: Row[], field: string) =>
  Number(list.reduce((all, row) => all + Number(row[field]), 0).toFixed(4)) + 0

/** A figure for each style, where it isn't 0. */
function byStyle(list: Row[], field: string): Record<string, number> {
  const codes = [...new Set(list.map((row) => String(row.FMaterialCode)))].filter((code) => !code.includes('小计'))
  const of = (code: string) => list.filter((row) => row.FMaterialCode === code)
  return Object.fromEntries(codes.map((code) => [code, sum(of(code), field)] as const).filter(([, figure]) => figure))
}

async function pivot(): Promise<Row[]> {
  always.$Rep_TempTable$ = `##${crypto.randomUUID().replaceAll('-', '')}`
  await company.report('Material2StoreSizePivotExecTmp', always)
  return rows('Material2StoreSizePivot')
}

/** Each style's stock, once all reports have said the same of it. */
async function stock(): Promise<Record<string, number>> {
  const closing = byStyle(await rows('JxcTotal'), 'FQMNum')
  const others = { MultStore: 'FNum', MultStoreDetail: 'FNum', VirtualInventory: 'FKCS', ProductAndSellGlobal: 'CPKC' }
  for (const [stem, field] of Object.entries(others)) expect(byStyle(await rows(stem), field), stem).toEqual(closing)
  expect(byStyle(await pivot(), 'FSizeNumTotal')).toEqual(closing)
  return closing
}

test.each([
  ['a shipment', 'CustomerSale_ListRep', -1],
  ['a transfer', 'StoreAllotBill_ListRep', 0],
])('all reports give one stock, which %s changes only while it is audited', async (_, list, sign) => {
  const total = (figures: Record<string, number>) => Object.values(figures).reduce((all, figure) => all + figure)
  const [bill] = await company.report(list, { $rep_condi$: 'FApproveState = 0' })
  const key = { $rep_key$: `'${bill!.FFormKey}'` }
  const before = await stock()
  await company.rows('CustomerSale_Aprove.Sql', key)
  expect(total(await stock())).toBe(total(before) + sign * Number(bill!.FTotalNum))
  await company.rows('CustomerSale_AntiAprove.Sql', key)
  expect(byStyle(await rows('JxcTotal'), 'FQMNum')).toEqual(before)
})

test('a cell holds what a new shipment shows, also where rows moved it, and only one style is below zero', async () => {
  const cells = await rows('MultStoreDetail')
  const [store] = await company.rows('Store.sql', { $rep_condi$: "FName = '成品总仓'" })
  const [style] = await company.rows('Material2.sql', { $rep_condi$: "FCode = 'A2602'" })
  const shown = await company.rows('GetFMaterialStorageDetialNum.Sql', {
    $rep_MaterialKey$: `'${style!.FKey}'`,
    $rep_StorageKey$: `'${store!.FKey}'`,
  })
  const named = [...(await company.rows('Color.sql')), ...(await company.rows('Size.sql'))]
  const names = new Map(named.map(({ FKey, FName }) => [FKey, FName]))
  const told = (list: Row[]) =>
    list
      .map(({ FColorKey, FSizeKey, FColorName, FSizeName, FNum }) =>
        [FColorName ?? names.get(FColorKey as string), FSizeName ?? names.get(FSizeKey as string), FNum].join(' '),
      )
      .sort()
  expect(told(cells.filter((row) => row.FMaterialCode === 'A2602' && row.FStoreName === '成品总仓'))).toEqual(
    told(shown),
  )
  expect(new Set(cells.filter((row) => Number(row.FNum) < 0).map((row) => row.FMaterialCode))).toEqual(
    new Set(['D2502']),
  )
})

const materialSigns = {
  FQcNum: 1,
  FCgrkNum: 1,
  FCgthNum: -1,
  FDbrkNum: 1,
  FDbckNum: -1,
  FByNum: 1,
  FBsNum: -1,
  FXsckNum: -1,
  FXsthNum: 1,
}
const inPieces = Object.fromEntries(Object.entries(materialSigns).map(([field, sign]) => [`${field}2`, sign]))

test.each([
  ['JxcTotal', { FQCNum: 1, FJRKNum: 1, FJXSNum: -1, FSYNum: 1 }, 'FQMNum', 'MultStore', 'FNum'],
  ['Material3_Jxc', materialSigns, 'FQmNum', 'RawMaterialMultStore', 'FNum'],
  ['Material3_Jxc', inPieces, 'FQmNum2', 'RawMaterialMultStore', 'FNum02'],
])('%s leads from range to range, and to the stock (%#)', async (stem, signs, closing, held, field) => {
  const early = await rows(stem, range('2026-01-01', '2026-04-10'))
  const late = await rows(stem, range('2026-04-11', '2026-05-20'))
  for (const row of [...early, ...late]) {
    const moved = Object.entries(signs).reduce((all, [part, sign]) => all + sign * Number(row[part]), 0)
    expect(moved).toBeCloseTo(Number(row[closing]))
  }
  expect(byStyle(late, Object.keys(signs)[0]!)).toEqual(byStyle(early, closing))
  expect(byStyle(late, closing)).toEqual(byStyle(await rows(held), field))
})

test.each(['Material2StoreSizePivot', 'CuttingConditionPivot'])('%s adds up across and down', async (stem) => {
  const all = stem === 'CuttingConditionPivot' ? await rows(stem) : await pivot()
  const last = await totals(stem)
  const lines = all.filter((row) => !String(row.FMaterialCode).includes('小计'))
  for (const row of [...all, last]) expect(sizes.reduce((n, size) => n + Number(row[size]), 0)).toBe(row.FSizeNumTotal)
  for (const size of sizes) {
    expect(last[size]).toBe(sum(lines, size))
    for (const row of all.filter((each) => !lines.includes(each))) {
      expect(row[size]).toBe(
        sum(
          lines.filter((line) => `${line.FMaterialCode}小计` === row.FMaterialCode),
          size,
        ),
      )
    }
  }
})

test('the virtual inventory is one, in every state, and rests on a chain that adds up', async () => {
  const [styles, colours, chain] = [
    await rows('VirtualInventory'),
    await rows('VirtualInventoryColor'),
    await rows('ProductAndSellGlobal'),
  ]
  const virtual = byStyle(styles, 'FXNKCS')
  expect(byStyle(colours, 'FXNKCS')).toEqual(virtual)
  expect(byStyle(await rows('VirtualInventoryDetail'), 'FTotalNum')).toEqual(virtual)
  expect(byStyle(chain, 'XYKC')).toEqual(virtual)
  expect((await totals('VirtualInventoryDetail')).FSizeTotalNum).toBe(sum(styles, 'FXNKCS'))
  for (const field of ['FXnkcStateName', 'FKykcStateName'])
    expect(new Set(styles.map((row) => row[field])).size).toBe(3)

  const link = await rows('MaterialBusinesLink')
  const cut = byStyle(styles, 'FCJS')
  expect([byStyle(colours, 'FCJS'), byStyle(await rows('CuttingConditionPivot'), 'FSizeNumTotal')]).toEqual([cut, cut])
  expect([byStyle(link, 'FCutNum'), byStyle(link, 'FNoFhNum')]).toEqual([cut, byStyle(styles, 'FDQHS')])
  expect(byStyle(await rows('CutStorageDiff'), 'FCYName')).toEqual(byStyle(styles, 'FSCYS'))
  expect(byStyle(chain, 'LJJX')).toEqual(byStyle(styles, 'FXSS'))
  for (const stage of ['CJKC', 'FZKC', 'WDKC', 'WXKC']) {
    expect([sum(chain, stage) > 0, chain.filter((row) => Number(row[stage]) < 0)], stage).toEqual([true, []])
  }
})

test('the older route of the stock heeds its supplier', async () => {
  const ask = async (supplier: string) => {
    const form = new URLSearchParams({
      pageNum: '1',
      pageSize: '500',
      dataSource: 'jincheng2262',
      FDJGYSName: supplier,
    })
    const { data } = JSON.parse(String(await company.send('POST', '/HYSKP/common/storeStock', String(form))))
    return new Set((data as Row[]).map((row) => row.FDJGYSName))
  }
  expect(await ask('1_平湖佳美制衣')).toEqual(new Set(['平湖佳美制衣']))
  expect((await ask('')).size).toBeGreaterThan(1)
})
