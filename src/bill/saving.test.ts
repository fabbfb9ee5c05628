import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ChangeSet } from '@/api/comm'
import { alert, ask } from '@/components/dialogs'
import addAllot from '@/pages-bill/allot/add_allot'
import addAllot2 from '@/pages-bill/allot/add_allot2'
import addOrder from '@/pages-devovi/sale/add_customer_order_list'
import addOrder2 from '@/pages-devovi/sale/add_customer_order_list2'
import addInvoice from '@/pages-devovi/sale/add_invoice_list'
import addInvoice2 from '@/pages-devovi/sale/add_invoice_list2'
import { send } from '@/platform/http'
import { openCompany } from '../../tests/company'
import { createBill } from './bill'
import type { EntryScreen } from './entryScreen'
import type { GoodsLines } from './goods/types'
import { beginNew, copyAsNew, modify } from './life'
import { loadBill } from './loading'
import { save } from './saving'
import type { Bill } from './types'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/components/dialogs', async (real) => ({
  ...(await real<object>()),
  alert: vi.fn(() => Promise.resolve()),
  ask: vi.fn(() => Promise.resolve(false)),
  toast: vi.fn(),
  loading: vi.fn(),
  hideLoading: vi.fn(),
}))

let company: Awaited<ReturnType<typeof openCompany>>
beforeEach(async () => {
  vi.clearAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  company = await openCompany(send)
})
afterEach(() => company.close())

/** A stored bill of the kind, open and ready to be changed. */
async function openStored(
  screen: EntryScreen,
  at = 0,
  list = 'CustomerSale_ListRep.sql',
  which = 'FApproveState = 0',
): Promise<Bill> {
  const kind = screen.kinds[at]!
  const rows = await company.rows(list, { $rep_kind$: kind.kind, $rep_condi$: `and ${which}` })
  const [any] = rows.length ? rows : await company.rows(list, { $rep_kind$: kind.kind })
  const bill = createBill(kind, screen.declare(kind))
  await loadBill(bill, String(any!.FFormKey))
  expect(bill.data.incomplete).toBe('')
  return bill
}

const copyOf = async (...which: Parameters<typeof openStored>) => {
  const bill = await openStored(...which)
  await copyAsNew(bill)
  return bill
}

const last = () => company.saves().at(-1)!.body.list as ChangeSet[]
const written = () =>
  last().map(({ __updateTable, __keyFields, list: [row] }) => {
    return `${__updateTable} ${__keyFields}: ${Object.keys(row ?? {}).join(' ')}`
  })

const state = 'com_BillInfo FKey: FFormKey FKey FApproveState __type'
const log = 'sys_Logger FKey: FKey FINfoKey FModuleFuncIndex FINfoCode FType FMsg FUserKey FUserName FTime __type'
const sizes = 'com_SMInputList FKey: __type FFormKey FMaterialKey FMasterKey FColorKey FSizeKey FNum FKey'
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
const shipped = 'sto_Stock FFormKey: FFormKey FCode FFormDate FOrganKey'
const saleStyles = 'FFormKey FMaterialKey FMUnit FNum FOriginalPrice FDiscount FPrice FMoney FUnitPrice FRemark'

const sales = 'CustomerSale_ListRep.sql'
const orders = 'CustomerOrder_ListRep.sql'
const transfers = 'StoreAllotBill_ListRep.sql'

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

const rowsOf = async (bill: Bill) =>
  (await company.rows('CustomerSale_KhListEdit.Sql', { $rep_kind$: '1003', $rep_key$: `'${bill.data.formKey}'` }))
    .length

test('a later save updates what stands, and five taps are one', async () => {
  const bill = await openStored(addInvoice)
  await modify(bill)
  expect((await Promise.all([1, 2, 3, 4, 5].map(() => save(bill)))).filter(Boolean)).toHaveLength(1)
  expect(company.saves()).toHaveLength(1)
  const types = last().map(({ list }) => [...new Set(list.map(({ __type }) => __type))].join())
  expect(types).toEqual(['update', 'update', 'update', 'update', 'update', 'insert'])
  expect(last().at(-1)!.list[0]).toMatchObject({ FType: { newValue: '修改' }, FMsg: { newValue: '' } })
})

