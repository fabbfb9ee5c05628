/*
 * Takes bills of six kinds through entry, saving, auditing and reopening, and compares what was
 * sent and stored with expected columns and figures. Pickers and sheets are mocked and answer only
 * what a test has queued, while saves go to a company opened once for the whole run. Most tests
 * start from `entered`, which fills a bill through the same cells and cursor as the editor, then
 * save it and look at the change sets through `last`. The store and the company are shared, so
 * parameters and the fate of requests are set back before each test.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { ChangeSet } from '@/api/comm'
import { alert, ask } from '@/components/dialogs'
import { askText, chooseOne } from '@/components/sheets'
import customerOrder from '@/pages-bill/customerOrder3/add_customer_order3'
import invoice from '@/pages-bill/invoice/add_invoice'
import purchaseOrder from '@/pages-bill/purchase/add_purchase'
import receipt from '@/pages-bill/purchaseReceipt/add_purchase_receipt'
import { pick } from '@/picker/answer'
import { send } from '@/platform/http'
import { systemParamsIn, useCommon } from '@/store/common'
import type { Row } from '@/utils/rows'
import { answerDialogs, openCompany, type Company } from '../../../tests/company'
import { audit } from '../actions'
import { createBill } from '../bill'
import type { EntryScreen } from '../entryScreen'
import { isReady } from '../beforeSave'
import type { Named, PartyField } from '../header/types'
import { namedOf } from '../header/values'
import { beginNew, copyAsNew, modify } from '../life'
import { loadBill } from '../loading'
import { paramsFault } from '../params'
import { editorOf, linesOf } from '../plain'
import type { ChosenCell, NumberCell } from '../plain/types'
import { printSource } from '../printSource'
import { save } from '../saving'
import type { Bill } from '../types'

// Vitest lifts these calls above the imports, so the screens and the saving code already get the
// mocks when they load. A bare `vi.fn()` returns undefined, which a picker's caller takes as
// nothing chosen.
vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/picker/answer', () => ({ pick: vi.fn() }))
vi.mock('@/components/sheets', () => ({ chooseOne: vi.fn(), askText: vi.fn() }))
// With `spy` the real functions still run and their calls are recorded, so tests can ask which
// messages appeared.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
let params: ReturnType<typeof useCommon>['systemParams']
// One company for all: no test minds the bills of another.
beforeAll(async () => {
  // Pinia must be active before `useCommon` is called. The parameters read after the company has
  // opened are the base that `setParams` builds on.
  setActivePinia(createPinia())
  company = await openCompany()
  params = useCommon().systemParams
})
// A test may lose requests or change parameters without cleaning up, as both are set back here.
beforeEach(() => {
  company.fate = () => 'answered'
  useCommon().SET_SYSTEMPERMISSIONS('system')
  setParams({})
})
afterAll(() => company.close())

/**
 * Lays the values over the company's own parameters and not over the current ones, so a second
 * call drops what the first one set, and an empty object restores the start.
 */
function setParams(values: Record<number, number>): void {
  const set = Object.entries(values).map(([code, FValue]) => [code, { FName: '', FValue }] as const)
  useCommon().SET_SYSTEMPARAMS({ ...params, ...Object.fromEntries(set) })
}

/**
 * The keys also feed the first test, so a kind added here has its stored bills opened there.
 */
const screens: Record<string, [screen: EntryScreen, list: string]> = {
  6001: [receipt, 'PurchasingStorage3'],
  6002: [receipt, 'PurchasingStorage3'],
  6020: [invoice, 'CustomerSale3'],
  6021: [invoice, 'CustomerSale3'],
  890003: [customerOrder, 'CustomerOrder3'],
  5020100: [purchaseOrder, 'PurchasingOrder3'],
}

/**
 * Declares the page anew on each call, so parameters meant to shape the declaration have to be set
 * before.
 */
function blank(number: string): Bill {
  const [{ kinds, declare }] = screens[number]!
  const kind = kinds.find((one) => one.kind === number)!
  return createBill(kind, declare(kind))
}

/**
 * Reads into a fresh bill, so what a test finds in it has come from storage and not from the bill
 * that was saved.
 */
async function opened(number: string, key: unknown): Promise<Bill> {
  const bill = blank(number)
  await loadBill(bill, String(key))
  return bill
}

