/*
 * Runs the stock bills through their life against a practice company: entry, save, reopening,
 * change, audit, copy and removal. A table of cases gives for each kind its screen, the direction
 * in which it moves stock, the columns it writes and the texts that stop a save; two tests run
 * over that table, and the others cover what is special to single kinds. Helpers fill a bill
 * through the real editor with a mocked picker, and the checks read either the change sets that
 * were sent or a bill loaded afresh.
 */
import { describe, expect, test, vi } from 'vitest'
import type { ChangeSet } from '@/api/comm'
import { alert, ask } from '@/components/dialogs'
import addEndSection from '@/pages-bill/endSection/add_end_section'
import addEndSection2 from '@/pages-bill/endSection/add_end_section2'
import addProduction from '@/pages-bill/productionReceipt/add_production_receipt'
import addProduction2 from '@/pages-bill/productionReceipt/add_production_receipt2'
import addProfitLoss from '@/pages-bill/profitLossBill/add_profit_loss_bill'
import addProfitLoss2 from '@/pages-bill/profitLossBill/add_profit_loss_bill2'
import addPurchaseReturn from '@/pages-bill/purchaseReturn2/add_purchase_return2'
import addReceipt from '@/pages-bill/receiptGoods/add_receipt_goods'
import { pick } from '@/picker/answer'
import { useCommon } from '@/store/common'
import { useSystemSetting } from '@/store/systemSetting'
import { quoted } from '@/utils/sql'
import { fourDecimals, tellingMore } from '../../../practice-server/habits'
import { answerDialogs, companyForEach, type Company } from '../../../tests/company'
import { editorOf } from '../../../tests/goodsEditor'
import { audit, cloudPrint, remove } from '../actions'
import { createBill } from '../bill'
import type { EntryScreen } from '../entryScreen'
import { namedOf } from '../header/values'
import { copyAsNew, modify } from '../life'
import { loadBill } from '../loading'
import { printSource } from '../printSource'
import { readHeader } from '../recheck'
import { save } from '../saving'
import type { Bill } from '../types'
import { priceFields } from './lineSpec'
import { stockOf } from './stored'

// Vitest lifts these mocks above the imports, so the bill modules get them from the start.
vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/picker/answer', () => ({ pick: vi.fn() }))
// With spy the real dialogs stay in place and their calls are recorded, which told() and the check
// on ask rely on.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(true)

/**
 * Assigned in a callback, so the helpers below may touch it only when they are called, not while
 * the module loads.
 */
let company: Company
companyForEach((opened) => (company = opened))

const one = async (file: string, condition: string) => (await company.rows(file, { $rep_condi$: condition }))[0]!
/**
 * Keyed by the ids that parties have in a bill. The names must exist in the practice data, because
 * a lookup without a match yields undefined.
 */
const partners: Record<string, [file: string, name: string]> = {
  store: ['Store.sql', '成品总仓'],
  centre: ['ProduceCenter.sql', '一号车间'],
  workshop: ['ProduceCenter.sql', '尾段车间'],
  supplier: ['Supplier.sql', '平湖佳美制衣'],
  partner: ['OutFactory.sql', '萧山红旗加工点'],
}
const partner = async (id: string) => namedOf(await one(partners[id]![0], `FName = ${quoted(partners[id]![1])}`))
const style = (code = 'A2603') => one('Material2.sql', `FCode = ${quoted(code)}`)

/**
 * A screen can declare several kinds; `at` picks one of them, and by default the first.
 */
const blank = (screen: EntryScreen, at = 0) => createBill(screen.kinds[at]!, screen.declare(screen.kinds[at]!))
/**
 * Dropped lines can stay in the editor's list with a mark, so tests count without them.
 */
const linesOf = (bill: Bill) => editorOf(bill).lines.value.filter(({ deleted }) => !deleted)
const told = () => vi.mocked(alert).mock.calls.map(([text]) => text)
/**
 * The change sets of the latest save, in the order in which they were sent.
 */
const lastSave = () => company.saves().at(-1)!.body.list as ChangeSet[]

/** A style as the picker hands it over, with a quantity in its row or its second cell. */
async function addLine(bill: Bill, quantity: string, picked = style()) {
  const editor = editorOf(bill)
  // Answers just the next call of the picker, so a line must be added completely before the next
  // one is begun.
  vi.mocked(pick).mockResolvedValueOnce({ data: [await picked], option: { fuzzy: false } })
  await editor.add(linesOf(bill).at(-1))
  // Asking for prices empties the price fields until the answer comes. Going on earlier would let
  // a test see or save a line without its price.
  await editor.pricesAreThere()
  const line = linesOf(bill).at(-1)!
  // A line without cells belongs to a bill of rows and takes its quantity directly.
  editor.cursor.type(line, line.cells.length ? 1 : 'quantity', quantity)
  return line
}