test.each(['lost', 'unanswered'] as const)(
  'a save that stays %s can be repeated, and doubles nothing',
  async (fate) => {
    const bill = await copyOf(addInvoice)
    const before = bill.lines.totals
    company.fate = (_, body) => (JSON.stringify(body).includes('__updateTable') ? fate : 'answered')
    expect(await save(bill)).toBe(false)
    expect(vi.mocked(alert).mock.lastCall![1]).toMatchObject({ title: '保存失败' })
    expect(bill.lines.totals).toEqual(before)
    const { code } = bill.data

    company.fate = () => 'answered'
    expect(await save(bill)).toBe(true)
    expect(bill.data.code).toBe(code)
    expect(await rowsOf(bill)).toBe(bill.lines.count)
    const reopened = createBill(bill.kind, bill.declared)
    await loadBill(reopened, bill.data.formKey)
    expect(reopened.lines.totals).toEqual(before)
  },
)

test.each(['lines', 'settlement'] as const)(
  '%s taken off after a save without an answer go with the next',
  async (part) => {
    const bill = await copyOf(addInvoice, 0, sales, 'FRecvMoney > 0')
    const parts = { lines: bill.lines, settlement: bill.parts[1]! }
    const before = { lines: parts.lines.count, settlement: parts.settlement.count }
    company.fate = (_, body) => (JSON.stringify(body).includes('__updateTable') ? 'unanswered' : 'answered')
    await save(bill)
    company.fate = () => 'answered'
    parts[part].removeAll()
    expect(await save(bill)).toBe(true)
    const reopened = createBill(bill.kind, bill.declared)
    await loadBill(reopened, bill.data.formKey)
    const left = { lines: reopened.lines.count, settlement: reopened.parts[1]!.count }
    expect(left).toEqual({ ...before, [part]: 0 })
  },
)

test('a save waits for prices on the way, and stops when they are lost', async () => {
  const bill = await copyOf(addInvoice)
  company.fate = (_, body) => (JSON.stringify(body).includes('WithPrice') ? 'lost' : 'answered')
  void (bill.lines as GoodsLines).reprice()
  expect(await save(bill)).toBe(false)
  expect(company.saves()).toHaveLength(0)
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ confirm: '重新读取' }))
})

test('a bill begun while another loads stays new', async () => {
  const [row] = await company.rows(sales, { $rep_kind$: '1003' })
  const bill = createBill(addInvoice.kinds[0], addInvoice.declare(addInvoice.kinds[0]))
  const loading = loadBill(bill, String(row!.FFormKey))
  beginNew(bill)
  await loading
  expect(bill.data).toMatchObject({ code: '', stored: false, incomplete: '', storedTotals: { quantity: 0 } })
  expect([bill.lines.count, bill.parts[1]!.count]).toEqual([0, 0])
})

test('a bill audited on another phone meanwhile is not saved', async () => {
  const bill = await openStored(addInvoice)
  await modify(bill)
  const keys = { $rep_key$: `'${bill.data.formKey}'`, $rep_Userkey$: "''", $rep_UserName$: "''", $rep_User$: "''" }
  await company.run('CustomerSale_Aprove.Sql', keys)
  expect(await save(bill)).toBe(false)
  expect(company.saves()).toHaveLength(0)
  expect(alert).toHaveBeenCalledWith('当前单据已审核，无法保存', expect.anything())
  expect(bill.data.mode).toBe('editing')
})

test('a bill that arrived in part can be neither changed nor saved', async () => {
  company.fate = (_, body) => (JSON.stringify(body).includes('DetailEdit') ? 'lost' : 'answered')
  const kind = addInvoice.kinds[0]
  const bill = createBill(kind, addInvoice.declare(kind))
  const [row] = await company.rows('CustomerSale_ListRep.sql', { $rep_kind$: '1003' })
  await loadBill(bill, String(row!.FFormKey))
  await modify(bill)
  expect(bill.data).toMatchObject({ incomplete: '单据未完整加载，请重新打开', mode: 'saved' })
  expect(alert).toHaveBeenCalledWith('单据未完整加载，请重新打开')
})
