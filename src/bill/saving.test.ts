/*
 * Takes whole bills through loading, changing, saving, auditing and deleting, and then looks at
 * the requests sent, the dialogs shown and what a fresh load gives back. The helpers open a stored
 * bill or make a copy of one, whose save is then a first save. The shared company is set anew for
 * the tests, and its fate function decides what becomes of each request, told apart by route or
 * body. The order of steps matters: a fate holds from the moment it is set, so it is usually
 * changed between opening, saving and repeating.
 */
import { expect, test, vi } from 'vitest'
import type { ChangeSet } from '@/api/comm'
import { alert, ask, busyWith, toast } from '@/components/dialogs'
import addAllot from '@/pages-bill/allot/add_allot'
import addAllot2 from '@/pages-bill/allot/add_allot2'
import addReceipt from '@/pages-bill/receipt/add_receipt'
import addOrder from '@/pages-devovi/sale/add_customer_order_list'
import addOrder2 from '@/pages-devovi/sale/add_customer_order_list2'
import addInvoice from '@/pages-devovi/sale/add_invoice_list'
import addInvoice2 from '@/pages-devovi/sale/add_invoice_list2'
import { screens } from '@/screens/stack'
import { useCommon } from '@/store/common'
import { tellingMore } from '../../practice-server/habits'
import { answerDialogs, companyForEach, type Company, type Fate } from '../../tests/company'
import { linesOf } from '../../tests/goodsEditor'
import { audit, cloudPrint, remove, saveBill } from './actions'
import { createBill } from './bill'
import { beforeSave } from './beforeSave'
import type { EntryScreen } from './entryScreen'
import { goodsOf } from './goods'
import { applyDefaults } from './header/defaults'
import { goOnToToday } from './header/dates'
import type { Named, PartyField } from './header/types'
import { namedOf, partyOf } from './header/values'
import { beginNew, copyAsNew, mayLeave, modify } from './life'
import { loadBill } from './loading'
import { printSource } from './printSource'
import { customer } from './sales/customer'
import { settlementOf } from './sales/settlement'
import { save } from './saving'
import { may } from './state'
import type { Bill } from './types'

// Vitest moves vi.mock above the imports, so the modules under test already get this send when
// they load.
vi.mock('@/platform/http', () => ({ send: vi.fn() }))
// With spy the dialogs keep their own code and record their calls, so a test can count alerts and
// still give a single question an answer of its own.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
companyForEach((opened) => (company = opened))

/** A stored bill of the kind, open and ready to be changed. */
async function openStored(
  screen: EntryScreen,
  at = 0,
  list = 'CustomerSale_ListRep.sql',
  which = 'FApproveState = 0',
): Promise<Bill> {
  const kind = screen.kinds[at]!
  const rows = await company.report(list, { $rep_kind$: kind.kind, $rep_condi$: `and ${which}` })
  // The condition is a wish, not a promise: if no bill meets it, the first one of the kind is
  // opened. A test that depends on the condition has to check for itself. A kind without bills
  // throws at the next use of the row.
  const [any] = rows.length ? rows : await company.report(list, { $rep_kind$: kind.kind })
  const bill = createBill(kind, screen.declare(kind))
  await loadBill(bill, String(any!.FFormKey))
  // An incomplete bill can't be changed, so a load that went wrong should fail here and not at
  // some later expectation that seems to be about saving.
  expect(bill.data.incomplete).toBe('')
  return bill
}

const copyOf = async (...which: Parameters<typeof openStored>) => {
  const bill = await openStored(...which)
  // The copy keeps the lines of the stored bill but is itself new, which gives a first save
  // something to write without typing a bill from nothing.
  await copyAsNew(bill)
  return bill
}

/**
 * This throws when nothing has been saved yet, so tests that expect no request count
 * company.saves() instead.
 */
const last = () => company.saves().at(-1)!.body.list as ChangeSet[]
/**
 * One string for each set holds the table, its key field and the columns of its first row in the
 * order written. Comparing these strings therefore checks the order of tables, the order of
 * columns and the case of their names all at once.
 */
const written = () =>
  last().map(({ __updateTable, __keyFields, list: [row] }) => {
    return `${__updateTable} ${__keyFields}: ${Object.keys(row ?? {}).join(' ')}`
  })

const state = 'com_BillInfo FKey: FFormKey FKey FApproveState __type'
const log = 'sys_Logger FKey: FKey FINfoKey FModuleFuncIndex FINfoCode FType FMsg FUserKey FUserName FTime __type'
const sizes = 'com_SMInputList FKey: __type FFormKey FMaterialKey FMasterKey FColorKey FSizeKey FNum FKey'
/**
 * Lines with grids have a colour and a size in each row; the rows of saleRow below have neither,
 * so the two share no list of columns.
 */
const cells = 'FFormKey FMaterialKey FMasterKey FColorKey FSizeKey FNum FMUnit'
const saleCells = `${cells} FOriginalPrice FDiscount FPrice FUnitPrice FMoney FRemark FTempText01`
const saleRow =
  'FFormKey FKey FMaterialKey FCalcuItem02 FCalcuItem01 FOrganKey FOrderTime FMUnit FNum FOriginalPrice FDiscount' +
  ' FPrice FUnitPrice FMoney FRemark FTempText01'
const order =
  'sal_order FFormKey: FFormKey FCode FFormDate FOrganKey FDepotKey FDepotName FDepotCode FRemark FKind FTotalNum' +
  ' FTotalMoney Ftracer FLinkMan FTel FDeliveryAddr FOddMoney FOtherMoney FText04 FDeliveryDate FUpbuilderKey' +
  ' FUpbuilder FUpbuildTime FYSMoney FYS2Money __type FHandlerKey'
const transfer =
  'sto_stock FFormKey: FFormKey FCode FFormDate FOrgan1Key FOrgan2Key FRemark FKind FTotalNum FTotalMoney' +
  ' FUpbuilderKey FUpbuilder FUpbuildIP FUpbuildTime __type'