/**
 * Kinds of four digits share a list in pairs and need the condition on FKind; the longer ones have
 * a list to themselves.
 */
const listOf = (kind: string) =>
  company.rows(`${screens[kind]![1]}_ListRep.sql`, { $rep_condi$: kind.length > 4 ? '' : `FKind=${kind}` })
/**
 * The name must exist in the company's data, as the first row is taken unchecked.
 */
const named = async (file: string, name: string) =>
  namedOf((await company.rows(file, { $rep_condi$: `FName='${name}'` }))[0]!)
const cellOf = (bill: Bill, label: string) => editorOf(bill).declared.cells.find((cell) => cell.label === label)!

/**
 * Types in the order of the object's entries, which matters where one cell changes another, such
 * as a ratio and a price.
 */
function type(bill: Bill, at: number, typed: Record<string, string>): void {
  for (const [label, text] of Object.entries(typed)) {
    editorOf(bill).cursor.type({ line: linesOf(bill)[at]!, cell: cellOf(bill, label) as NumberCell }, text)
  }
}

/**
 * Queues one answer for the next picker only. It has to come before the action that opens the
 * picker, and one left unused would go to a later pick.
 */
const picks = (row: Row) => vi.mocked(pick).mockResolvedValueOnce({ data: [row], option: { fuzzy: false } })

function choose(bill: Bill, at: number, label: string, row: Row): Promise<void> {
  picks(row)
  return editorOf(bill).choose(linesOf(bill)[at]!, cellOf(bill, label) as ChosenCell)
}

/**
 * The row has the columns that the material cell reads from its picker. This resolves once the
 * cloth is chosen, while its price may still be on the way; `bill.lines.ready` waits for that.
 */
async function chooseCloth(bill: Bill, at: number, name = '涤纶里布'): Promise<void> {
  const { key } = await named('Material.sql', name)
  await choose(bill, at, '货品名称', { modelKey: key, modelName: name, FuseUnit: '米' })
}

/** A new bill of one line: 10.5 yards at 10, of which a yard is 0.9144 of the metre in stock. */
async function entered(kind: string): Promise<Bill> {
  // The partner comes first, because the material cell refuses to open its picker without one.
  const bill = blank(kind)
  const { parties } = bill.data
  if ('customer' in parties) parties.customer = await named('Customer.sql', '杭州丽人服饰')
  else parties.supplier = await named('Supplier.sql', '海宁经编厂')
  if ('store' in parties) parties.store = await named('Store.sql', '面料仓')
  await chooseCloth(bill, 0)
  // Lets the answers about the chosen cloth arrive before anything is typed over them.
  await bill.lines.ready!()
  // Both forms come to two pieces and 10.5 in all: a bill with a store gets the lengths 6 and 4.5,
  // an order gets its totals directly.
  type(bill, 0, 'store' in parties ? { '<1>': '6', '<2>': '4.5', 单价: '10' } : { 匹数: '2', 数量: '10.5', 单价: '10' })
  return bill
}

/**
 * The change sets of the latest save. Set 0 belongs to the header and set 2 to the lines.
 */
const last = () => company.saves().at(-1)!.body.list as ChangeSet[]
/**
 * Joins the columns in the order they are sent, so a comparison also pins their order and
 * spelling. It looks at the first row only.
 */
const written = (at: number) => `${last()[at]!.__updateTable}: ${Object.keys(last()[at]!.list[0]!).join(' ')}`
/**
 * Gives the line's own object, so a test can also write through it without the effects of typing.
 */
const texts = (bill: Bill, at = 0) => linesOf(bill)[at]!.texts

test.each(Object.keys(screens))(
  'the stored bills of kind %s open without a message, and so does a copy',
  async (kind) => {
    const rows = await listOf(kind)
    // An empty list would pass the loop below without checking anything.
    expect(rows.length).toBeGreaterThan(1)
    for (const row of rows) {
      const bill = await opened(kind, row.FFormKey)
      await copyAsNew(bill)
      expect(await save(bill)).toBe(true)
      // The copy has no stored totals to lean on, so its sums must match what the list says of the
      // original. Orders and stock bills keep their pieces in different columns, hence the `??`
      // below.
      const { sumNumber, sumPieces, sumMoney } = printSource(bill).values
      expect([sumNumber, sumPieces, sumMoney]).toEqual([
        row.FTotalNum,
        row.FTotalNum02 ?? row.FTotalPieceNum,
        row.FTotalMoney,
      ])
    }
    expect(alert).not.toHaveBeenCalled()
  },
)

