/*
 * Runs the ledger and statement screens against a test company and checks what they query, share
 * and open. `show` mounts a screen and returns a way to tap its buttons; `asked` waits for a
 * search to end, returns its requests and empties the log, so the next look sees only newer ones.
 * Company, store and clock serve all tests, so what a test leaves behind is cleared after it.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { createApp, type App } from 'vue'
// Before what is mocked: else the screens that it loads get the real one.
import { close, open, screens, top } from '@/screens/stack'
import { shareBill } from '@/common/share'
import { toast } from '@/components/dialogs'
import { send } from '@/platform/http'
import { storage } from '@/platform/storage'
import type { KnownRoute } from '@/screens/routes'
import { screenKey } from '@/screens/useScreen'
import { useCommon } from '@/store/common'
import { globalData } from '@/store/login'
import type { Row } from '@/utils/rows'
import { openCompany, type Company } from '../../../../tests/company'

vi.mock('@/platform/http')
// The rest of the module stays real, so share indexes are still looked up; only the share itself
// is recorded.
vi.mock('@/common/share', async (original) => ({ ...(await original<object>()), shareBill: vi.fn() }))
vi.mock('@/components/dialogs', async (original) => ({ ...(await original<object>()), toast: vi.fn() }))

let company: Company
let app: App | undefined
beforeAll(async () => {
  // Only Date is faked: the waits below need real timers. In January, last month lies in another
  // year, which the expected days rely on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 20, 12) })
  setActivePinia(createPinia())
  company = await openCompany()
  globalData.SysVer.FVerId = '2262'
  // These indexes come back below as moduleIndex and in the subtitle. The other parties have none.
  globalData.ShareModule = { khmxdz: '201', gysmxdz: '202' }
  // This screen stays at the bottom of the stack; the cleanup after each test closes down to it.
  void open('/pages/web/web')
})
afterEach(() => {
  app?.unmount()
  while (screens.value.length > 1) close()
  localStorage.clear()
  // Emptied in place, as the company goes on logging into the same array.
  company.sent.length = 0
  vi.mocked(toast).mockClear()
  vi.mocked(shareBill).mockClear()
})
afterAll(() => company.close())

interface Asked {
  file: string
  type: string
  rep_params: Record<string, string>
  page?: { size: number }
}

/** What was asked since the last look, once the totals that end a search have been answered. */
async function asked(): Promise<Asked[]> {
  // The query is the first entry of a request's list.
  const sent = () => company.sent.map(({ body }) => (body.list[0] as { sql: Asked }).sql)
  // The table of the screen before may be dropped at any time.
  const all = () => sent().filter(({ file }) => file !== 'DeleteTmpTable.sql')
  // The request for totals goes out last, so once it is logged, those for the table and rows are
  // too.
  await vi.waitUntil(() => /Sum\./.test(all().at(-1)?.file ?? ''), { interval: 2, timeout: 15000 })
  // Logged doesn't mean answered: the screen can't show its rows until these promises have
  // settled.
  await Promise.all(vi.mocked(send).mock.results.map(({ value }) => value))
  const taken = all()
  // `taken` is a filtered copy, so emptying the log doesn't touch it.
  company.sent.length = 0
  return taken
}

/**
 * Opens a route, waits until its component has loaded and mounts it on a page of its own. Only
 * this screen is mounted: a picker that it opens is on the stack but sends no queries.
 */
async function show(route: string, params: Row = {}) {
  void open(route as KnownRoute, params)
  const screen = top()!
  await vi.waitUntil(() => screen.component, { interval: 2, timeout: 15000 })
  const page = document.createElement('div')
  app = createApp(screen.component!).provide(screenKey, screen)
  app.mount(page)
  // `which` counts from 0 among buttons of the same text, so 1 is the button in the second row of
  // a ledger.
  const tap = async (text: string, which = 0) => {
    const buttons = () => [...page.querySelectorAll('button')].filter((each) => each.textContent?.trim() === text)
    const button = await vi.waitUntil(() => buttons()[which], { interval: 2 })
    // The page isn't attached to the document, and a form outside it isn't submitted by a click.
    if (button.type === 'submit') button.form!.dispatchEvent(new Event('submit'))
    else button.click()
    // Lets the promise callbacks that the tap set off run before the test looks at the result.
    await new Promise((done) => setTimeout(done))
  }
  return { page, screen, tap }
}

/**
 * The quote has to be doubled in SQL, while & and = would split a route's query if they weren't
 * encoded.
 */
const odd = "O'Neil, A&B=C"
/**
 * Holds the name under each of the three route parameters, so one object suits every statement.
 */
const party = { customer: odd, factoryName: odd, accName: odd, key: 'k' }
const [finance, bills] = ['/pages/finance/report_', '/pages-bill/']