/**
 * The common beginning stops here because the two layouts part at this point: with rows FOrgan1Key
 * and FOrgan2Key follow at once, with grids they come after the details.
 */
const shipped = 'sto_Stock FFormKey: FFormKey FCode FFormDate FOrganKey'
const saleStyles = 'FFormKey FMaterialKey FMUnit FNum FOriginalPrice FDiscount FPrice FMoney FUnitPrice FRemark'

const sales = 'CustomerSale_ListRep.sql'
const orders = 'CustomerOrder_ListRep.sql'
const transfers = 'StoreAllotBill_ListRep.sql'

// The number is an index into the kinds of the screen. It is how the return is reached: addInvoice
// at 1 expects FOrgan2Key on its lines and FPayMoney in its header, at 0 FOrgan1Key and
// FRecvMoney.
test.each<[string, EntryScreen, number, string, string[]]>([
  [
    'customer order',
    addOrder,
    0,
    orders,
    [
      order,
      state,
      `sal_orderList FKey: __type ${saleCells} FKey`,
      log,
      `sal_orderList_KH FKey: __type ${saleStyles.replace('OriginalPrice', 'Originalprice')} FKey`,
      sizes,
    ],
  ],
  // This one has no handler, whose column is then left out.
  [
    'customer order 2',
    addOrder2,
    0,
    orders,
    [order.replace(' FHandlerKey', ''), state, `sal_orderList FKey: __type ${saleRow}`, log],
  ],
  [
    'shipment',
    addInvoice,
    0,
    sales,
    [
      `${shipped} FRemark FKind FTotalNum FTotalMoney FLinkMan FTel FFax Ftrman FDeliveryAddr FOtherMoney FOddMoney` +
        ' FUpbuilderKey FUpbuilder FUpbuildTime __type FHandlerKey FRecvAccKey FOrgan1Key FOrgan2Key FRecvMoney',
      state,
      `sto_StockList FKey: __type ${saleCells} FKey FOrgan1Key`,
      `sto_StockList_KH FKey: __type ${saleStyles} FKey`,
      sizes,
      log,
    ],
  ],
  [
    'customer return',
    addInvoice,
    1,
    sales,
    [
      `${shipped} FRemark FKind FTotalNum FTotalMoney FLinkMan FTel FFax Ftrman FDeliveryAddr FOtherMoney FOddMoney` +
        ' FUpbuilderKey FUpbuilder FUpbuildTime __type FHandlerKey FRecvAccKey FOrgan1Key FOrgan2Key FPayMoney',
      state,
      `sto_StockList FKey: __type ${saleCells} FKey FOrgan2Key`,
      `sto_StockList_KH FKey: __type ${saleStyles} FKey`,
      sizes,
      log,
    ],
  ],
  [
    'shipment 2',
    addInvoice2,
    0,
    sales,
    [
      `${shipped} FOrgan1Key FOrgan2Key FRemark FKind FTotalNum FTotalMoney FLinkMan FTel FFax Ftrman FDeliveryAddr` +
        ' FOtherMoney FOddMoney FUpbuilderKey FUpbuilder FUpbuildTime __type FHandlerKey FRecvAccKey FRecvMoney',
      state,
      `sto_StockList FKey: __type ${saleRow} FOrgan1Key`,
      log,
    ],
  ],
  [
    'transfer',
    addAllot,
    0,
    transfers,
    [
      transfer,
      state,
      `sto_stockList FKey: __type ${cells} FPrice FMoney FRemark FKey FOrgan1Key FOrgan2Key`,
      'sto_StockList_KH FKey: __type FFormKey FMaterialKey FMUnit FNum FPrice FMoney FRemark FKey',
      sizes,
      log,
    ],
  ],
  [
    'transfer 2',
    addAllot2,
    0,
    transfers,
    [
      transfer,
      state,
      'sto_stockList FKey: __type FFormKey FKey FMaterialKey FOrgan1Key FOrgan2Key FCalcuItem02 FSpec FMUnit FNum' +
        ' FPrice FMoney FAccountFlag FRemark',
      log,
    ],
  ],
])('a first save of a %s writes its tables in their order', async (_, screen, at, list, expected) => {
  expect(await save(await copyOf(screen, at, list))).toBe(true)
  expect(written()).toEqual(expected)
})

/** The customer that the bill has now was picked in the place of the former one. */
const chosen = (bill: Bill, former: Named) =>
  bill.extras.forEach((extra) => beforeSave(bill, extra.chosen?.(bill, customer, former)))

/**
 * The rows are counted as the company holds them, not as the bill does, so a write that was
 * carried out twice shows as a higher number than bill.lines.count.
 */
const rowsOf = async (bill: Bill) =>
  (await company.rows('CustomerSale_KhListEdit.Sql', { $rep_kind$: '1003', $rep_key$: `'${bill.data.formKey}'` }))
    .length

test('a later save updates what stands, and five taps are one', async () => {
  const bill = await openStored(addInvoice)
  await modify(bill)
  // All five saves begin before the first has an answer. One may return true; the others must
  // return something falsy and send nothing.
  expect((await Promise.all([1, 2, 3, 4, 5].map(() => save(bill)))).filter(Boolean)).toHaveLength(1)
  expect(company.saves()).toHaveLength(1)
  // Each set is reduced to its distinct kinds of change, so a set that mixed them would read
  // 'update,insert' and fail. Six sets are expected, and only the log, which comes last, is an
  // insert.
  const types = last().map(({ list }) => [...new Set(list.map(({ __type }) => __type))].join())
  expect(types).toEqual(['update', 'update', 'update', 'update', 'update', 'insert'])
  expect(last().at(-1)!.list[0]).toMatchObject({ FType: { newValue: '修改' }, FMsg: { newValue: '' } })
})