/**
 * The expected columns, put together from the parts that kinds have in common. Letter case and
 * order count, since whole strings are compared.
 */
const maker = 'FUpbuilderKey FUpbuilder FUpbuildIP FUpbuildTime'
const stock = 'sto_Stock: FFormKey FCode FFormDate FRemark FKind'
const bought = `${stock} FTotalNum FTotalMoney FTotalNum02 Ftrman FOtherMoney FRecvMoney ${maker} FOrganKey`
const sold = `${stock} FDeliveryAddr FTotalNum FTotalMoney FLinkMan FTel FTotalNum02 Ftrman FOtherMoney FRecvMoney ${maker}`
const cloth = 'sto_StockList: FFormKey FMaterialKey Fspec FCalcuItem02 FCalcuItem05'
const lengths = 'FNum_01 FNum_02 FNum_03 FNum_04 FNum_05 FNum_06 FNum_07 FNum_08 FNum_09 FNum_10'
const measures = `FOrgan2Key ${lengths} FNum00 FNum02 FUsePrice FPrice FuseNum`
const boughtLine = `${cloth} ${measures} FUseNum002 FNum FTempNum00 FExRatio FuseUnit FMUnit FMoney FMoney002 FRemark`
const soldLine = `${cloth} FOrgan1Key ${measures} FNum FuseNum000 FExRatio FuseUnit FMUnit FMoney FRemark`
const order = 'FFormKey FCode FFormDate FOrganKey FRemark FKind FTotalNum'
const ordered = 'FCalcuItem02 FCalcuItem05 FNum FPieceNum FPrice FMUnit FMoney FRemark'

test.each([
  ['6001', `${bought} FOrgan2Key`, boughtLine],
  ['6002', `${bought} FOrgan1Key`, boughtLine],
  ['6020', `${sold} FCopyBillMen FPorterMen FOrganKey FOrgan1Key FOrgan2Key`, soldLine],
  ['6021', `${sold} FOrganKey FOrgan1Key FOrgan2Key`, soldLine],
  [
    '890003',
    `Sal_Order: ${order} FTotalPieceNum FTotalMoney FDeliveryAddr FTel FTracer ${maker}`,
    `Sal_OrderList: FFormKey FMaterialKey FCalcuItem01 ${ordered}`,
  ],
  [
    '5020100',
    `pur_Order: ${order} FTotalMoney FTracer ${maker}`,
    `pur_OrderList: FFormKey FMaterialKey Fspec ${ordered}`,
  ],
])('a bill of kind %s is saved, changed twice and audited', async (kind, header, line) => {
  // Orders have tables of their own, while the four kinds of receipts and invoices write to those
  // beginning with `sto`.
  const isOrder = !line.startsWith('sto')
  const bill = await entered(kind)
  expect(await save(bill)).toBe(true)
  expect([written(0), written(2)]).toEqual([`${header} __type`, `${line} __type FKey`])

  await modify(bill)
  editorOf(bill).insert()
  // The inserted line is at the top and the stored one has moved to place 1. The new one takes
  // over its contents before the stored one is removed, so one save has to carry an insert and a
  // delete.
  Object.assign(linesOf(bill)[0]!, { texts: { ...texts(bill, 1) }, parties: linesOf(bill)[1]!.parties })
  editorOf(bill).remove(linesOf(bill)[1]!)
  expect(await save(bill)).toBe(true)
  const [added, deleted] = last()[2]!.list
  // A deleted line still carries its money on a stock bill, but not on an order.
  expect([added!.__type, deleted!.__type, 'FMoney' in deleted!]).toEqual(['insert', 'delete', !isOrder])
  expect(Object.keys(last()[1]!.list[0]!.FFormKey!)).toEqual([isOrder ? 'newValue' : 'value'])

  // Saving with nothing changed must succeed as well.
  await modify(bill)
  expect(await save(bill)).toBe(true)
  await audit(bill)
  expect(bill.data.approval).toBe(1)
  expect(alert).not.toHaveBeenCalled()
})