async function begin(screen: EntryScreen, at = 0): Promise<Bill> {
  const bill = blank(screen, at)
  // Parties that the table above doesn't know stay as the new bill has them.
  for (const id of Object.keys(bill.data.parties)) if (id in partners) bill.data.parties[id] = await partner(id)
  return bill
}

async function reopen(bill: Bill): Promise<Bill> {
  // Loads into a new bill, so nothing typed into the old one can hide a value that wasn't stored.
  // The bill passed in stays as it is.
  const again = createBill(bill.kind, bill.declared)
  await loadBill(again, bill.data.formKey)
  return again
}

/**
 * From here on come the building blocks of the expected writes: a table, a colon and its columns
 * in the order sent. They are compared as plain text, so order and capitals count, and sto_stock
 * and sto_Stock are different.
 */
const author = 'FUpbuilderKey FUpbuilder FUpbuildIP FUpbuildTime'
const priced = (parties: string) => `FFormKey FCode FFormDate ${parties} FRemark FKind FTotalNum FTotalMoney ${author}`
/**
 * Unlike the priced head it has no total money, and the column of the warehouse comes last.
 */
const counted = (store: string) =>
  `mak_Stock: FFormKey FCode FFormDate FOrganKey FRemark FKind FTotalNum FTypeIndex ${author} ${store}`
/**
 * This head has no FUpbuildIP, so it can't use the shared author columns.
 */
const outsourced = (store: string) =>
  'sto_Stock: FFormKey FCode FFormDate FOrganKey FRemark FKind FTotalNum FTotalMoney FTRman FUpbuilderKey FUpbuilder' +
  ` FUpbuildTime ${store}`
const cell = 'FFormKey FMaterialKey FMasterKey FColorKey FSizeKey FNum'
/**
 * Head, cells and style lines. The cells repeat the parties of the head; the style lines don't.
 */
const grid = (parties: string) => [
  `sto_stock: ${priced(parties)}`,
  `sto_stockList: ${cell} FMUnit FPrice FMoney FRemark FKey ${parties}`,
  'sto_StockList_KH: FFormKey FMaterialKey FMUnit FNum FPrice FMoney FRemark FKey',
]
/**
 * The columns of the cells differ between receipt and return, so they are passed in apart from the
 * warehouse of the head.
 */
const processed = (store: string, onCells: string) => [
  outsourced(store),
  `sto_StockList: ${cell} FMUnit FOriginalprice FDiscount FMoney FRemark FKey ${onCells} FOrganKey`,
  'sto_StockList_KH: FFormKey FMaterialKey FMUnit FNum FOriginalprice FMoney FRemark FKey',
]
const row = 'sto_StockList: FFormKey FKey FMaterialKey'
const gainRows = [
  `sto_Stock: ${priced('FOrgan2Key')}`,
  `${row} FOrgan2Key FCalcuItem02 FSpec FMUnit FNum FPrice FMoney FRemark FSupplierKey`,
]
const finished = 'FFormKey FKey FMaterialKey FCommonText02 FMUnit FNum FRemark'
const repaired = `${finished} FPcTechnic FTempText01 FOrgan1Key`

interface Case {
  screen: EntryScreen
  /**
   * Place of the kind among those of its screen; the first if left out.
   */
  at?: number
  /** What an audit does to the warehouse with each piece. */
  sign: number
  /** Its own tables in the order of a first save. */
  writes: string[]
  /** What stops a save, in order, until the lines are looked at. */
  asks: string[]
}

/**
 * Texts are matched word for word with what the dialogs showed.
 */
const [noStore, noWorkshop, noSupplier] = ['请选择仓库', '请选择尾段车间', '请选择供应商']
const noReceipt = ['请选择加工厂', noStore, '业务数据至少输入一条']

/**
 * The keys become the titles of the test groups.
 */