test.each([
  [`${finance}customer_total_income`, 'IPHONE_Comm', 'CustomerCheckBillRep.sql CustomerCheckBillSum.sql', 'FOrganName'],
  [
    `${finance}supplier_total_give2`,
    'IPHONE_Comm',
    'SuppliersCheckBillRep.sql SuppliersCheckBillSum.sql',
    'FOrganName',
  ],
  [
    `${bills}secProcess/sec_process_total`,
    'IPHONE_COMM',
    'SecProcessCheckBillRep.Sql SecProcessCheckBillSum.Sql',
    'FOrganName',
  ],
  [
    `${bills}outProduction/out_production_total`,
    'IPHONE_COMM',
    'PlantFactoryCheckBillRep.Sql PlantFactoryCheckBillSum.Sql',
    'FOrganName',
  ],
  [
    `${bills}cashBank/cash_bank_total`,
    'IPHONE_COMM',
    'CashBankInAndOutAccChkRep.Sql CashBankInAndOutAccChkSum.Sql',
    'FAccName',
  ],
  [`${finance}sale_profit`, 'IPHONE_Comm', 'SalesProfitRep.sql SalesProfitSum.sql', 'FLRMoney'],
  [`${finance}profit`, 'IPHONE_RV', '2262_Material2ProfitRep.sql 2262_Material2ProfitSum.sql', 'FLRMoney'],
])('%s asks for rows and totals of the same condition and days', async (route, type, files, order) => {
  await show(route)
  const [rows, totals] = await asked()
  expect([`${rows!.file} ${totals!.file}`, rows!.type, totals!.type]).toEqual([files, type, type])
  // Only the rows carry an order; the condition and days must be equal, or the totals would belong
  // to other rows.
  expect(rows!.rep_params).toEqual({ ...totals!.rep_params, $rep_orderby$: `${order} DESC` })
})

// Cards ask with '.sql' and IPHONE_Comm, tables with '.Sql' and IPHONE_COMM. The ending varies
// only for the file of rows.
test.each([
  [`${finance}cloth_customer_info`, 'Khmxdz', 'IPHONE_Comm', 'CustomerDetailAccount', '.sql'],
  [`${finance}cloth_customer_info2`, 'Khmxdz', 'IPHONE_COMM', 'CustomerDetailAccount', '.Sql'],
  [`${finance}supply_info`, 'GYSmxdz', 'IPHONE_Comm', 'SupplierDetailAccount', '.sql'],
  [`${finance}supply_info2`, 'GYSmxdz', 'IPHONE_COMM', 'SupplierDetailAccount', '.Sql'],
  [`${bills}secProcess/sec_process_detail`, 'ecgymxdz', 'IPHONE_COMM', 'SecProcessDetailAccount', '.Sql'],
  [`${bills}outProduction/out_production_detail`, 'wfscmxdz', 'IPHONE_COMM', 'PlantFactoryDetailAccount', '.Sql'],
  [`${bills}cashBank/cash_bank_detail`, 'xjyhmxdz', 'IPHONE_COMM', 'CashBankInAndOutDetailAccChk', '.Sql'],
])("%s builds its party's table, whatever the name holds, and reads that", async (route, key, type, stem, ending) => {
  const { page } = await show(route, { ...party, month: 'y' })
  // Accounts are matched by FAccName, and the file that builds their table has an extra
  // underscore.
  const cash = key === 'xjyhmxdz'
  const requests = await asked()
  // The name is made anew for each table, so it is taken from the first request; the two that
  // follow must repeat it.
  const $Rep_TempTable$ = requests[0]!.rep_params.$Rep_TempTable$
  const built = {
    $Rep_TempTable$: expect.stringMatching(`^##${key}_\\d{17}$`),
    $rep_StartDate$: "'2025-12-01 00:00:01'",
    $rep_EndDate$: "'2025-12-31 23:59:59'",
    $rep_condi$: `and 1=1 and ${cash ? 'FAccName' : 'FOrganName'} ='O''Neil, A&B=C'`,
  }
  // The order counts: the table has to be built before rows and totals can be read from it.
  expect(requests.map((each) => [each.file, each.type, each.rep_params])).toEqual([
    [`${stem}${cash ? '_' : ''}ExecTmp.sql`, type, built],
    [`${stem}Rep${ending}`, type, { $Rep_TempTable$ }],
    [`${stem}Sum.sql`, type, { $Rep_TempTable$ }],
  ])
  await vi.waitFor(() => expect(page.textContent).toContain('没有找到数据'))
})

// 'constructor' is a name that every plain object inherits. It must count as an unknown month and
// get the default days.
test.each([
  ['b', '2026-01-01', '2026-12-31'],
  ['t', '2026-01-01', '2026-01-31'],
  ['constructor', '2025-10-01', '2026-01-20'],
])('the month "%s" of a statement, which without an account is that of all', async (month, date1, date2) => {
  // A name without a key isn't taken over, so the condition names no account and the share has an
  // empty key.
  const { tap } = await show(`${bills}cashBank/cash_bank_detail`, { month, accName: 'without its key' })
  expect((await asked())[0]!.rep_params).toMatchObject({ $rep_condi$: 'and 1=1', $rep_EndDate$: `'${date2} 23:59:59'` })
  await tap('分享到微信')
  expect(shareBill).toHaveBeenCalledWith({ key: '', moduleIndex: '', date1, date2, summary: expect.any(Function) })
})

