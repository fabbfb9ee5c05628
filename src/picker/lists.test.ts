/*
 * Mounts list and picker screens over a mocked `post` and checks what they ask of the server and
 * what they hand back to their opener. Each test calls `show`, which opens a route on the screen
 * stack, mounts its component and returns helpers to tap and type. The mock notes the queries in
 * `asked` and the calls in `calls`, and answers each with the same two `rows`. Fields that a test
 * adds to `rows` stay there for the tests after it.
 */
import { createApp, type App } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import type { Params, QueryEnvelope } from '@/api/comm'
import type { KnownRoute } from '@/screens/routes'
import { close, open, screens, top } from '@/screens/stack'
import { screenKey } from '@/screens/useScreen'
import { storage } from '@/platform/storage'
import { globalData } from '@/store/login'
import type { Options } from '@/utils/request'
import type { Row } from '@/utils/rows'

const asked: QueryEnvelope['list'][number]['sql'][] = []
/**
 * Not emptied between tests, unlike `asked`, so a test can only look for calls that no earlier
 * test made.
 */
const calls: { call: string; callerTellsRefusal?: boolean }[] = []
/**
 * The colours of 甲 stand as 10, 2 to show that they get sorted; the empty FColorList of 乙 is one
 * that can't be read.
 */
const rows: Row[] = [
  { FKey: 'a', FCode: '2', FName: '甲', FColorList: '[{"FCode":"10"},{"FCode":"2"}]', FSizeList: '[]' },
  { FKey: 'b', FCode: '1', FName: '乙', FColorList: '', FSizeList: '[]' },
]
/**
 * Narrows the list to exactly one query, so that the mock can take it apart without a check for
 * undefined.
 */
type Envelope = QueryEnvelope & { list: [QueryEnvelope['list'][number]] }
vi.mock('@/utils/request', async (original) => ({
  ...(await original<object>()),
  post: (url: string, { list: [{ sql }] }: Envelope, { callerTellsRefusal }: Options) => {
    asked.push(sql)
    // Gives texts such as "db_exec BankDelete.Sql 'b'"; a query without a key ends in "undefined".
    calls.push({ call: `${url.split('/').at(-1)} ${sql.file} ${sql.rep_params?.$rep_key$}`, callerTellsRefusal })
    return Promise.resolve({ __result: 0, main: { rows }, main_RecordCount: rows.length })
  },
}))

/**
 * Answers the open question. Until a test calls it the question stays unanswered, so the test can
 * look at the state before the user agrees.
 */
let confirm: (yes: boolean) => void
vi.mock('@/components/dialogs', async (original) => ({
  ...(await original<object>()),
  ask: () => new Promise((answer) => (confirm = answer)),
}))

// A sheet of choices is answered at once with the first choice.
vi.mock('@/components/sheets', () => ({ chooseOne: () => Promise.resolve(0) }))

vi.mock('@/common/stylePicture', () => ({ replaceStylePicture: () => Promise.resolve('new.jpg') }))

let app: App | undefined
// The first screen is left on the stack, and `show` opens it only when there is none. The queries
// must go, because the tests look for the first one of their own list.
afterEach(() => {
  app?.unmount()
  document.body.innerHTML = ''
  asked.length = 0
  while (screens.value.length > 1) close()
})

/** Opens a list over a first screen, and gives its page and the answer that its opener will get. */
async function show(route: string, params: Row = {}) {
  globalData.SysVer = { FVerId: '2262' } as typeof globalData.SysVer
  if (!top()) void open('/pages/web/web')
  const answer = open(route as KnownRoute, params)
  const screen = top()!
  // The component may be loaded only when its route is first opened, which can take long, hence
  // the generous limit.
  await vi.waitUntil(() => screen.component, { interval: 2, timeout: 15000 })
  app = createApp(screen.component!).provide(screenKey, screen)
  const page = document.body.appendChild(document.createElement('div'))
  app.mount(page)
  await vi.waitFor(() => expect(page.textContent).not.toContain('加载中'), { interval: 2 })
  const tap = async (text: string) => {
    // The elements come in document order, so the last match is the innermost of nested ones.
    // Where both rows have a button with the text, it is that of 乙.
    const all = [...page.querySelectorAll<HTMLElement>('button, article, label')]
    all
      .filter((element) => element.textContent?.includes(text))
      .at(-1)!
      .click()
    // Yields once, so that pending promises and Vue's rendering can go on.
    await vi.waitFor(() => {})
  }
  const type = async (text: string) => {
    const field = page.querySelector('input')!
    field.value = text
    // Setting `value` from a script fires no event, so the one that the field listens for is sent
    // by hand.
    field.dispatchEvent(new Event('input'))
    await vi.waitFor(() => {})
  }
  return { page, answer, screen, tap, type }
}