// Goes through each formula that `buying` and `selling` list, five and three. The remainder by 2
// switches between a deduction for the line and one for each piece, and the last parameter makes
// money round to one or three decimals instead of two.
test.each([
  ...[0, 1, 2, 3, 4].map((formula) => ['6001', { 13502: formula, 13610: formula % 2, 10004: 1 }, '缩水数'] as const),
  ...[0, 1, 2].map((formula) => ['6020', { 13501: formula, 13605: formula % 2, 10003: 3 }, '空差'] as const),
])('a bill of kind %s under %o opens again with the figures that were saved', async (kind, given, deduction) => {
  setParams(given)
  const bill = await entered(kind)
  // Awkward on purpose: the sample brings 10.5 down to 10.167, which has more than two decimals,
  // and the lone minus in `<3>` is no number.
  type(bill, 0, { [deduction]: '0.15', 小样: '-0.333', '<3>': '-' })
  bill.data.texts.otherMoney = '0.0555'
  await save(bill)
  // Takes sums of the whole bill from its print and the rest from the first line, so a difference
  // in either shows.
  const figures = (of: Bill) => {
    const { sumNumber, sumPieces, sumMoney } = printSource(of).values
    return [
      sumNumber,
      sumPieces,
      sumMoney,
      ...['quantity', 'money', 'measured', 'stockPrice'].map((id) => texts(of)[id]),
    ]
  }
  expect(figures(await opened(kind, bill.data.formKey))).toEqual(figures(bill))
  expect(alert).not.toHaveBeenCalled()
})

// The stock moves by 10.5 × 0.9144 = 9.6012, rounded to 9.6. The money is 9.6 × 10.94 = 105.02,
// and with 10 of other money and 40 paid a debt of 75.02 remains. Kinds 6002 and 6021 turn the
// signs of 6001 and 6020 round, and orders move nothing.
test.each([
  ['6001', 9.6, 75.02, -40],
  ['6002', -9.6, -75.02, 40],
  ['6020', -9.6, 75.02, 40],
  ['6021', 9.6, -75.02, -40],
  ['890003', 0, 0, 0],
  ['5020100', 0, 0, 0],
])('an audited bill of kind %s moves the stock by %d, the debt by %d, the account by %d', async (kind, ...moved) => {
  const bill = await entered(kind)
  const { parties } = bill.data
  if ('account' in parties) {
    parties.account = await named('AccBankList.sql', '现金')
    Object.assign(bill.data.texts, { paid: '40', otherMoney: '10' })
  }
  const $rep_OrganKey$ = `'${(parties.customer ?? parties.supplier)!.key}'`
  // Stock, debt and account, in the order of the numbers in the table above.
  const books = async () => [
    (await company.rows('RawMaterialInfoDetailSum.sql', { $rep_Kind$: 100 }))[0]!.FNum,
    (await company.rows('GetOrganEndMoney.sql', { $rep_OrganKey$ }))[0]!.FSqMoney,
    (await company.rows('CashBankInAndOutAccChkSum.Sql', { $rep_EndDate$: "'9999'" }))[0]!.FEndMoney,
  ]
  const before = await books()
  // Rounding to four decimals removes the residue that subtracting floating point numbers leaves.
  const change = async () =>
    (await books()).map((figure, at) => Number((Number(figure) - Number(before[at])).toFixed(4)))
  await save(bill)
  await audit(bill)
  expect(await change()).toEqual(moved)
  // A second audit takes the first one back, so the books must be where they began.
  await audit(bill)
  expect(await change()).toEqual([0, 0, 0])
})

// The full stop of Chinese input counts as a decimal point and empty input as 0. The 6 in the last
// row is the length that `entered` has typed: text that is no number leaves it alone.
test.each<[typed: string, length: string]>([
  ['30。5', '30.5'],
  ['', '0'],
  ['1-2', '6'],
])('批量输入 of "%s" makes a length of %s', async (typed, length) => {
  const bill = await entered('6001')
  vi.mocked(askText).mockResolvedValueOnce(typed)
  await editorOf(bill).declared.buttons![0]!.run(linesOf(bill)[0]!)
  expect(texts(bill)['01']).toBe(length)
})