/** What becomes of writes from now on, and of the queries behind the first of them. */
function breakNetwork(ofWrites: Fate, ofQueries: Fate = 'answered'): void {
  // Queries are answered until the first write goes out, so a save can still get its number and
  // make its checks. From then on they meet ofQueries, which is how the check after a doubtful
  // write is made to succeed or to fail.
  let written = false
  company.fate = (route) => {
    if (!route.includes('db_update') && !route.includes('db_exec')) return written ? ofQueries : 'answered'
    written = true
    return ofWrites
  }
}

const mendNetwork = () => (company.fate = () => 'answered')
/**
 * Alerts and toasts go into one string, so a test needn't know which of the two brought a message.
 * Questions put by ask are not in it.
 */
const told = () => JSON.stringify([vi.mocked(alert).mock.calls, vi.mocked(toast).mock.calls])

async function reopen(bill: Bill): Promise<Bill> {
  // A second bill with the same declaration is loaded by key alone. What it shows was really
  // stored, and it can also play the part of another phone that has the same bill open.
  const again = createBill(bill.kind, bill.declared)
  await loadBill(again, bill.data.formKey)
  return again
}

/** The lines as the user types into them. */

test.each<[Fate, Fate, string]>([
  ['lost', 'answered', '保存失败'],
  ['blocked', 'answered', '保存失败'],
  ['unanswered', 'answered', '保存成功'],
  ['twice', 'answered', '保存成功'],
  ['twice', 'lost', '请求失败'],
  ['refused', 'answered', '请求失败'],
  ['broken', 'answered', 'disk full'],
  ['broken', 'lost', '保存结果未知'],
  ['unanswered', 'lost', '保存结果未知'],
  ['lost', 'lost', '保存结果未知'],
])('a save that is %s, its check %s, says %s; repeated, it doubles nothing', async (write, check, text) => {
  const bill = await copyOf(addInvoice)
  const before = bill.lines.totals
  breakNetwork(write, check)
  // Only a confirmed save returns true. An unknown result counts as false, although the rows may
  // have been stored.
  expect(await save(bill)).toBe(text === '保存成功')
  expect(told()).toContain(text)
  // Exactly one message in all: neither silence nor an alert followed by a toast.
  expect(vi.mocked(alert).mock.calls.length + vi.mocked(toast).mock.calls.length).toBe(1)
  expect(bill.lines.totals).toEqual(before)
  await mayLeave(bill)
  // The warning on leaving depends on the check alone. Even a save refused at first would bring it
  // if the check after it were lost, because nobody then knows what is stored.
  expect(JSON.stringify(vi.mocked(ask).mock.calls).includes('可能已保存')).toBe(check === 'lost')
  // The number is noted after the first try and must survive the second; a repeat under a new
  // number would look like another bill.
  const { code } = bill.data

  mendNetwork()
  await modify(bill)
  expect(await save(bill)).toBe(true)
  expect(bill.data.code).toBe(code)
  // If the first write did arrive, the repeat has to meet the same rows again. Inserted once more,
  // they would give twice the count.
  expect(await rowsOf(bill)).toBe(bill.lines.count)
  expect((await reopen(bill)).lines.totals).toEqual(before)
})

test('a proxy that answers a request for a number fails the save, and blames no rule', async () => {
  const bill = await copyOf(addInvoice)
  // Everything but the request for a number is answered, so the failure can have no other cause.
  company.fate = (route) => (route.includes('makecode') ? 'blocked' : 'answered')
  expect(await save(bill)).toBe(false)
  expect(alert).toHaveBeenCalledWith(expect.stringContaining('请求失败'), { title: '保存失败' })
})

test('a clerk who may not audit reads of his save before he reads of the refused audit', async () => {
  const bill = await copyOf(addInvoice)
  // As the messages below show, this setting makes an audit follow the save, and the empty list of
  // permissions then has it refused.
  useCommon().systemParams[13201]!.FValue = 1
  useCommon().SET_SYSTEMPERMISSIONS([])
  await saveBill(bill)
  expect(toast).toHaveBeenLastCalledWith('保存成功', 'success')
  // The refusal comes some time after saveBill has ended, so it is polled for up to three seconds.
  await vi.waitFor(() => expect(toast).toHaveBeenLastCalledWith('暂无权限'), 3000)

  await modify(bill)
  await saveBill(bill)
  beginNew(bill)
  // The new bill is begun before the delayed audit is due. After 1.3 seconds the success message
  // must still be the last one, which means that the audit did not go on for a bill already left.
  await new Promise((done) => setTimeout(done, 1300))
  expect(toast).toHaveBeenLastCalledWith('保存成功', 'success')
})

test.each<[Fate, Fate, isToday: boolean]>([
  ['refused', 'answered', true],
  ['lost', 'lost', false],
])(
  'after the night, a new bill whose save was %s, its check %s, is one of today: %s',
  async (write, check, isToday) => {
    const bill = await copyOf(addInvoice)
    const { date } = bill.data
    breakNetwork(write, check)
    expect(await save(bill)).toBe(false)
    // Only Date is faked, and it moves on by 24 × 60 × 60 × 1000 = 86,400,000 ms. Timers stay
    // real, so work that waits for them is not held up.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 60 * 60 * 1000 })
    goOnToToday(bill)
    vi.useRealTimers()
    // After a refusal nothing is stored, so the bill may take the new date. After a lost write and
    // a lost check it may be stored under the old date, and has to keep it.
    expect(bill.data.date !== date).toBe(isToday)
  },
)

test('a lost update that changes nothing is not taken for done', async () => {
  const bill = await openStored(addInvoice)
  await modify(bill)
  // The check is answered here, and since nothing was typed, the stored bill looks just like the
  // one that was to be written. Equal contents alone must not pass for a save that arrived.
  breakNetwork('lost')
  expect(await save(bill)).toBe(false)
})