test('a statement that has stood open overnight goes on to today', async () => {
  const { screen } = await show(`${bills}cashBank/cash_bank_detail`)
  // Only the request that builds the table carries days; the later ones just name the table.
  const lastDay = async () => (await asked()).find(({ file }) => file.includes('ExecTmp'))?.rep_params.$rep_EndDate$
  expect(await lastDay()).toBe("'2026-01-20 23:59:59'")
  vi.setSystemTime(new Date(2026, 0, 21, 8))
  // Runs the hooks by hand, as a return to the screen would.
  for (const show of screen.hooks.show) void show()
  expect(await lastDay()).toBe("'2026-01-21 23:59:59'")
  // The clock is set once for all tests, so it goes back to the first day.
  vi.setSystemTime(new Date(2026, 0, 20, 12))
})

// The last number counts the refusals. Cards stay silent on 清空 and refuse only the search and the
// share, which makes 2; the table refuses all three.
test.each([
  ['cloth_customer_info', '请先选择客户!', 2],
  ['supply_info2', '请先选择供应商!', 3],
])('%s: 清空 takes name and key, and then nothing is asked or shared', async (name, refusal, told) => {
  const { tap } = await show(finance + name, party)
  // Uses up the search that the screen makes on opening, so that the log is empty before the taps.
  await asked()
  for (const button of ['清空', '搜索', '分享到微信']) await tap(button)
  expect(vi.mocked(toast).mock.calls).toEqual(Array(told).fill([refusal]))
  expect([company.sent, vi.mocked(shareBill).mock.calls]).toEqual([[], []])
})

test('cards wait for a partner, share the picked one, and lose him with an empty answer', async () => {
  const { tap, screen } = await show(`${finance}supply_info`)
  await tap('请选择')
  expect([company.sent, vi.mocked(toast).mock.calls, screen.subtitle]).toEqual([[], [], '12025804(202)'])
  // Closes the picker with an answer, as if the user had chosen a row. That starts the search,
  // whose second request is the one for rows.
  close(top(), { data: [{ FKey: 'k', FName: odd }], option: {} })
  expect((await asked())[1]!.page!.size).toBe(20)
  await tap('分享到微信')
  // The filter's button now bears the partner's name; tapping it opens the picker again.
  await tap(odd)
  close(top(), { data: [], option: {} })
  // The button is back to its empty text, which shows that the partner is gone. The share after it
  // must be refused, so the only recorded share is the earlier one.
  await tap('请选择')
  await tap('分享到微信')
  expect(company.sent).toEqual([])
  const [[shared] = []] = vi.mocked(shareBill).mock.calls
  expect(shared).toMatchObject({ key: 'k', moduleIndex: '202' })
  expect(shared!.summary('锦程')).toBe(`${odd}，您好，本对账单来自锦程`)
})

test("a ledger's row opens and shares its own statement", async () => {
  // Takes the second row in the order that the ledger opens with, to match the second button of
  // each text tapped below.
  const [, { FOrganKey: key, FOrganName: customer } = {}] = await company.rows('CustomerCheckBillRep.sql', {
    $rep_orderby$: 'FOrganName DESC',
  })
  const { tap } = await show(`${finance}customer_total_income`)
  await asked()
  await tap('全年', 1)
  const days = { date1: '2000-01-01 00:00:00', date2: '2026-12-31 23:59:59' }
  expect(vi.mocked(shareBill).mock.calls).toMatchObject([[{ key, moduleIndex: '201', ...days }]])
  await tap('本年', 1)
  expect([top()!.route, top()!.params]).toEqual([`${finance}cloth_customer_info`, { customer, month: 'b', key }])
})

test('the receivables can open on those who owe; 清空 takes that away and keeps the order', async () => {
  // With this parameter at 1 the report opens on FqmMoney >0. It and the stored order must be set
  // before the screen opens.
  useCommon().SET_SYSTEMPARAMS({ 82021: { FName: '', FValue: 1 } })
  storage.set('sort_report_customer_total_income2', { orderBy: 'FqmMoney ASC' })
  const { tap } = await show(`${finance}customer_total_income2`)
  expect((await asked())[0]!.rep_params.$rep_condi$).toBe('and 1=1 and FqmMoney >0')
  await tap('清空')
  // Clearing searches again by itself. The comparison is exact, so no trace of the condition may
  // remain.
  expect((await asked())[0]!.rep_params).toEqual({ $rep_condi$: 'and 1=1', $rep_orderby$: 'FqmMoney ASC' })
})
