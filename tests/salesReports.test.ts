/*
 * Checks what the sales reports ask the server for and how they take failures and odd replies. A
 * route notes the parameters of each query in `asked` under its file, and answers from `replies`
 * where a test has put something there. One clerk serves all tests: after each, the replies are
 * removed and the screens closed down to the first. `asked` is kept, so a test that must see a new
 * query deletes the old entry before it acts.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'

let clerk: Clerk
/** The last query of each file. */
const asked: Record<string, Record<string, unknown>> = {}
/** Files whose queries get lost, or another reply. */
const replies: Record<string, object | 'lost'> = {}

beforeAll(async () => {
  clerk = await openClerk()
  await clerk.page.setViewportSize({ width: 1600, height: 900 })
  await clerk.page.route('**/api/db_query*', (route) => {
    type Sent = { list: [{ sql: { file: string; rep_params: Record<string, unknown> } }] }
    // Only the first query of a request is looked at. The file's name is the key exactly as sent,
    // so `.Sql` and `.sql` differ.
    const { file, rep_params } = (route.request().postDataJSON() as Sent).list[0].sql
    asked[file] = rep_params
    const reply = replies[file]
    // Without a prepared reply the request goes on as usual. A prepared object comes back as the
    // only row, and "lost" breaks the connection.
    if (!reply) return route.fallback()
    return reply === 'lost' ? route.abort() : route.fulfill({ json: { __result: 0, main: { rows: [reply] } } })
  })
})
afterEach(async () => {
  // The route reads this same object, so its keys are deleted one by one.
  for (const file of Object.keys(replies)) delete replies[file]
  while ((await clerk.page.locator('.screen').count()) > 1) await clerk.back()
  expect(clerk.errors).toEqual([])
})
afterAll(() => clerk.close())

const choose = (entry: string) => clerk.page.getByRole('option', { name: entry, exact: true }).tap()
const link = (text: string | RegExp) => clerk.screen().locator('.data-table').getByText(text).first().tap()
/**
 * The default is worked out at each call, so it means the screen shown at that moment.
 */
const totals = (within = clerk.screen()) => within.locator('.foot .cell').allInnerTexts()
const popUp = () => clerk.page.locator('.pop-up')

test('charts that failed to load are marked as old; a grand total that is no number reaches no query', async () => {
  await clerk.menu('桌面', '货品销售排行')
  await clerk.screen().locator('.chart path[fill="#FC8452"]').first().waitFor()
  replies['Material2SaleRatio_ExecTemp.Sql'] = { FSaleTotalNum: '1; DROP TABLE x', FSaleTotalMoney: 1 }
  await clerk.more('全部')
  await clerk.says('加载失败，点此重试')
  expect(await clerk.screen().locator('section.old').count()).toBe(2)
  // The ranking's last query is still that of the first load: the new range has not reached it,
  // because the totals it needs were refused.
  expect(asked['Material2SaleRatioRep.sql']!.$rep_DateStart$).not.toBe("'2020-01-01'")

  // A number in a string goes into the query as it is, and a null becomes `NULL`.
  replies['Material2SaleRatio_ExecTemp.Sql'] = { FSaleTotalNum: '2914.18', FSaleTotalMoney: null }
  await clerk.tap('加载失败，点此重试')
  await expect.poll(() => clerk.screen().locator('section.old').count()).toBe(0)
  expect(asked['Material2SaleRatioRep.sql']).toMatchObject({
    $rep_DateStart$: "'2020-01-01'",
    $rep_TotalNum$: '2914.18',
    $rep_TotalMoney$: 'NULL',
  })
})