const cases: Record<string, Case> = {
  生产入库单: {
    screen: addProduction,
    sign: 1,
    writes: grid('FOrganKey FOrgan2Key'),
    asks: ['请选择生产中心', '请选择入库仓库'],
  },
  入库2: {
    screen: addProduction2,
    sign: 1,
    writes: [
      `sto_stock: ${priced('FOrganKey FOrgan2Key')}`,
      `${row} FCalcuItem02 FMUnit FNum FPrice FMoney FAccountFlag FRemark`,
    ],
    asks: [noSupplier, noStore],
  },
  损益单: { screen: addProfitLoss, sign: 1, writes: grid('FOrgan2Key'), asks: [noStore] },
  货品期初: { screen: addProfitLoss, at: 1, sign: 1, writes: grid('FOrgan2Key'), asks: [noStore] },
  损益单2: { screen: addProfitLoss2, sign: 1, writes: gainRows, asks: [noStore] },
  货品期初2: { screen: addProfitLoss2, at: 1, sign: 1, writes: gainRows, asks: [noStore] },
  尾段入库: {
    screen: addEndSection,
    sign: 1,
    writes: [
      counted('FOrgan2Key'),
      `mak_StockList_KHNew: ${cell} FRemark FKey FOrganKey FOrgan2Key`,
      `mak_StockList: ${finished} FWJNum`,
    ],
    asks: [noStore, noWorkshop],
  },
  尾段返修: {
    screen: addEndSection,
    at: 1,
    sign: -1,
    writes: [
      counted('FOrgan1Key'),
      `mak_StockList: ${cell} FRemark FKey FOrganKey FOrgan1Key`,
      `mak_StockList_Kh: ${repaired}`,
    ],
    asks: [noStore, noWorkshop],
  },
  尾段入库2: {
    screen: addEndSection2,
    sign: 1,
    writes: [counted('FOrgan2Key'), `mak_StockList: ${finished} FWJNum FOrganKey FOrgan2Key`],
    asks: [noStore, noWorkshop],
  },
  尾段返修2: {
    screen: addEndSection2,
    at: 1,
    sign: -1,
    writes: [counted('FOrgan1Key'), `mak_StockList: ${repaired} FOrganKey`],
    asks: [noStore, noWorkshop],
  },
  收货单: { screen: addReceipt, sign: 1, writes: processed('FOrgan2Key', 'FOrgan2Key'), asks: noReceipt },
  退货单: {
    screen: addReceipt,
    at: 1,
    sign: -1,
    writes: processed('FOrgan1Key', 'FOrgan1Key FOrgan2Key'),
    asks: noReceipt,
  },
  退库2: {
    screen: addPurchaseReturn,
    sign: -1,
    writes: [
      `sto_stock: ${priced('FOrganKey FOrgan1Key')}`,
      `${row} FCalcuItem02 FSpec FMUnit FNum FPrice FOriginalPrice FMoney FAccountFlag FRemark FSupplierKey FOrgan1Key`,
    ],
    asks: [noSupplier, noStore, '业务至少输入一条'],
  },
}

/**
 * Tables that the cases leave out of `writes`, so that these list only what is special to a kind.
 */
const common = ['com_BillInfo', 'com_SMInputList', 'sys_Logger']
/**
 * Looks at the first record of each change set only. Its type mark isn't a column and is taken
 * out.
 */
const written = () =>
  lastSave()
    .filter(({ __updateTable }) => !common.includes(__updateTable))
    .map(
      ({ __updateTable, list }) =>
        `${__updateTable}: ${Object.keys(list[0]!)
          .filter((name) => name !== '__type')
          .join(' ')}`,
    )

/** Whatever the kind lets the user note of a line. */
async function note(bill: Bill): Promise<void> {
  // Works on the first line, so it is called before or after further lines are added with the same
  // result.
  const [{ spec }, [line], supplier, group] = [
    editorOf(bill),
    linesOf(bill),
    await partner('supplier'),
    await partner('centre'),
  ]
  // The quote inside the process, like the one in the bill's remark, shows that such texts survive
  // the way to the server and back.
  const notes: Record<string, object> = {
    colour: { colour: '墨绿' },
    spec: { spec: 'XL' },
    supplier: { supplier: supplier.key },
    group: { group: group.key },
    process: { process: "改'袖" },
    grade: { grade: '报废' },
  }
  // Only details that the spec lists are noted, because the others have no column to come back
  // from.
  Object.assign(line!.values, { remark: '急' }, ...(spec.details ?? []).map((detail) => notes[detail]))
  Object.assign(line!.names, { supplier: supplier.name, group: group.name })
  // Replaces the price from the server, so that reopening has to bring back this one.
  if (spec.prices !== 'none') line!.values.price = '12.35'
}