test.each<[string, Fate, Fate, string]>([
  ['审核', 'unanswered', 'answered', '审核成功'],
  ['审核', 'twice', 'answered', '审核成功'],
  ['审核', 'blocked', 'answered', '审核失败'],
  ['审核', 'unanswered', 'lost', '无法确认审核'],
  ['删除', 'unanswered', 'answered', '删除成功'],
  ['删除', 'twice', 'answered', '删除成功'],
  ['删除', 'lost', 'answered', '删除失败'],
])('%s that is %s, its check %s, says %s', async (action, write, check, text) => {
  const bill = await openStored(addInvoice)
  breakNetwork(write, check)
  // Only the deletion needs a yes to its question. The answer serves one call, so any further
  // question gets the usual one.
  if (action === '删除') vi.mocked(ask).mockResolvedValueOnce(true)
  await (action === '删除' ? remove : audit)(bill)
  expect(told()).toContain(text)
  // The bill takes on the approval only when the audit is confirmed. With the check lost it stays
  // at 0, even though the write was carried out.
  expect(bill.data.approval).toBe(text === '审核成功' ? 1 : 0)
})

function moveQuantity(bill: Bill): void {
  const { cells } = linesOf(bill)[0]!
  // The first cell with a number other than 0 swaps with the first empty or zero one: '5', '', '3'
  // becomes '', '5', '3'. The total stays 8, so only a comparison of sizes can notice. The line
  // must have a cell of both sorts, or findIndex gives -1.
  const [from, to] = [cells.findIndex(Number), cells.findIndex((text) => !Number(text))]
  ;[cells[from], cells[to]] = ['', cells[from]!]
}

test.each<[string, (bill: Bill) => unknown]>([
  ['a quantity', (bill) => (linesOf(bill)[0]!.cells[0] = '77')],
  ['the size of a quantity, with the same totals', moveQuantity],
  ['the remark', (bill) => (bill.data.texts.remark = '急')],
  ['the sale type', (bill) => (linesOf(bill)[0]!.values.saleType = '补单')],
  ['the order of a style', (bill) => (linesOf(bill)[0]!.order = { formKey: '{ORDER}', code: 'DD1' })],
  ['the list price', (bill) => (linesOf(bill)[0]!.values.listPrice = '987')],
  ['the discount', (bill) => (linesOf(bill)[0]!.values.discount = '9.9')],
  ['a digit of a card', (bill) => (settlementOf(bill).lines.value[0]!.remark = '6222020200112233454')],
])('after another phone has changed %s, this one neither audits nor saves', async (_, change) => {
  const mine = await copyOf(addInvoice, 0, sales, 'FRecvMoney > 0')
  // This text and the one in the last case differ by 9. Doubles of that size lie 1024 apart, and
  // both texts would round to the same one, so the change is seen only if they are compared as
  // text.
  settlementOf(mine).lines.value[0]!.remark = '6222020200112233445'
  // An empty cell is made here for moveQuantity to move a quantity into.
  linesOf(mine)[0]!.cells[1] = ''
  await save(mine)
  const theirs = await reopen(mine)
  await modify(theirs)
  change(theirs)
  expect(await save(theirs)).toBe(true)

  // Earlier requests are dropped, so that any update found below must come from this phone after
  // the other one's save.
  company.sent.length = 0
  await audit(mine)
  await modify(mine)
  expect(await save(mine)).toBe(false)
  expect(company.sent.filter(({ route }) => route.includes('db_update'))).toEqual([])
  // One alert belongs to the audit and one to the save; modify between them adds none.
  expect(vi.mocked(alert).mock.calls.map(([text]) => text)).toEqual(Array(2).fill('当前单据已被其他人修改，请重新打开'))
})

test.each(
  [addInvoice, addInvoice2, addOrder, addOrder2, addAllot, addAllot2].map((screen, at) => [at, screen] as const),
)('a phone’s own saves are no change by another (%i)', async (at, screen) => {
  // The shift halves the index: screens 0 and 1 take the sales list, 2 and 3 the orders, 4 and 5
  // the transfers.
  const bill = await copyOf(screen, 0, [sales, orders, transfers][at >> 1])
  // Two rounds are needed, since the second save is compared with what the first one wrote. With
  // its three decimals, 0.333 would show a price that is rounded somewhere on the way and then
  // taken for a change by someone else.
  for (const price of ['10.1', '0.333']) {
    await modify(bill)
    linesOf(bill)[0]!.values.price = price
    expect(await save(bill)).toBe(true)
  }
  await audit(bill)
  expect(told()).not.toContain('其他人')
})

test('nothing can be changed while a bill saves, and five taps on 云打印 are one job', async () => {
  const bill = await copyOf(addInvoice)
  // The save is left running without await, because the next line has to ask while it is still
  // under way.
  const saving = save(bill)
  expect(may(bill, 'edit')).toBe(false)
  await saving
  for (let tap = 0; tap < 5; tap++) await cloudPrint(bill)
  // A print job is sent as a write and counts here too: one request for the save and one for all
  // five taps.
  expect(company.saves()).toHaveLength(2)
})

test('parts of a piece add up exactly, and amounts go as they are shown', async () => {
  const bill = await copyOf(addInvoice)
  // Every cell is emptied, then the first two are replaced, so each line holds 1.1 + 2.2. Added as
  // doubles these give 3.3000000000000003, which must not reach the total.
  for (const line of linesOf(bill)) line.cells.fill('').splice(0, 2, '1.1', '2.2')
  bill.data.texts.otherMoney = '.5'
  await save(bill)
  // Whole numbers are multiplied before the division: three lines give 99 / 10 = 9.9, where 3 ×
  // 3.3 would give 9.899999999999999. The other amount is read after the save, which has by then
  // turned '.5' into '0.5'.
  const shown = { FTotalNum: (33 * bill.lines.count) / 10, FOtherMoney: bill.data.texts.otherMoney }
  expect(last()[0]!.list[0]).toMatchObject({
    FTotalNum: { newValue: String(shown.FTotalNum) },
    FOtherMoney: { newValue: '0.5' },
  })
  expect(shown.FOtherMoney).toBe('0.5')
  expect(printSource(await reopen(bill)).totalsAgree!()).toBe(true)
})