test('a system parameter without a value is there, and has its default', async () => {
  // Goes through `systemParamsIn` instead of `setParams`, because the null has to be turned into a
  // parameter the way an answer of the server is.
  const list = [10002, 10003, 10006].map((FParaCode) => ({ FParaCode, FName: '', FValue: null }))
  useCommon().SET_SYSTEMPARAMS({ ...params, ...systemParamsIn(JSON.stringify(list)) })
  const bill = await entered('6020')
  expect(paramsFault(bill.declared.page)).toBeUndefined()
  type(bill, 0, { '<1>': '129.7', '<2>': '', 单价: '12.355' })
  await save(bill)
  // 12.355 goes out as 12.36, so the price has the two decimals that `decimalsBy` falls back on.
  expect(last()[2]!.list[0]).toMatchObject({ FUsePrice: { newValue: '12.36' }, FuseNum: { newValue: '129.7' } })
})

test('a bill that another client has worked out in floating point opens without a message, a wrong one with it', async () => {
  // Formula 0 multiplies lengths by the usage price, so the money is 85.1 × 44.05 = 3748.655,
  // where exact and floating point rounding part.
  setParams({ 13502: 0 })
  const bill = await entered('6001')
  type(bill, 0, { '<1>': '85.1', '<2>': '', 单价: '44.05' })
  await save(bill)
  expect(bill.data.storedTotals.money).toBe(3748.66)
  const { formKey } = bill.data
  // Puts the floating point total into storage directly, as another client would have left it.
  const row = { FFormKey: { value: formKey }, FTotalMoney: { newValue: '3748.65' }, __type: 'update' }
  await company.update({ __updateTable: 'sto_Stock', __keyFields: 'FFormKey', list: [row] })
  await opened('6001', formKey)
  expect(alert).not.toHaveBeenCalled()
  // Formula 1 uses the stock unit instead: with two decimals 77.82 × 48.17 gives 3748.59. The
  // stored 3748.65 then fits neither arithmetic, and the message must come.
  setParams({ 13502: 1 })
  await opened('6001', formKey)
  expect(alert).toHaveBeenCalledWith('当前单据总额数据有误，请联系启澜软件！')
})

test.each(['6001', '6020', '890003', '5020100'])(
  'who changes only the remark of a bill of kind %s that another client has worked out changes no figure',
  async (kind) => {
    // Formula 0 of either side leaves the ratio out, so a stock bill comes to the same product as
    // an order.
    setParams({ 13501: 0, 13502: 0 })
    const bill = await entered(kind)
    type(bill, 0, kind.length > 4 ? { 数量: '85.1', 单价: '44.05' } : { '<1>': '85.1', '<2>': '', 单价: '44.05' })
    await save(bill)
    const figures = () => [last()[0]!.list[0]!.FTotalMoney, last()[2]!.list[0]!.FMoney]
    expect(figures()).toEqual(Array(2).fill({ newValue: '3748.66' }))

    const { formKey } = bill.data
    // From here on header and line hold the other client's rounding, one hundredth below the exact
    // one.
    const theirs = { newValue: '3748.65' }
    const [header, , lines] = last()
    const line = { FKey: { value: linesOf(bill)[0]!.key }, FMoney: theirs, __type: 'update' }
    await company.update({
      ...header!,
      list: [{ FFormKey: { value: formKey }, FTotalMoney: theirs, __type: 'update' }],
    })
    await company.update({ ...lines!, list: [line] })
    const again = await opened(kind, formKey)
    await modify(again)
    again.data.texts.remark = '急'
    await save(again)
    expect(figures()).toEqual([theirs, theirs])

    // Changing the price and typing the old one again restores the numbers behind the stored
    // figure, so it stands once more.
    await modify(again)
    type(again, 0, { 单价: '44.06' })
    type(again, 0, { 单价: '44.05' })
    await save(again)
    expect(figures()).toEqual([theirs, theirs])
    // A copy is a new bill with no stored figure to respect, so the exact result returns.
    await copyAsNew(again)
    await save(again)
    expect(figures()).toEqual(Array(2).fill({ newValue: '3748.66' }))
    expect(alert).not.toHaveBeenCalled()
  },
)

// Each row spoils one thing in a bill that could otherwise be saved. A lone `.` or `-` is no
// number, a gap before a filled length breaks their order, and a ratio of `1.0` is recognised as 1
// by its value and not its text.
test.each<[string, string, Record<string, string>]>([
  ['第1项请输入细码<1>', '6001', { '<1>': '.' }],
  ['第1项请按顺序输入细码', '6001', { '<2>': '-', '<3>': '5' }],
  ['第1项请输入单价', '6020', { '单价#': '' }],
  ['第1项请输入换算率', '6020', { 换算率: 'x' }],
  ['第1项换算率不能等于1', '6002', { 换算率: '1.0' }],
  ['第1项请输入数量', '890003', { 匹数: '', 数量: '-' }],
  ['第1项请输入匹数', '5020100', { 匹数: '0' }],
])('a save stops with %s', async (text, kind, typed) => {
  const bill = await entered(kind)
  type(bill, 0, typed)
  expect(await save(bill)).toBe(false)
  expect(ask).toHaveBeenCalledWith({ text })
})