const shown = ['unit', 'remark', 'colour', 'spec', 'process', 'grade'] as const

/** What the user sees of a bill; rows may stand in either order. */
function seen(bill: Bill) {
  const prices = priceFields[editorOf(bill).spec.prices]
  const lines = linesOf(bill).map(({ style, cells, values, names }) => {
    // A name counts only where its key is set; note() writes both names even for kinds that have
    // neither field.
    const partners = (['supplier', 'group'] as const).map((field) => values[field] && names[field])
    const texts = [...prices, ...shown].map((field) => values[field])
    // Cells keep their places: an empty one, 7 and another empty one read ",7,". Without cells the
    // join is empty and the quantity stands in.
    return [style.code, cells.join() || values.quantity, ...texts, ...partners].join('|')
  })
  const parties = Object.values(bill.data.parties).map(({ name }) => name)
  // Sorting makes the comparison independent of the order in which the lines were read.
  return { parties, remark: bill.data.texts.remark, totals: bill.lines.totals, lines: lines.sort() }
}

describe.each(Object.entries(cases))('%s', (_, { screen, at, sign, writes, asks }) => {
  test('is saved, opened, changed, audited, copied and deleted, and moves stock only while audited', async () => {
    const bill = await begin(screen, at)
    const line = await addLine(bill, '7')
    const keys = { $rep_StorageKey$: quoted(bill.data.parties.store!.key), $rep_MaterialKey$: quoted(line.style.key) }
    // As a shipment shows it: cell by cell, or one figure for a row.
    const stock = async () =>
      stockOf(editorOf(bill).spec, line.style, await company.rows('GetFMaterialStorageDetialNum.Sql', keys))
    // Taken before the first save, as the measure for the later checks.
    const before = await stock()
    await note(bill)
    await addLine(bill, '2', style('C2601'))
    bill.data.texts.remark = "王's"
    expect(await save(bill)).toBe(true)
    expect(written()).toEqual(writes)

    await modify(bill)
    // The minus is typed after the digit and makes the quantity -3, which the stock check after
    // the audit counts on.
    editorOf(bill).cursor.type(line, line.cells.length ? 1 : 'quantity', '3-')
    expect(await save(bill)).toBe(true)
    const stored = await reopen(bill)
    expect(seen(stored)).toEqual(seen(bill))

    await modify(stored)
    editorOf(stored).drop(linesOf(stored).filter(({ style }) => style.code === 'C2601'))
    expect(await save(stored)).toBe(true)
    // An array must match in length too, so this change set has exactly one record, and it updates
    // what the first save inserted.
    expect(lastSave()[1]!.list).toMatchObject([{ __type: 'update' }])
    expect(seen(await reopen(bill))).toEqual(seen(stored))
    expect(printSource(stored).totalsAgree!()).toBe(true)

    // Three saves have gone by, and none may have touched the stock.
    expect(await stock()).toEqual(before)
    await audit(stored)
    // Only the typed place moves: the second cell of a grid, or the single figure of a row. With
    // -3 pieces, a stock of 10 becomes 7 for sign 1 and 13 for sign -1.
    expect(await stock()).toEqual(
      before.map((count, at) => (at === (line.cells.length && 1) ? count - 3 * sign : count)),
    )
    // A second audit takes the first one back.
    await audit(stored)
    expect(await stock()).toEqual(before)

    // Read from the same stored bill, but as an object of its own, so copying leaves `stored` fit
    // to be removed.
    const copy = await reopen(bill)
    await copyAsNew(copy)
    expect(await save(copy)).toBe(true)
    await remove(stored)
    expect(await readHeader(stored)).toBeUndefined()
    // The copy must outlive the bill that it came from, which shows that it was saved under its
    // own key.
    expect(seen(await reopen(copy))).toEqual(seen(stored))
    expect(told()).toEqual([])
    // No step may have fallen back on asking the user to try again.
    expect(ask).not.toHaveBeenCalledWith(expect.objectContaining({ confirm: '重试' }))
  })

  test('names what is missing, one thing after the other, and sends nothing', async () => {
    const bill = await begin(screen, at)
    const chosen = Object.entries(bill.data.parties).filter(([, { key }]) => key)
    // A lone minus is no quantity yet, so the line is there but can't be saved.
    await addLine(bill, '-')
    for (const [id] of chosen) bill.data.parties[id] = { key: '', code: '', name: '' }
    // One party comes back after each save, so the next save meets the next gap. If the checks ran
    // in another order than the parties, a text would come twice.
    for (const [id, party] of chosen) {
      await save(bill)
      bill.data.parties[id] = party
    }
    bill.lines.removeAll()
    await save(bill)
    await addLine(bill, '-')
    await save(bill)
    expect(told()).toEqual([...asks, '必须要输入数量后才能保存'])
    expect(company.saves()).toEqual([])
  })
})