/**
 * Writes to a table directly, past any bill, to set up a state that a test needs. The key goes as
 * value because it only finds the row; the columns go as newValue because they change.
 */
const update = (table: string, key: string, value: string, columns: Record<string, string>) =>
  company.update({
    __updateTable: table,
    __keyFields: key,
    list: [
      {
        __type: 'update',
        [key]: { value },
        ...Object.fromEntries(Object.entries(columns).map(([column, newValue]) => [column, { newValue }])),
      },
    ],
  })

test.each([
  [modify, '500'],
  [copyAsNew, '0'],
])(
  'an amount received without settlement rows is kept when a row is added and taken off again, but not in a copy (%#)',
  async (begin, received) => {
    const stored = await openStored(addInvoice, 0, sales, 'FApproveState = 0 and FRecvMoney = 0')
    // The bill chosen had received nothing, so this amount stands in the header without a
    // settlement row to account for it.
    await update('sto_Stock', 'FFormKey', stored.data.formKey, { FRecvMoney: '500' })
    const bill = await reopen(stored)
    await begin(bill)
    const { add, lines, remove, total } = settlementOf(bill)
    expect(total.value).toBe(500)
    await add()
    lines.value[0]!.money = '100'
    // As soon as there is a row, the rows alone count: 100, not 600. When it is removed, the
    // changed bill falls back to its 500, while the copy writes 0.
    expect(total.value).toBe(100)
    remove(lines.value[0]!)
    await save(bill)
    expect(last()[0]!.list[0]).toMatchObject({ FRecvMoney: { newValue: received } })
  },
)

test('a bill with a size that its style has lost can only be looked at', async () => {
  const stored = await openStored(addInvoice)
  // One saved cell of the first line is picked, and its stored row then gets a size key that the
  // style doesn't have.
  const { key } = linesOf(stored)[0]!.records.find(({ cell }) => cell.saved)!.cell
  await update('sto_StockList', 'FKey', key, { FSizeKey: '{GONE}' })
  const bill = await reopen(stored)
  await modify(bill)
  // The line is still counted although one of its sizes is unknown, and modify leaves the mode at
  // partial.
  expect([bill.data.mode, bill.lines.count]).toEqual(['partial', stored.lines.count])
  expect(vi.mocked(alert).mock.lastCall![0]).toContain('已不在货品资料中')
})

test('another warehouse shows its own stock, also when that of the former one comes late', async () => {
  const bill = await copyOf(addInvoice)
  const field = bill.declared.header.find(({ id }) => id === 'store') as PartyField
  const stores = (await company.rows('Store.sql')).map(namedOf)
  const change = (to: Named) => {
    bill.data.parties.store = to
    for (const extra of bill.extras) extra.chosen?.(bill, field, to)
  }
  const stock = () => linesOf(bill).map((line) => line.stock.join())
  const late: (() => void)[] = []
  // Each request is held open and its release is kept in late, so the replies for the first
  // warehouse can be let out after those for the second.
  company.fate = () => new Promise((done) => late.push(() => done('answered')))
  change(stores[0]!)
  // All lines must have asked before the network is mended, or a request for the first warehouse
  // could be answered at once and the late arrival would not be tried.
  await vi.waitFor(() => expect(late).toHaveLength(bill.lines.count))
  mendNetwork()
  change(stores[1]!)
  await vi.waitFor(() => expect(stock()).not.toContain(''))
  const shown = stock()
  // The old replies are released only after the new stock has been noted. If one were still taken
  // over, the last comparison would fail.
  for (const arrive of late) arrive()
  await company.close()
  expect(stock()).toEqual(shown)
})

test('the former customer’s address goes with him, and a save stops when the new one’s is lost', async () => {
  const bill = await copyOf(addInvoice)
  Object.assign(bill.data.texts, { address: '旧址', contact: '旧人', phone: '1' })
  company.fate = (_, body) => (JSON.stringify(body).includes('DeGoodsAddr') ? 'lost' : 'answered')
  chosen(bill, { key: '{FORMER}', code: '', name: '' })
  // Nothing has been awaited since the choice, so the three texts must be cleared at once and not
  // when the new address arrives.
  expect(bill.data.texts).toMatchObject({ address: '', contact: '', phone: '' })
  expect(await save(bill)).toBe(false)
  expect(told()).toMatch(/地址读取失败.*再次保存/)
  // The address query is still lost at this point. The loss stops one save with a message and lets
  // the next one through, so a missing address can't block the bill for good.
  expect(await save(bill)).toBe(true)
})

test('the address of a customer who is no longer chosen keeps no save waiting', async () => {
  const bill = await copyOf(addInvoice)
  const { key } = partyOf(bill, customer)
  // This promise never settles. A save that waited for the former customer's address would hang
  // until the test ran out of time.
  company.fate = (_, body) => (JSON.stringify(body).includes('{FORMER}') ? new Promise(() => {}) : 'answered')
  const another = { key: '{FORMER}', code: '', name: '别家' }
  bill.data.parties.customer = another
  chosen(bill, { ...another, key })
  // The bill goes back to its own customer, whose query is answered. Only the query for the
  // customer in between stays open, and it no longer concerns the bill.
  bill.data.parties.customer = { ...another, key }
  chosen(bill, another)
  expect(await save(bill)).toBe(true)
})

test('who chooses a customer again whose address was lost gets it, beside what he has typed', async () => {
  const bill = await copyOf(addInvoice)
  company.fate = (_, body) => (JSON.stringify(body).includes('DeGoodsAddr') ? 'lost' : 'answered')
  chosen(bill, { key: '{FORMER}', code: '', name: '' })
  expect(await save(bill)).toBe(false)
  mendNetwork()
  bill.data.texts.phone = '2'
  // The former customer passed here is the present one, so no text is cleared. The address that
  // was lost is read again and fills what is empty, while the phone just typed stays.
  chosen(bill, partyOf(bill, customer))
  expect(await save(bill)).toBe(true)
  expect(bill.data.texts).toMatchObject({ address: expect.stringMatching(/./) as string, phone: '2' })
})