test('an order rounds its money once, over products however small', async () => {
  const bill = await entered('890003')
  editorOf(bill).insert()
  await chooseCloth(bill, 0)
  // Each line is 0.005 and shows 0.01 by itself. The total rounds the sum of 0.01 once, where
  // adding the rounded lines would give 0.02.
  for (const at of [0, 1]) type(bill, at, { 匹数: '1', 数量: '1', 单价: '0.005' })
  await save(bill)
  expect([texts(bill).money, bill.data.storedTotals.money]).toEqual(['0.01', 0.01])
  await modify(bill)
  // The products are 0.00000001, which JavaScript writes with an exponent; the total must still go
  // out as a plain `0`.
  for (const at of [0, 1]) type(bill, at, { 数量: '0.0001', 单价: '0.0001' })
  await save(bill)
  expect(last()[0]!.list[0]).toMatchObject({ FTotalMoney: { newValue: '0' } })
})

test('the prices follow what is typed, and stay as they are while 下一项 passes through them', async () => {
  const bill = await entered('6001')
  const prices = () => [texts(bill).usePrice, texts(bill).stockPrice]
  expect(prices()).toEqual(['10', '10.94'])
  // The minus is dropped and 1.005 becomes 1.01, which floating point rounding would easily turn
  // into 1. The usage price follows as 1.01 × 0.9144 = 0.92.
  type(bill, 0, { '单价#': '-1.005' })
  expect(prices()).toEqual(['0.92', '1.01'])
  // A new ratio keeps the usage price and moves the stock price: 0.92 / 0.5 = 1.84.
  type(bill, 0, { 换算率: '0.5' })
  expect(prices()).toEqual(['0.92', '1.84'])

  const { cursor } = editorOf(bill)
  // A value that does not follow from the others: if passing through a cell worked the prices out
  // again, it would vanish.
  texts(bill).stockPrice = '7.777'
  cursor.aim({ line: linesOf(bill)[0]!, cell: cellOf(bill, '小样') as NumberCell })
  for (let step = 0; step < 4; step++) cursor.next()
  expect(cursor.target.value!.cell.label).toBe('单价#')
  cursor.leave()
  expect(prices()).toEqual(['0.92', '7.777'])
})

test('a price on its way finds its line, keeps a typed one, and is that of the last material and partner', async () => {
  const bill = await entered('6001')
  const { insert } = editorOf(bill)
  await chooseCloth(bill, 0, '进口亚麻布')
  // Inserted while the price is on its way, this line pushes the waiting one to place 1. The
  // answer must follow the line and not its place.
  insert()
  await bill.lines.ready!()
  expect([texts(bill, 0).usePrice, texts(bill, 1).usePrice]).toEqual(['', '24.69'])

  await chooseCloth(bill, 0, '进口亚麻布')
  // The typed 20 outlives the answer, and the usage price follows from it: 20 × 0.9144 = 18.288,
  // rounded to 18.29.
  type(bill, 0, { '单价#': '20' })
  await bill.lines.ready!()
  expect(texts(bill)).toMatchObject({ stockPrice: '20', ratio: '0.9144', usePrice: '18.29' })

  // Functions and not the parties themselves, since choosing cloth puts a new material into the
  // line and an object taken earlier would be the former one.
  const changed = [
    [() => linesOf(bill)[0]!.parties.material!, ''],
    [() => bill.data.parties.supplier!, '31.5'],
  ] as const
  // The key changes while the price is being fetched. An answer for the former material is not
  // used, and after a change of supplier the price must be the one that holds for the new key.
  for (const [party, price] of changed) {
    await chooseCloth(bill, 0, '罗马布')
    party().key = 'another'
    await bill.lines.ready!()
    expect(texts(bill).usePrice).toBe(price)
  }
})