test('a ranking keeps its grand totals for a range, and odd names reach its drill-downs', async () => {
  // The quote has to be doubled inside a condition, so `A'1` turns into `'A''1'`, while the
  // ampersand and the percent sign must arrive unchanged.
  const name = `O'Neil, A&B 5%`
  replies['Material2SaleRatioRep.sql'] = { FMaterialName: name, FMaterialCode: "A'1" }
  replies['CustomerMaterial2NetSaleRep.sql'] = { FOrganName: name }
  await clerk.menu('桌面', '货品销售排行')
  await clerk.tap('查看数据表格')
  await clerk.says('合计：')
  expect(await clerk.page.locator('.screen').count()).toBe(2)
  delete asked['Material2SaleRatio_ExecTemp.Sql']
  await clerk.tap('按销量排名')
  await choose('按销额排名')
  await expect.poll(() => asked['Material2SaleRatioRep.sql']!.$rep_OrderbyField$).toBe('FSaleMoney')
  // The ranking has been asked for again by now, so a missing entry means that sorting reused the
  // totals. The name stands in an array because a plain string would be split at its dot.
  expect(asked).not.toHaveProperty(['Material2SaleRatio_ExecTemp.Sql'])
  // Choosing a range must fetch the totals anew, even when it is the same range as before.
  for (const _ of ['chosen', 'chosen again']) {
    delete asked['Material2SaleRatio_ExecTemp.Sql']
    await clerk.more('全部')
    await expect.poll(() => asked['Material2SaleRatio_ExecTemp.Sql']?.$rep_DateStart$).toBe("'2020-01-01 00:00:00'")
  }

  await link('查看')
  await clerk.says(`${name}(A'1)`)
  await expect.poll(() => asked['Material2ColorSizeNetSaleRep.sql']?.$rep_condi$).toContain("FMaterialCode ='A''1'")
  await clerk.tap('按款号明细')
  await choose('按客户上货')
  await link('查看')
  await expect
    .poll(() => asked['CustomerMaterial2DetailNetSaleRep.sql']?.$rep_condi$)
    .toBe("AND 1=1 and FOrganName ='O''Neil, A&B 5%'")
})

test('another view starts empty and without filters, even when its load fails', async () => {
  await clerk.menu('桌面', '客户货品发货情况')
  await clerk.tap('货品 请选择')
  await clerk.screen().locator('li').filter({ hasText: 'A2601' }).tap()
  await expect.poll(() => totals()).toContain('合计：1笔')
  replies['CustomerMaterial2SaleStateRep.sql'] = 'lost'
  await clerk.tap('按货品统计')
  await choose('按客户统计')
  await clerk.says('加载失败，点此重试')
  // The new view got no rows of its own, so any found here would be left over from the old one.
  expect(await clerk.screen().locator('[data-at]').count()).toBe(0)
  expect(asked['CustomerMaterial2SaleStateRep.sql']).toEqual({ $rep_MaterialCode$: "''", $rep_Condi$: '' })
})

test("today's customer leads to his bills, and a bill to its goods", async () => {
  await clerk.menu('销售', '销售经营日报')
  await link('杭州丽人服饰')
  await expect.poll(() => asked['SalesManagementDailySum.sql']?.$rep_condi$).toBe(" and FOrganName ='杭州丽人服饰'")
  replies['GetSaleRetBillMaterialListSum.Sql'] = 'lost'
  await link(/^XSD/)
  await clerk.says('加载失败')
  // A bill whose goods can't be loaded opens no pop-up; the same link must work once replies come
  // through again.
  expect(await popUp().count()).toBe(0)
  delete replies['GetSaleRetBillMaterialListSum.Sql']
  await link(/^XSD/)
  await expect
    .poll(() => totals(popUp()))
    .toEqual([
      '合计',
      expect.stringMatching(/^\d笔$/),
      expect.stringMatching(/^[1-9]/),
      '',
      expect.stringMatching(/^[1-9]/),
    ])
  await popUp().getByRole('button', { name: '关闭' }).tap()
  await clerk.back()

  await link(/^\d{4}-\d\d-\d\d$/)
  // The range runs to the last second of the day, and the customer chosen before still limits it.
  await expect.poll(() => asked['SaleRecMoneyDayRep.sql']?.$rep_condi$).toMatch(/23:59:59' and FOrganName ='/)
})

test("the sizes that a style's pop-up owes add up to its row", async () => {
  await clerk.menu('销售', '订欠货(客款)')
  const cells = clerk.screen().locator('[data-at="0"] .cell')
  await cells.nth(1).tap()
  const owed = await cells.last().innerText()
  // The pop-up fills after it opens, so its last total is polled until it matches the row.
  await expect.poll(async () => (await totals(popUp())).at(-1)).toBe(owed)
  // Drops the label in front and the grand total at the end: of 合计, 3, 4, 7 the sizes 3 and 4
  // remain, which make 7. An empty cell counts as 0.
  const sizes = (await totals(popUp())).slice(1, -1)
  expect(sizes.reduce((sum, size) => sum + Number(size), 0)).toBe(Number(owed))
  await popUp().getByRole('button', { name: '关闭' }).tap()
})