test.each([
  ['is filled beside what stands there', { address: null, contact: '', phone: '2' }, { phone: '2' }],
  ['keeps what stands beside it', { address: '另一址', contact: '', phone: '2' }, { address: '另一址', contact: '' }],
  ['that didn’t come stays unknown', { address: undefined, contact: '' }, { address: undefined, contact: '' }],
])('an address %s when the same customer is chosen again', async (_, texts, expected) => {
  const bill = await copyOf(addInvoice)
  Object.assign(bill.data.texts, texts)
  chosen(bill, partyOf(bill, customer))
  expect(await save(bill)).toBe(true)
  // The expected values are spread last and override the filled ones. A null address counts as
  // empty and is filled with the contact; an address that stands, or an undefined one, keeps even
  // the empty contact from being filled.
  const filled = { address: expect.stringMatching(/./) as string, contact: expect.stringMatching(/./) as string }
  expect(bill.data.texts).toMatchObject({ ...filled, ...expected })
})

test.each([
  ['price', 'lost'],
  ['price', 'answered'],
  ['address', 'lost'],
  ['address', 'answered'],
] as const)('a save ends when its %s is lost, and the other, %s later, is heard of as well', async (first, later) => {
  const bill = await copyOf(addInvoice)
  const files = { price: 'WithPrice', address: 'DeGoodsAddr' }
  const other = first === 'price' ? 'address' : 'price'
  const end: Partial<Record<string, (fate: Fate) => void>> = {}
  // A promise runs its function at once, so both releases are in end, under 'price' and 'address',
  // before the first request is made.
  const ends = [first, other].map((name) => new Promise<Fate>((done) => (end[name] = done)))
  company.fate = (_, body) => {
    const asked = JSON.stringify(body)
    return asked.includes(files[first]) ? ends[0]! : asked.includes(files[other]) ? ends[1]! : 'answered'
  }
  chosen(bill, { key: '{FORMER}', code: '', name: '' })
  void goodsOf(bill).reprice()
  const saving = save(bill)
  // Only the first query ends, and the second is still open when the save is awaited. The save
  // must give up on the one failure and leave nothing marked as busy.
  end[first]!('lost')
  expect([await saving, busyWith.value]).toEqual([false, ''])
  end[other]!(later)
  await company.close()
  // The two losses are told in different ways: that of prices by a question, that of an address by
  // an alert or a toast.
  const heard = { price: JSON.stringify(vi.mocked(ask).mock.calls), address: told() }
  expect(heard[first]).toContain('读取失败')
  expect(heard[other].includes('读取失败')).toBe(later === 'lost')
})

test('who types address, contact and phone himself needs no reading of them', async () => {
  const bill = await copyOf(addInvoice)
  company.fate = (_, body) => (JSON.stringify(body).includes('DeGoodsAddr') ? 'lost' : 'answered')
  chosen(bill, { key: '{FORMER}', code: '', name: '' })
  // The texts are typed after the query has gone out. With all three filled its loss no longer
  // matters, so the first save already succeeds.
  Object.assign(bill.data.texts, { address: '另一址', contact: '李四', phone: '2' })
  expect(await save(bill)).toBe(true)
})

test('default values that hang keep a new bill from being saved for ten seconds, and then fill nothing', async () => {
  const bill = await copyOf(addInvoice)
  const { parties } = bill.data
  // The copy is needed because parties is the bill's own object; compared with itself, it would
  // agree whatever the late reply did.
  const before = { ...parties }
  let arrive = () => {}
  company.fate = (_, body) =>
    JSON.stringify(body).includes('DefCfg') ? new Promise((done) => (arrive = () => done('answered'))) : 'answered'
  // Faking only the timeouts lets ten seconds pass in an instant.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // applyDefaults is handed to beforeSave, which makes the save wait for it.
  beforeSave(bill, applyDefaults(bill))
  const saved = vi.fn()
  void save(bill).then(saved)
  await vi.advanceTimersByTimeAsync(9_900)
  expect(saved).not.toHaveBeenCalled()
  // At 9,900 ms the save must still be waiting; these last 100 ms bring it to 10,000 and let it go
  // on.
  await vi.advanceTimersByTimeAsync(100)
  vi.useRealTimers()
  await vi.waitFor(() => expect(saved).toHaveBeenCalledWith(true))
  arrive()
  await company.close()
  expect(parties).toEqual(before)
})

test.each(['lines', 'settlement'] as const)(
  '%s taken off after a save without an answer go with the next',
  async (part) => {
    const bill = await copyOf(addInvoice, 0, sales, 'FRecvMoney > 0')
    const parts = { lines: bill.lines, settlement: bill.parts[1]! }
    const before = { lines: parts.lines.count, settlement: parts.settlement.count }
    // The write is carried out, but neither its answer nor the check comes back. The company then
    // holds rows of which this phone can't be sure.
    breakNetwork('unanswered', 'lost')
    await save(bill)
    mendNetwork()
    parts[part].removeAll()
    expect(await save(bill)).toBe(true)
    const reopened = await reopen(bill)
    const left = { lines: reopened.lines.count, settlement: reopened.parts[1]!.count }
    // Only the part that was emptied may be at 0. The other has to keep its count, which would be
    // higher if the second save had added its rows again.
    expect(left).toEqual({ ...before, [part]: 0 })
  },
)