test('a ratio typed while its answer is on the way stays, also when it is the former one', async () => {
  const bill = await entered('6001')
  await chooseCloth(bill, 0, '四眼树脂扣')
  // Ending on the former value matters: comparing the ratio before and after would not show that
  // somebody has typed it.
  for (const typed of ['0', '0.9144']) type(bill, 0, { 换算率: typed })
  await bill.lines.ready!()
  expect(texts(bill).ratio).toBe('0.9144')
})

test('a save waits for a price, and does not go on without one that is lost', async () => {
  const bill = await entered('6020')
  await chooseCloth(bill, 0, '罗马布')
  // Nothing here waits for the price, so the save has to. The 39 makes 409.5 for the 10.5 entered.
  expect(await save(bill)).toBe(true)
  expect(last()[2]!.list[0]).toMatchObject({ FUsePrice: { newValue: '39' }, FMoney: { newValue: '409.5' } })

  await modify(bill)
  // Loses only the requests that mention a price, so the save can fail for no other reason.
  company.fate = (_, body) => (JSON.stringify(body).includes('3Price') ? 'lost' : 'answered')
  const saving = chooseCloth(bill, 0).then(() => save(bill))
  expect(await saving).toBe(false)
  expect(vi.mocked(ask).mock.lastCall![0].text).toContain('价格读取失败')
})

test('only a line that was stored with the key of a colour sends one, that of its new colour', async () => {
  const first = await entered('6001')
  await choose(first, 0, '颜色', { FKey: 'red', FName: '大红' })
  await save(first)
  expect(last()[2]!.list[0]).not.toHaveProperty('FColorkey')

  // Gives the stored line a colour key directly, because the save above has shown that this bill
  // sends none by itself.
  const row = { FKey: { value: linesOf(first)[0]!.key }, FColorKey: { newValue: 'red' }, __type: 'update' }
  await company.update({ __updateTable: 'sto_StockList', __keyFields: 'FKey', list: [row] })
  const bill = await opened('6001', first.data.formKey)
  // The second colour has no key, and an empty one must then replace the key of the colour before.
  for (const colour of [{ FKey: 'blue', FName: '藏青' }, { FName: '自调色' }]) {
    await modify(bill)
    await choose(bill, 0, '颜色', colour)
    await save(bill)
    expect(last()[2]!.list[0]).toMatchObject({ FColorkey: { newValue: colour.FKey ?? '' } })
  }
})

test('a width that another phone has changed is not saved over', async () => {
  const mine = await entered('5020100')
  await save(mine)
  const theirs = await opened('5020100', mine.data.formKey)
  await modify(theirs)
  texts(theirs).width = '160cm'
  await save(theirs)
  // This bill has not read the other width, so its save is based on a line that has changed since
  // and must be refused.
  await modify(mine)
  expect(await save(mine)).toBe(false)
})

test('another customer of a stored shipment brings his prices, or empties it once he is chosen', async () => {
  const bill = await entered('6020')
  await save(bill)
  await modify(bill)
  const field = bill.declared.header[0] as PartyField
  const other = await named('Customer.sql', '温州金百合')
  // `answer` is the choice in the sheet: 0 takes over the new customer's prices, 1 empties the
  // bill. Without `chooses` the picker returns nothing, and the function ends before anything in
  // the bill is touched.
  async function change(answer: number, chooses: boolean): Promise<void> {
    vi.mocked(chooseOne).mockResolvedValueOnce(answer)
    if (chooses) picks({ FKey: other.key, FName: other.name })
    const chosen = await field.choose(bill)
    if (!chosen) return
    bill.data.parties.customer = chosen
    field.extra!.chosen!(bill, field, other)
    await bill.lines.ready!()
  }
  await change(0, true)
  // The stock price 5.5 gives 5.5 × 0.9144 = 5.0292, rounded to 5.03.
  expect(texts(bill)).toMatchObject({ usePrice: '5.03', stockPrice: '5.5' })
  // Agreeing to empty the bill is not enough: the line goes only once a customer has really been
  // picked.
  await change(1, false)
  expect(bill.lines.count).toBe(1)
  await change(1, true)
  expect(bill.lines.count).toBe(0)
})