const byKey = 'FCode DESC'
const CNP = 'FCode FName FPyName'
const CN = 'FCode FName'
const code = 'FMaterialCode DESC'
/**
 * The quote in the customer's key shows whether it is doubled on its way into the SQL.
 */
const order = { select: 'true', customer: "O'N", kind: '1003' }

/**
 * `own` holds the parameters a list sends besides search and order. Empty `columns` mark a picker
 * whose first query is checked as a whole, without a search.
 */
type Case = [route: string, given: Row, file: string, own: Params, columns: string, order?: string, type?: string]
const lists: Case[] = [
  ['/pages-devovi/base/base_items', { kind: '51' }, 'BaseItemList.sql', { $rep_Kind$: '51' }, CNP, byKey],
  ['/pages-devovi/base/base_btype', { kind: 'CK' }, 'OrganInfoList.sql', { $rep_OrganKind$: "'CK'" }, CN, byKey],
  ['/pages-devovi/base/customer', {}, 'Customer.sql', {}, CNP, byKey],
  ['/pages-devovi/base/bank', {}, 'BankList.sql', { $rep_Kind$: '30' }, CNP, byKey],
  ['/pages-devovi/base/bank_acc', {}, 'AccBankList.sql', { $rep_Kind$: '31' }, CNP, byKey],
  ['/pages-devovi/base/model', {}, 'Material2.sql', {}, CNP, byKey],
  ['/pages-devovi/base/model', { type: '2' }, 'Material.sql', {}, CNP, byKey],
  ['/pages-devovi/base/goods_information', {}, 'MaterialInfoDetailRep.Sql', {}, 'FMaterialName FMaterialCode', code],
  [
    '/pages-devovi/base/material_information',
    {},
    'RawMaterialInfoDetailRep.Sql',
    { $rep_Kind$: '100' },
    'FMaterialName FMaterialCode',
    code,
  ],
  ['/pages-devovi/base/goods_select', {}, 'Material.sql', {}, CNP, byKey],
  ['/pages-devovi/base/store', {}, 'Store.sql', {}, CNP, byKey],
  ['/pages-devovi/base/suppiler', {}, 'Supplier.sql', {}, CNP, byKey],
  ['/pages-devovi/select/selectModel', {}, 'Material2.sql', {}, CNP, byKey],
  ['/pages-devovi/select/selectCustomer', {}, 'Customer.sql', {}, CNP, byKey],
  ['/pages-devovi/select/selectStore', {}, 'Store.sql', {}, CNP, byKey],
  ['/pages-devovi/select/selectColor', {}, 'Color.sql', {}, CNP, byKey],
  ['/pages-devovi/select/selectUnit', {}, 'Units.sql', {}, CNP, byKey],
  ['/pages-devovi/select/selectOrder', order, 'CustomerOrderList.sql', {}, 'FOrderCode'],
  [
    '/pages-devovi/select/selectCustomerOrder',
    order,
    'GetRunningOrganOrderList.sql',
    { $rep_OrganKey$: "'O''N'", $rep_Kind$: 1000 },
    '',
    undefined,
    'IPHONE_Bill',
  ],
  [
    '/pages-devovi/select/selectCustomerInvoice',
    order,
    'GetRunningOrganSaleList.sql',
    { $rep_OrganKey$: "'O''N'", $rep_Kind$: 1003 },
    '',
    undefined,
    'IPHONE_Bill',
  ],
  ['/pages-devovi/select/selectBtype', {}, 'Supplier.sql', {}, CN, byKey],
  ['/pages-devovi/select/selectBtype2', {}, 'Supplier.sql', {}, CN, byKey],
  ['/pages-devovi/select/selectFactory', {}, 'OutFactory.sql', {}, CN, byKey],
  ['/pages-devovi/select/selectAddress', order, 'SelCustomerDeGoodsAddr.sql', { $rep_Organkey$: "'O''N'" }, ''],
  ['/pages-bill/endSection/select_model', {}, 'Material2.sql', {}, CNP, byKey],
  ['/pages-bill/endSection/select_store', {}, 'Click_StorageEx.sql', {}, CN],
  ['/pages-bill/endSection/select_workshop', {}, 'Click_MakeCenter.Sql', { $rep_index$: 20103 }, CN],
  ['/pages-bill/cashBank/select_bank', {}, 'Click_Bank.Sql', {}, CNP, undefined, 'IPHONE_COMM'],
  ['/pages-bill/cashBank/select_open_acc_bank', {}, 'Click_FOpeningAccBank.Sql', {}, CNP, undefined, 'IPHONE_COMM'],
  ['/pages/select/selectModel', {}, 'Material2.sql', {}, CNP, byKey],
  ['/pages/select/selectStore', {}, 'Store.sql', {}, CNP, byKey],
  ['/pages/select/selectColor', {}, 'Color.sql', {}, CNP, byKey],
  ['/pages/select/selectSize', {}, 'Size.sql', {}, CNP, byKey],
  ['/pages/select/selectSuppiler', {}, 'Supplier.sql', {}, CNP, byKey],
  ['/pages/select/selectSingleSuppiler', {}, 'Supplier.sql', {}, CNP, byKey],
  ['/pages/select/selectSuppilerC', {}, 'OutFactory.sql', {}, CNP, byKey],
  ['/pages/select/selectSingleCustomer', {}, 'Customer.sql', {}, CNP, byKey],
  ['/pages/select/selectProduceCenter', {}, 'ProduceCenter.sql', {}, 'FPyName', byKey],
  ['/pages/select/selectMaterial', {}, 'Material.sql', {}, CNP, byKey],
]