test('a copy keeps the sale type that its line brings', async () => {
  const bill = await copyOf(addInvoice2)
  linesOf(bill)[0]!.values.saleType = '补单'
  await save(bill)
  for (const brings of [false, true]) {
    // The habit is added in the second round only and stays from then on, so the round without it
    // has to come first. Until the server tells the sale type, the copy has none to keep.
    if (brings) company.habits.push(tellingMore)
    const copy = await reopen(bill)
    await copyAsNew(copy)
    expect(linesOf(copy)[0]!.values.saleType).toBe(brings ? '补单' : '')
  }
})

test('a save waits for prices on the way, and stops when they are lost', async () => {
  const bill = await copyOf(addInvoice)
  company.fate = (_, body) => (JSON.stringify(body).includes('WithPrice') ? 'lost' : 'answered')
  // The new prices are not awaited, so the save begins while they are still on the way.
  void goodsOf(bill).reprice()
  expect(await save(bill)).toBe(false)
  expect(company.saves()).toHaveLength(0)
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ confirm: '重新读取' }))
})

test('a bill begun while another loads stays new', async () => {
  const [row] = await company.rows(sales, { $rep_kind$: '1003' })
  const bill = createBill(addInvoice.kinds[0], addInvoice.declare(addInvoice.kinds[0]))
  const loading = loadBill(bill, String(row!.FFormKey))
  // The replies of the load arrive for a bill that has meanwhile become another. They must be
  // dropped whole: no code, no totals, no lines and no settlement rows.
  beginNew(bill)
  await loading
  expect(bill.data).toMatchObject({ code: '', stored: false, incomplete: '', storedTotals: { quantity: 0 } })
  expect([bill.lines.count, bill.parts[1]!.count]).toEqual([0, 0])
})

test.each<Fate>(['refused', 'lost'])('a bill that is left while it loads asks and says nothing: %s', async (fate) => {
  const [row] = await company.rows(sales, { $rep_kind$: '1003' })
  const screen = new AbortController()
  const bill = createBill(addInvoice.kinds[0], addInvoice.declare(addInvoice.kinds[0]), screen.signal)
  company.fate = () => fate
  const loading = loadBill(bill, String(row!.FFormKey))
  // The signal was given to the bill when it was made, and aborting it stands for leaving the
  // screen. A failure that comes in afterwards concerns nobody, so not even a toast may appear.
  screen.abort()
  await loading
  for (const told of [alert, ask, toast]) expect(told).not.toHaveBeenCalled()
})

/**
 * These are the parameters of the scripts that delete or audit a bill directly, as another phone
 * would do behind this one's back. Each value carries its own quotes.
 */
const keysOf = ({ data }: Bill) => ({
  $rep_key$: `'${data.formKey}'`,
  $rep_Userkey$: "''",
  $rep_UserName$: "''",
  $rep_User$: "''",
})

test.each<[string, (bill: Bill) => unknown]>([
  ['保存', async (bill) => [await modify(bill), await save(bill)]],
  ['审核', (bill) => audit(bill)],
  ['打开单据', (bill) => reopen(bill)],
])('when %s finds that another phone has deleted the bill, the list below loads again', async (_, act) => {
  const bill = await openStored(addInvoice)
  const reload = vi.fn()
  // The last screen is that of the bill itself and has no reload; the one before it is the list
  // below, whose reload is watched.
  screens.value = [{ hooks: { reload } }, { hooks: {} }] as unknown as typeof screens.value
  await company.run('CustomerSale_Delete.Sql', keysOf(bill))
  await act(bill)
  // The screens are cleared before the expectation, so a failure there doesn't leave them to the
  // tests that follow.
  screens.value = []
  expect(reload).toHaveBeenCalledOnce()
})

test('a bill audited on another phone meanwhile is not saved', async () => {
  const bill = await openStored(addInvoice)
  await modify(bill)
  await company.run('CustomerSale_Aprove.Sql', keysOf(bill))
  expect(await save(bill)).toBe(false)
  expect(company.saves()).toHaveLength(0)
  expect(alert).toHaveBeenCalledWith('当前单据已审核，无法保存', expect.anything())
  // The refusal leaves the bill in editing, so what has been typed stays on the screen.
  expect(bill.data.mode).toBe('editing')
})

test.each<[string, Fate, string]>([
  ['DetailEdit', 'lost', '单据未完整加载，请重新打开'],
  ['AccountEdit', 'blocked', '单据未完整加载，请重新打开'],
  ['DetailEdit', 'refused', '服务器没有给出单据的明细，当前单据只能查看'],
  ['AccountEdit', 'refused', '服务器没有给出单据的财务(收款)，当前单据只能查看'],
])('a bill whose %s is %s can be neither changed nor saved', async (file, fate, why) => {
  // The name of the file in the body picks the one query that fails: DetailEdit for the lines,
  // AccountEdit for the settlement. The rest of the bill arrives, which is why it can still be
  // looked at.
  company.fate = (_, body) => (JSON.stringify(body).includes(file) ? fate : 'answered')
  const kind = addInvoice.kinds[0]
  const bill = createBill(kind, addInvoice.declare(kind))
  const [row] = await company.rows('CustomerSale_ListRep.sql', { $rep_kind$: '1003', $rep_condi$: 'FApproveState=0' })
  await loadBill(bill, String(row!.FFormKey))
  // This must not lead to editing: saving a bill with a part unread could be taken for the removal
  // of that part.
  await modify(bill)
  expect(bill.data).toMatchObject({ incomplete: why, mode: 'partial' })
  expect(alert).toHaveBeenCalledWith(why)
})

test('a copy books no payment that was taken off it', async () => {
  const bill = await copyOf(addInvoice, 0, sales, 'FRecvMoney > 0')
  const { lines, remove } = settlementOf(bill)
  // openStored may have fallen back to a bill without payments, and then the removal below would
  // prove nothing.
  expect(lines.value.length).toBeGreaterThan(0)
  lines.value.forEach(remove)
  await save(bill)
  // The amount in the header has to follow the rows down to 0, and not stay at that of the bill
  // copied.
  expect(last()[0]!.list[0]).toMatchObject({ FRecvMoney: { newValue: '0' } })
})

