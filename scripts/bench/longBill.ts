/*
 * Writes large test documents straight into the practice server through its update endpoint,
 * without using the app's screens. storeLongBill collects rows per table in memory and sends them
 * in one request; storeLongOpening builds its few tables directly. Both shape their rows with
 * changes and send them with store, which needs a page that is already on the server's address.
 */
import type { Page } from 'playwright-core'
import installation from '../../practice-server/installation.json'

type Values = Record<string, string | number>

const colours = 6
const sizes = 8

/** Stores a shipment of many styles with a quantity in every cell, beside what the practice company has. */
export async function storeLongBill(page: Page, bill: { code: string; styles: number }): Promise<void> {
  const tables: Record<string, Values[]> = {}
  let last = 0
  // Queues a row and returns its new key, so that later rows can refer to it. One counter serves
  // all tables: for the code LONG30 the keys run {LONG30-1}, {LONG30-2} and so on, whatever the
  // table.
  const add = (table: string, values: Values): string => {
    const FKey = `{${bill.code}-${++last}}`
    ;(tables[table] ??= []).push({ FKey, ...values })
    return FKey
  }
  const items = (FKind: number, count: number, name: string) =>
    Array.from({ length: count }, (_, at) =>
      add('bas_Items', { FKind, FCode: String(900 + at), FName: `${name}${at + 1}`, FIsDeleted: 0, FClosed: 0 }),
    )
  const FFormKey = `{${bill.code}}`
  const FNum = 12
  const FPrice = 85
  // Gives quantity, price and money for a number of cells. One style has 6 × 8 = 48 cells, so 576
  // pieces and 48,960 in money; 30 styles give 17,280 and 1,468,800. Header, style and cell rows
  // all use it, which keeps their sums in agreement.
  const total = (cells: number) => ({ FNum: cells * FNum, FPrice, FMoney: cells * FNum * FPrice })
  const { FNum: FTotalNum, FMoney: FTotalMoney } = total(bill.styles * colours * sizes)
  const parties = { FOrganKey: 'customer', FOrgan1Key: 'store', FOrgan2Key: 'customer' }
  const FFormDate = new Date().toISOString().slice(0, 10)
  const header = { FFormKey, FCode: bill.code, FKind: 1003, FFormDate, ...parties, FTotalNum, FTotalMoney }
  add('com_BillInfo', { FFormKey, FApproveState: 0 })

  const colourKeys = items(51, colours, '颜色')
  const sizeKeys = items(50, sizes, '码')

  for (let at = 0; at < bill.styles; at++) {
    const FMaterialKey = add('bas_Material', {
      FKind: 101,
      FCode: `${bill.code}-${at + 1}`,
      FName: '长款连衣裙',
      FUnit: '件',
      FClosed: 0,
      FIsDeleted: 0,
    })
    // Links a colour or size to the style. Each style gets 6 + 8 = 14 such rows.
    const offer = (FItemKey: string, FKind: number) =>
      add('Bas_RList', { FMasterKey: FMaterialKey, FItemKey, FKind, FisNoUsing: 0, FIsDeleted: 0, FClosed: 0 })
    for (const key of colourKeys) offer(key, 102)
    for (const key of sizeKeys) offer(key, 103)
    const FMasterKey = add('sto_StockList_KH', { FFormKey, FMaterialKey, ...total(colours * sizes) })
    for (const FColorKey of colourKeys) {
      // Every cell is written twice, as a priced line and as a bare quantity, both pointing to the
      // style's row through FMasterKey. That makes 96 rows for a style.
      for (const FSizeKey of sizeKeys) {
        const cell = { FFormKey, FMasterKey, FMaterialKey, FColorKey, FSizeKey }
        add('sto_StockList', { ...cell, ...total(1), FOriginalPrice: FPrice, FDiscount: 10 })
        add('com_SMInputList', { ...cell, FNum })
      }
    }
  }

  // The header is passed separately because its key column is FFormKey, while the rows made by add
  // are keyed by FKey.
  await store(page, [
    changes('sto_Stock', 'FFormKey', [header]),
    ...Object.entries(tables).map(([table, rows]) => changes(table, 'FKey', rows)),
  ])
}

/** Stores a current-account opening of many lines under the number LONG. */
export async function storeLongOpening(page: Page, count: number): Promise<void> {
  const [FFormKey, FOrganKey] = ['{LONG}', '{LONG-partner}']
  const FFormDate = new Date().toISOString().slice(0, 10)
  const line = { FFormKey, FOrganKey, FARMoney: 1250.5, FAPMoney: 80.25, FTRMan: '陈志强', FRemark: '上年结转' }
  const lines = Array.from({ length: count }, (_, at) => ({ FKey: `{LONG-${at}}`, ...line }))
  await store(page, [
    changes('bas_Organ', 'FKey', [{ FKey: FOrganKey, FName: '杭州长单服饰' }]),
    changes('fin_Init', 'FFormKey', [{ FFormKey, FCode: 'LONG', FKind: 5011, FFormDate }]),
    changes('com_BillInfo', 'FKey', [{ FKey: '{LONG-state}', FFormKey, FApproveState: 0 }]),
    changes('fin_InitList', 'FKey', lines),
  ])
}

/**
 * The gateway path is resolved against the page's current address. A refusal comes as a nonzero
 * __result in the reply's body, and is thrown so that no bench goes on without its data.
 */
async function store(page: Page, list: object[]): Promise<void> {
  const { FSaleHost, FSalePort, FSaleDBInstName } = installation.accountSets[0]!
  const address = new URL(`/gateway/${FSaleHost}:${FSalePort}/api/db_update`, page.url()).href
  const reply = await page.request.post(address, { data: { datasource: FSaleDBInstName, list } })
  const { __result, __msg } = (await reply.json()) as { __result: number; __msg: string }
  if (__result) throw new Error(__msg)
}

/**
 * Wraps rows in the form the endpoint takes: { FNum: 12 } becomes { __type: 'insert', FNum: {
 * newValue: 12 } }.
 */
const changes = (__updateTable: string, __keyFields: string, rows: Values[]) => ({
  __updateTable,
  __keyFields,
  list: rows.map((row) => ({
    __type: 'insert',
    ...Object.fromEntries(Object.entries(row).map(([column, newValue]) => [column, { newValue }])),
  })),
})