/**
 * Conditions that these lists put before the search in place of the plain "1=1".
 */
const always: Record<string, string> = {
  'CustomerOrderList.sql': "1=1 and FOrganKey ='O''N' and Fkind ='1003'",
  'Click_StorageEx.sql': 'FIndex =10101',
}

it.each(lists)('%s %o asks for %s', async (route, given, file, own, columns, orderBy, type = 'IPHONE_Comm') => {
  const { type: enter, tap } = await show(route, given)
  // Looked up by file, because a screen may ask for other things as well, such as the totals of
  // the goods lists.
  const first = asked.find((sql) => sql.file === file)!
  expect(first.type).toBe(type)
  if (!columns) return expect(first).toEqual({ file, type, rep_params: own })

  // The blanks around the text must go and its quote must be doubled, which leaves a''b in the
  // condition.
  await enter(" a'b ")
  await tap('搜索')
  // The two lists sorted by FMaterialCode are those of goods and materials, which load 10 rows at
  // a time.
  const size = orderBy === code ? 10 : 20
  const terms = columns.split(' ').map((column) => `${column} LIKE '%a''b%'`)
  // Several columns are joined by "or" and need brackets, since "and" binds more tightly; a single
  // column goes without.
  const found = terms.length > 1 ? `(${terms.join(' or ')})` : terms[0]
  const sorted = orderBy ? { $rep_orderby$: orderBy } : {}
  expect(asked.filter((sql) => sql.file === file).at(-1)).toEqual({
    file,
    type,
    page: { type: 1, index: 0, size },
    rep_params: { ...own, $rep_condi$: `and ${always[file] ?? '1=1'} and ${found}`, ...sorted },
  })
})

// The deletions go through different endpoints, so each row names both the endpoint and the file.
it.each([
  ['base_items?kind=51', 'db_query BaseItemDelete.Sql'],
  ['base_btype?kind=CK', 'db_exec OrganInfoDelete.Sql'],
  ['customer', 'db_query OrganDelete.Sql'],
  ['bank', 'db_exec BankDelete.Sql'],
  ['bank_acc', 'db_exec AccBankDelete.Sql'],
  ['goods_information', 'db_update MaterialDelete.Sql'],
  ['material_information', 'db_exec RawMaterialDelete.Sql'],
])('%s deletes by %s, once the user has confirmed, and tells a refusal itself', async (name, file) => {
  const { tap } = await show(`/pages-devovi/base/${name}`)
  await tap('删除')
  const deletion = { call: `${file} 'b'`, callerTellsRefusal: true }
  // Nothing may be sent while the question is still open.
  expect(calls).not.toContainEqual(deletion)
  confirm(true)
  await vi.waitFor(() => expect(calls).toContainEqual(deletion))
})

it('hands ticked rows back with what the opener sent along', async () => {
  // Travels to the picker as encoded JSON in a parameter and must come back whole, with `fuzzy`
  // added.
  const option = { eventName: 'customerList', index: 3 }
  const selectOption = encodeURIComponent(JSON.stringify(option))
  const { answer, tap } = await show('/pages-devovi/base/customer', { select: 'true', selectOption })
  await tap('乙')
  await tap('确定')
  expect(await answer).toEqual({ data: [rows[1]], option: { ...option, fuzzy: false } })
})