/**
 * Names of the requested files without their extension; a request that has none gives undefined.
 */
const asked = () => company.sent.map(({ body }) => /"file":"(\w+)/.exec(JSON.stringify(body))?.[1])

test.each([
  [addProfitLoss2, ['sto_Stock', 'com_BillInfo', 'sto_StockList', 'sys_Logger {}']],
  [addEndSection2, ['mak_Stock', 'com_BillInfo', 'mak_StockList', 'sys_Logger {}']],
  [
    addReceipt,
    [
      'sto_Stock {}',
      'com_BillInfo {FSorted}',
      'sto_StockList {FSorted}',
      'sys_Logger {}',
      'sto_StockList_KH {FSorted}',
      'com_SMInputList {FSorted}',
    ],
  ],
])('change sets go in the order of their kind, with its field types (%#)', async (screen, expected) => {
  const bill = await begin(screen)
  await addLine(bill, '1')
  await save(bill)
  // An empty set of field types is still sent and reads "{}", while a table without any shows its
  // bare name.
  const described = ({ __updateTable: table, __fieldINfo: info }: ChangeSet) =>
    info ? `${table} {${Object.keys(info).join()}}` : table
  expect(lastSave().map(described)).toEqual(expected)
})

test('a goods receipt takes cells that add up to 0 and an emptied style, keeps its price and offers it next', async () => {
  const [bill, back] = [await begin(addReceipt), await begin(addReceipt, 1)]
  // The second cell holds 5, so -5 in the first brings the sum to 0.
  for (const each of [bill, back]) (await addLine(each, '5')).cells[0] = '-5'
  linesOf(bill)[0]!.values.price = '8.8'
  // The receipt may be saved like this, the return may not.
  expect([await save(bill), await save(back)]).toEqual([true, false])
  // A new receipt for the same factory and style offers the price that was saved last.
  expect((await addLine(await begin(addReceipt), '1')).values.price).toBe('8.8')

  await modify(bill)
  // A grid style without stored cells is read only if its own FNum is 0 as well; otherwise its
  // cells count as missing.
  linesOf(bill)[0]!.cells.fill('')
  expect(await save(bill)).toBe(true)
  // Clears the record, so that asked() sees the requests of the reopening alone.
  company.sent.length = 0
  company.habits.push(tellingMore)
  const stored = await reopen(bill)
  expect([stored.data.incomplete, linesOf(stored)[0]!.values.price]).toEqual(['', '8.8'])
  expect(asked()).toContain('UpdateSzieColorPurStoreBillMasterKey')
  expect(asked()).not.toContain('CheckTableFieldState')
})

test('a goods receipt has the price of its cells, whatever its style line says', async () => {
  const bill = await begin(addReceipt)
  const line = await addLine(bill, '5')
  line.values.price = '8.8'
  await save(bill)
  // Changes the style line behind the bill's back, so that it disagrees with its cells: 1 against
  // 8.8.
  const list = [{ __type: 'update', FKey: { value: line.key }, FOriginalprice: { newValue: '1' } }]
  await company.update({ __updateTable: 'sto_StockList_KH', __keyFields: 'FKey', list })
  expect(linesOf(await reopen(bill))[0]!.values.price).toBe('8.8')
})

test.each([addEndSection, addEndSection2])(
  'a receipt from a cut carries its unit and bed, and lowers what is open of it (%#)',
  async (screen) => {
    const cut = () => one('Click_MakeCutMaterial.sql', "FMaterialCode = 'C2601'")
    // Read before the habit is added and before the audit, as the figures to compare with.
    const { FBedOrder, FResidueNum } = await cut()
    company.habits.push(fourDecimals)
    const bill = await begin(screen)
    await addLine(bill, '9', cut())
    await save(bill)
    await audit(bill)
    // The line still shows what was open when it was entered, although the audit has lowered the
    // cut itself by 9.
    expect(linesOf(await reopen(bill))[0]!.values).toMatchObject({
      unit: '条',
      bedNo: FBedOrder,
      openQuantity: String(FResidueNum),
    })
    expect(Number((await cut()).FResidueNum)).toBe(Number(FResidueNum) - 9)
  },
)

test('gain and loss by rows sends a price as its number', async () => {
  const bill = await begin(addProfitLoss2)
  editorOf(bill).cursor.type(await addLine(bill, '1'), 'price', '12.50')
  await save(bill)
  expect(lastSave()[2]!.list[0]).toMatchObject({ FPrice: { newValue: '12.5' } })
})

test.each(['fold', 'foldAll'] as const)('a style that is folded is typed into no longer (%s)', async (fold) => {
  const bill = await begin(addProfitLoss)
  const line = await addLine(bill, '1')
  // Both ways to fold take the line, so one name serves for either.
  const { cursor, [fold]: tap } = editorOf(bill)
  cursor.aim(line, 1)
  cursor.key('5')
  tap(line)
  cursor.key('6')
  // The 5 went behind the 1 and made 15; the 6 found no target.
  expect([line.folded, line.cells[1], cursor.target.value]).toEqual([true, '15', undefined])
})

test('after its audit a bill shows the stock that it has moved', async () => {
  useSystemSetting().$patch({ showBillModelStorage: true })
  const bill = await begin(addProduction)
  const line = await addLine(bill, '7')
  await save(bill)
  // Stock arrives some time after the save, so the test waits for it before it notes the figure of
  // the second cell.
  await vi.waitFor(() => expect(line.stock).not.toEqual([]))
  const [, before] = line.stock
  await audit(bill)
  await vi.waitFor(() => expect(line.stock[1]).toBe(before! + 7))
})

test('an empty remark of an end-section bill goes back as an empty text', async () => {
  const bill = await begin(addEndSection)
  await addLine(bill, '1')
  await save(bill)
  // Puts null where the bill itself would write a text.
  const list = [{ FFormKey: { value: bill.data.formKey }, FRemark: { newValue: null }, __type: 'update' }]
  await company.update({ __updateTable: 'mak_Stock', __keyFields: 'FFormKey', list })
  const stored = await reopen(bill)
  await modify(stored)
  await save(stored)
  expect(lastSave()[0]!.list[0]).toMatchObject({ FRemark: { newValue: '' } })
})

test('a repair row without a group names none, and not the warehouse in its place', async () => {
  const bill = await begin(addEndSection2, 1)
  await addLine(bill, '1')
  await save(bill)
  // The column must be absent, not empty. In this kind the head uses FOrgan1Key for the warehouse,
  // so a mix-up would show here.
  expect(lastSave()[2]!.list[0]).not.toHaveProperty('FOrgan1Key')
})

test('a purchase return is opened last row first, copied as it is stored, and prints its supplier', async () => {
  const bill = await begin(addPurchaseReturn)
  for (const code of ['A2601', 'A2602']) await addLine(bill, '1', style(code))
  await save(bill)
  const stored = await reopen(bill)
  const codes = () => linesOf(stored).map(({ style }) => style.code)
  expect(codes()).toEqual(['A2602', 'A2601'])
  expect(printSource(stored).values).toMatchObject({ store: '成品总仓', FClientName: '平湖佳美制衣' })
  await copyAsNew(stored)
  // Copying turns the lines round from the order on the screen to the order in which they were
  // entered.
  expect(codes()).toEqual(['A2601', 'A2602'])
})

test('a goods receipt goes to the cloud printer only as saved, and takes no style where the company forbids it', async () => {
  const bill = await begin(addReceipt)
  await addLine(bill, '1')
  await save(bill)
  // Being open for changes is enough to stop the printing, even though nothing was typed.
  await modify(bill)
  await cloudPrint(bill)
  expect(told()).toEqual(['请先保存单据'])
  useCommon().SET_SYSTEMPARAMS({ 82006: { FName: '', FValue: 1 } })
  // Only the receipt loses the right to pick; the return keeps it.
  expect([0, 1].map((at) => editorOf(blank(addReceipt, at)).host.mayPick)).toEqual([false, true])
})

test('a right on the second module of gain and loss is enough', async () => {
  const bill = await begin(addProfitLoss)
  await addLine(bill, '1')
  await save(bill)
  // Set after the save, so that only the audit depends on it.
  useCommon().SET_SYSTEMPERMISSIONS([{ FModuleNum: 12032001, FRightIndex: 30 }])
  await audit(bill)
  expect(bill.data.approval).toBe(1)
})