test.each(['6020', '6021', '890003'])(
  'nothing of a former customer or material stays on a bill of kind %s',
  async (kind) => {
    const bill = await entered(kind)
    const { texts: noted, parties } = bill.data
    parties.address = { key: '', code: '', name: '旧址' }
    // Not all kinds have both fields, so only those that exist are filled.
    for (const id of ['contact', 'phone']) if (id in noted) noted[id] = '旧'
    const former = parties.customer as Named
    parties.customer = await named('Customer.sql', '温州金百合')
    const customer = bill.declared.header[0] as PartyField
    for (const extra of bill.extras) extra.chosen?.(bill, customer, former)
    expect([parties.address.name, noted.contact || '', noted.phone]).toEqual(['', '', ''])

    const price = 'price' in texts(bill) ? 'price' : 'usePrice'
    // A key the company does not know has no price, so one left from the former material would
    // show here.
    await choose(bill, 0, '货品名称', { modelKey: `new to ${kind}`, modelName: '新布', FuseUnit: '米' })
    await bill.lines.ready()
    expect(texts(bill)[price]).toBe('')
    expect(await save(bill)).toBe(false)
    type(bill, 0, { 单价: '7' })
    expect(await save(bill)).toBe(true)
  },
)

test('a bill that another customer has emptied of its address is saved again, also where nobody could read it between', async () => {
  const bill = await entered('6020')
  const { parties } = bill.data
  parties.address = { key: '', code: '', name: '旧址' }
  await save(bill)
  // Waits until the bill has been read back after its save, so that the next step starts from what
  // is stored.
  await vi.waitFor(() => expect(bill.data.unread).toBe(false))
  parties.address.name = ''
  let written = false
  // Answers requests up to and including the first update and loses those after it. The save is
  // thus written, but reading the bill back fails.
  company.fate = (route) => {
    if (written) return 'lost'
    written = route.includes('db_update')
    return 'answered'
  }
  await modify(bill)
  await save(bill)
  // The lost query must have been sent before requests are answered again, or it would succeed
  // after all.
  await vi.waitFor(() => expect(company.sent.at(-1)!.route).toContain('db_query'))
  company.fate = () => 'answered'
  await modify(bill)
  expect(await save(bill)).toBe(true)
})

test('新建 keeps the customer of a shipment with his balance, unless there is a default one', async () => {
  const bill = await entered('6020')
  await save(bill)
  await audit(bill)
  // What the customer owes after the audit; the new bill has to show this balance and not the one
  // from before.
  const owed = (
    await company.rows('GetOrganEndMoney.sql', { $rep_OrganKey$: `'${bill.data.parties.customer!.key}'` })
  )[0]!
  beginNew(bill)
  await vi.waitFor(() => expect(printSource(bill).values).toMatchObject({ FinalArrears: owed.FQmMoney, FStore: '' }))

  // Queues one answer of the server that names a default customer, with one row for each field.
  const standard = (name: string) => {
    const rows = Object.entries({ FOrganKey: 'k', FOrganName: name })
    const main = { rows: rows.map(([FFieldName, FFieldValue]) => ({ FFieldName, FFieldValue })), total: 2 }
    vi.mocked(send).mockResolvedValueOnce({ status: 200, data: { __result: 0, main } })
  }
  standard('常客')
  // The mode is set by hand so that a new bill can begin again without another save.
  bill.data.mode = 'saved'
  beginNew(bill)
  await isReady(bill)
  expect(bill.data.parties.customer!.name).toBe('常客')

  // Not for one who has an address or goods by then.
  const address = bill.declared.header.find(({ id }) => id === 'address') as PartyField
  picks({ FAddr: '柯桥' })
  // Either action comes after the new bill has begun but before the default customer is awaited,
  // so 新客 arrives too late and 常客 stays.
  for (const goesOn of [
    () => address.choose(bill),
    () => (linesOf(bill)[0]!.parties.material = { key: 'm', code: '', name: '' }),
  ]) {
    standard('新客')
    bill.data.mode = 'saved'
    beginNew(bill)
    await goesOn()
    await isReady(bill)
    expect(bill.data.parties.customer!.name).toBe('常客')
  }
})

test('a formula that does not exist keeps the bills of its side shut', () => {
  // Selling has the formulas 0 to 2 and buying 0 to 4, so the same 3 is a fault for one side and
  // valid for the other.
  setParams({ 13501: 3, 13502: 3 })
  expect(['6020', '6001'].map((kind) => paramsFault(blank(kind).declared.page))).toEqual([
    '系统参数[13501]配置错误，请联系启澜软件!',
    undefined,
  ])
})