it('hands the typed text back as it is, when it is meant instead of rows', async () => {
  const { answer, page, tap, type } = await show('/pages-devovi/base/model', { select: 'true' })
  // Ticked first, to show that the typed text wins over a ticked row once the switch is on.
  await tap('乙')
  page.querySelector<HTMLElement>('[role=switch]')!.click()
  // Quotes and the percent sign must come back unchanged, since this text is an answer and not yet
  // part of a query.
  await type('50% "O\'N"')
  await tap('确定')
  const text = '50% "O\'N"'
  expect(await answer).toEqual({ data: [{ FCode: text, FName: text }], option: { fuzzy: true } })
})

it("gives a bill a style ready for its lines, and no style whose colours can't be read", async () => {
  const { answer, screen, tap } = await show('/pages-devovi/select/selectModel', { type: 'add', current: 1 })
  await tap('乙')
  expect(document.body.textContent).toContain('该款号色号列表有误，请联系启澜软件！')
  // The picker stays open after the message, so the user can choose another style.
  expect(top()).toBe(screen)
  await tap('甲')
  expect(await answer).toMatchObject({
    data: [{ FKey: 'a', FColorList: '[{"FCode":"2"},{"FCode":"10"}]' }],
    option: { type: 'add', current: 1 },
  })
})

// Both types name the chosen order in `option`, but only "add" also hands over its row; for "edit"
// the data must be empty.
it.each([
  ['add', { data: [{ FKey: 'a' }] }],
  ['edit', { data: [] }],
])('takes a line of an order: %s', async (type, expected) => {
  // The shared rows have no order fields of their own, so the first one is made into order D1
  // here.
  rows[0]!.FSOFormKey = 'so'
  rows[0]!.FSOFormCode = 'D1'
  const { answer, tap } = await show('/pages-devovi/select/selectCustomerOrder', { ...order, type })
  await tap('D1')
  await tap('确定')
  const option = { type, current: 0, order: { FFormKey: 'so', FOrderCode: 'D1' } }
  expect(await answer).toMatchObject({ ...expected, option })
})

it('shows an uploaded picture with its own style, and none where the next search puts another', async () => {
  const { page, tap } = await show('/pages-devovi/base/goods_information')
  // Counts the pictures in each row, so [1, 0] means that only the first style shows one.
  const pictures = () => [...page.querySelectorAll('article')].map((style) => style.querySelectorAll('img').length)
  page.querySelector<HTMLElement>('[aria-label=上传图片]')!.click()
  await vi.waitFor(() => expect(pictures()).toEqual([1, 0]))
  // The mock returns the same rows without pictures, so the uploaded one must not outlive the new
  // search.
  await tap('搜索')
  await vi.waitFor(() => expect(pictures()).toEqual([0, 0]))
})

it('shows when a shipment was made', async () => {
  // The seconds follow a dot and have a fraction; the screen must show them after a colon and
  // without it.
  rows[0]!.FFormDate = '2024-03-05 14:07.09.123'
  const { page } = await show('/pages-devovi/select/selectCustomerInvoice', order)
  expect(page.textContent).toContain('2024-03-05 14:07:09')
})

it.each([
  [{ current: 0 }, { data: [{ modelKey: 'b' }], option: { current: 0 } }],
  [{}, undefined],
])('gives a material only to a line that the opener names: %o', async (line, expected) => {
  const { answer, page, screen } = await show('/pages-devovi/base/material_information', { select: 'true', ...line })
  page.querySelectorAll('article')[1]!.click()
  // Without a line to fill no answer ever comes, so awaiting it would hang. One timer turn is
  // enough to see whether the picker has stayed open.
  await new Promise((done) => setTimeout(done))
  if (expected) expect(await answer).toMatchObject(expected)
  else expect(top()).toBe(screen)
})

it('shows one sort label for all segments, while each keeps its own order', async () => {
  const { page, tap } = await show('/pages-bill/endSection/select_model')
  // The mocked sheet picks the first field, the code, which turns its order from descending to
  // ascending.
  await tap('排序')
  await tap('从裁单选取')
  expect(page.textContent).toContain('款号(↑)')
  // One query on opening, one after the sort, and one for the other segment, which still asks in
  // its own order despite the label.
  expect(asked.map((sql) => sql.rep_params!.$rep_orderby$)).toEqual([
    byKey,
    'FCode ASC',
    'FMaterialCode,FBedOrder DESC',
  ])
})

it("lets no stored order into a query that names anything but the list's own columns", async () => {
  // A stored order would become part of the query's text, so one that doesn't fit the list's
  // columns must give way to the default.
  storage.set('sort_customer', { orderBy: 'FCode; DROP TABLE x', orderByText: 'x' })
  await show('/pages-devovi/base/customer')
  expect(asked[0]!.rep_params!.$rep_orderby$).toBe(byKey)
})