test('a payment without an amount leaves the screen with the save that leaves it out', async () => {
  const bill = await copyOf(addInvoice, 0, sales, 'FRecvMoney > 0')
  const { lines, add } = settlementOf(bill)
  const paid = lines.value.length
  await add()
  expect(lines.value).toHaveLength(paid + 1)
  expect(await save(bill)).toBe(true)
  // The row without an amount is not written, so it also goes from the screen; otherwise the bill
  // would show a payment that a reload doesn't bring back.
  expect(lines.value).toHaveLength(paid)
})

/**
 * With grids the order of a line is kept in the table of styles, with rows in the only table of
 * lines.
 */
const orderOf = { [addInvoice.kinds[0].kind]: 'sto_StockList_KH', [addInvoice2.kinds[0].kind]: 'sto_StockList' }

test.each([addInvoice, addInvoice2])(
  'with another customer a stored shipment leaves the former one’s order (%#)',
  async (screen) => {
    const bill = await copyOf(screen)
    const lines = linesOf(bill)
    lines[0]!.order = { formKey: '{ORDER}', code: 'DD1' }
    await save(bill)
    const before = bill.lines.totals
    await modify(bill)
    const former = partyOf(bill, customer)
    // Choosing the same customer again passes him as his own former one. That is no change, so the
    // order must stay.
    chosen(bill, former)
    expect(linesOf(bill)[0]!.order.code).toBe('DD1')
    bill.data.parties.customer = { key: '{OTHER}', code: '', name: '别家' }
    chosen(bill, former)
    expect(await save(bill)).toBe(true)
    const table = orderOf[bill.kind.kind]
    const { list } = last().find(({ __updateTable }) => __updateTable === table)!
    // A grid's style line is deleted with all that it held.
    expect(list[0]!.FSoFormKey).toEqual(screen === addInvoice ? { newValue: '{ORDER}' } : undefined)
    // The line that had an order is deleted and inserted anew, while the others are merely
    // updated. Its delete has to come before the insert.
    expect(list.map(({ __type }) => __type)).toEqual(['delete', 'insert', ...lines.slice(1).map(() => 'update')])
    const again = await reopen(bill)
    expect(linesOf(again).map(({ order }) => order.formKey)).toEqual(lines.map(() => ''))
    expect(again.lines.totals).toEqual(before)
    await modify(bill)
    // One more save shows that the line put in place of the old one can be updated like any stored
    // line.
    expect(await save(bill)).toBe(true)
  },
)

test('a style whose cells were all emptied comes back with its order and its list price, if the server tells', async () => {
  // Without this habit the server doesn't tell everything that is stored, and the order and list
  // price could not come back.
  company.habits.push(tellingMore)
  const bill = await copyOf(addInvoice)
  const [line] = linesOf(bill)
  line!.order = { formKey: '{ORDER}', code: 'DD1' }
  Object.assign(line!.values, { listPrice: '100', price: '80', discount: '8' })
  await save(bill)
  await modify(bill)
  // With every cell empty no size is left to carry a price, so what returns must have been stored
  // for the style itself.
  line!.cells.fill('')
  expect(await save(bill)).toBe(true)
  const [emptied] = linesOf(await reopen(bill))
  expect(emptied).toMatchObject({ order: { formKey: '{ORDER}' }, values: { listPrice: '100', price: '80' } })
})

test('a salesman who is no longer listed isn’t copied unseen', async () => {
  const bill = await openStored(addReceipt, 0, 'Receipt_ListRep.sql')
  bill.data.parties.salesman = { key: '{GONE}', code: '', name: '' }
  await copyAsNew(bill)
  await save(bill)
  // The column must be absent altogether; a key sent without a name on the screen would be one
  // that the user never saw.
  expect(last()[0]!.list[0]).not.toHaveProperty('FTRManKey')
})

test('a balance whose reply is lost after a save isn’t that from before, and is asked for again to be printed', async () => {
  const bill = await copyOf(addInvoice)
  // The first balance must have arrived before the save, or the dash seen afterwards could simply
  // mean that none had come yet.
  await vi.waitFor(() => expect(printSource(bill).values.NowArrears).not.toBe('—'))
  company.fate = (_, body) => (JSON.stringify(body).includes('GetOrganEndMoney') ? 'lost' : 'answered')
  await save(bill)
  expect(printSource(bill).values.NowArrears).toBe('—')
  const late = printSource(bill).late!
  // Each call of arrive asks again: it gives false while the reply is lost and true once it has
  // come. The values are then read from a new printSource.
  expect(await late.arrive()).toBe(false)
  company.fate = () => 'answered'
  expect(await late.arrive()).toBe(true)
  expect(printSource(bill).values.NowArrears).not.toBe('—')
})

test('a customer’s debts leave the screen with him, before the default values of the next bill have come', async () => {
  const bill = await copyOf(addInvoice)
  await save(bill)
  // A function is used because the debt has to be read anew each time; a value kept from before
  // would not show the change.
  const owed = () => printSource(bill).values.FinalArrears
  await vi.waitFor(() => expect(Number(owed())).toBeGreaterThan(0))
  beginNew(bill)
  // Nothing is awaited after beginNew, so the debt must be gone at once and not when some reply
  // replaces it.
  expect(owed()).toBe(0)
})

test('a stored shipment without an account names none; one that is changed gets the first', async () => {
  const stored = await openStored(addInvoice)
  await update('sto_Stock', 'FFormKey', stored.data.formKey, { FRecvAccKey: '' })
  const bill = await reopen(stored)
  // Merely opening the bill must not suggest an account that was not stored.
  expect(bill.data.parties.account!.name).toBeFalsy()
  await modify(bill)
  // The name is polled for, since the account may be filled in after modify has ended.
  await vi.waitFor(() => expect(bill.data.parties.account!.name).toBe('现金'))
})
