/*
 * Checks report tables and card lists in one page that the tests share. The route set up at the
 * start notes in `asked` the first query of each request it gets and refuses the file named in
 * `refused`, so a test empties `asked` before the steps whose queries it counts. Routes added by a
 * test run before this one, as Playwright asks the newest first, and hand on with `fallback` what
 * isn't theirs. Those that aren't taken away stay for the tests after them.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import type { QueryEnvelope, SqlRun } from '../src/api/comm'
import { openClerk, type Clerk } from './clerk'

let clerk: Clerk
let asked: SqlRun[] = []
let refused = ''

beforeAll(async () => {
  clerk = await openClerk()
  await clerk.page.route(/db_(query|exec)/, (route) => {
    const { sql } = (route.request().postDataJSON() as QueryEnvelope).list[0]!
    asked.push(sql)
    return sql.file === refused ? route.fulfill({ json: { __result: 1, __msg: '(1)磁盘已满' } }) : route.fallback()
  })
})
afterEach(() => clerk.back())
afterAll(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

const totals = () => clerk.screen().locator('.foot')
const summed = () =>
  totals()
    .getByText(/^[1-9]\d{2,}$/)
    .first()
    .waitFor()
const rows = () => clerk.screen().locator('.rows .row')
/**
 * Queries without a page are passed over, so this gives the parameters of the newest one that
 * asked for rows by page.
 */
const paged = () => asked.filter(({ page }) => page).at(-1)?.rep_params

test('the pivot reads one table for a search, and shows no rows when the next one can’t be built', async () => {
  await clerk.menu('仓库', '成品库存(码横排)')
  await summed()
  asked = []
  await clerk.tap('下一页')
  await clerk.says('第 2 页')
  await clerk.tap('切换滑动翻页')
  // Both steps together may ask twice for rows and once for totals. Building the table again would
  // show up as `Tmp.Sql`, the last seven characters of the file that is refused below.
  await expect.poll(() => asked.map(({ file }) => file.slice(-7))).toEqual(['Rep.sql', 'Rep.sql', 'Sum.sql'])

  refused = 'Material2StoreSizePivotExecTmp.Sql'
  await clerk.tap('搜索')
  await clerk.confirm()
  await clerk.says('加载失败，点此重试')
  // The refused file is still the newest query, so nothing went on to ask for rows after the
  // failure.
  expect([asked.at(-1)!.file, await rows().count(), await totals().count()]).toEqual([refused, 0, 0])
  refused = ''
  await clerk.tap('加载失败，点此重试')
  await summed()
})

test('columns are hidden without a query, to the last one, and a row opens its details', async () => {
  await clerk.menu('仓库', '生产全局报表')
  await summed()
  asked = []
  const showOnly = async (...labels: string[]) => {
    await clerk.more('表格显示列配置')
    // `all()` doesn't wait for elements, so the labels have to be there before it lists them.
    await clerk.screen().getByLabel('序号').waitFor()
    for (const entry of await clerk.screen().locator('label').all()) {
      // Labels that aren't named are unchecked, so a call without arguments hides every column.
      await entry.locator('input').setChecked(labels.includes(await entry.innerText()))
    }
    await clerk.tap('保存')
  }
  await showOnly()
  await clerk.says('所有列都已隐藏')
  await showOnly('货号', '操作')
  expect(await totals().innerText()).toMatch(/^\d+笔\s*$/)
  const code = await rows().first().innerText()
  await clerk.tap('查看详情')
  await clerk.says(`(${code})`)
  // Neither hiding the columns nor opening the details may have sent a query.
  expect(asked).toEqual([])
  await clerk.back()
})

test('the totals of a list of cards move no card when they come, use a free line, and stay in sight to its end', async () => {
  const list = clerk.screen().locator('.paged')
  const card = list.locator('article').first()
  const totals = list.locator('.totals')
  const top = async (part: typeof list) => (await part.boundingBox())!.y
  let before = 0
  await clerk.page.route(/db_query/, async (route) => {
    if (!/DetailSum.sql/.test(route.request().postData()!)) return route.fallback()
    // The answer with the totals is still held back here, so this is the place of the card before
    // they come.
    before = await top(card)
    const reply = await (await route.fetch()).text()
    // The digits go in front of the figure and don't replace it: the number 12.5 would become
    // 98765412.5, which makes the total long.
    await route.fulfill({ body: reply.replace(/(?<="FTotalMoney":"?)/, '987654') })
  })
  await clerk.menu('采购\\生产', '采入明细')
  await totals.getByText(/合计总额:987/).waitFor()
  expect(await top(card)).toBe(before)
  const textSizes = [/^合计:/, /^合计总额:/].map((text) =>
    totals.getByText(text).evaluate((total) => getComputedStyle(total).fontSize),
  )
  expect(new Set(await Promise.all(textSizes)).size).toBe(1)

  await clerk.screen().getByText('没有更多了').waitFor()
  await list.evaluate((box) => box.scrollTo(0, box.scrollHeight))
  // At the end of the list the totals still lie at its upper edge.
  expect(await top(totals)).toBe(await top(list))
})

test('cards that a colleague takes off a list while it is scrolled move no other, and none is left out', async () => {
  let stored = Array.from({ length: 35 }, (_, at) => ({ FBillCode: `D${at}` }))
  let readAnew = () => {}
  const held = new Promise<void>((done) => (readAnew = done))
  await clerk.page.route(/db_query/, async (route) => {
    const { file, page } = (route.request().postDataJSON() as QueryEnvelope).list[0]!.sql
    if (file !== 'PurchasingStorage3DetailRep.sql') return route.fallback()
    const { index, size } = page!
    // Pages of up to ten are answered at once, while a larger read waits for `readAnew`. Its rows
    // are cut from `stored` only after the wait.
    if (size > 10) await held
    const main = { rows: stored.slice(index * size, (index + 1) * size) }
    return route.fulfill({ json: { __result: 0, main, main_RecordCount: stored.length } })
  })
  await clerk.menu('采购\\生产', '采入明细')
  const list = clerk.screen().locator('.paged')
  const cards = list.locator('li')
  const places = () =>
    cards.evaluateAll((all) =>
      all.map((card) => ({ code: /D\d+/.exec(card.textContent)![0], y: card.getBoundingClientRect().y })),
    )
  await expect.poll(() => cards.count()).toBeGreaterThan(10)
  // With pages of ten, two of them loaded, D0 to D19 are on the screen. The next pages now start
  // three records later and bring D23 to D34. That makes 32 cards, as many as are stored, but with
  // D0 to D2 too many and D20 to D22 left out. Only the larger read can put this right, so the
  // count alone proves nothing.
  stored = stored.slice(3)
  await list.evaluate((box) => box.scrollTo(0, 3000))
  await expect.poll(() => cards.count()).toBe(32)
  // This card is measured before the held answer comes, to see whether the new cards push it away.
  const seen = (await places()).find(({ y }) => y > 100)!
  readAnew()
  await clerk.screen().getByText('没有更多了').waitFor()
  const now = await places()
  expect(now.map(({ code }) => code)).toEqual(stored.map(({ FBillCode }) => FBillCode))
  // A precision of -1 allows a difference of less than 5 pixels.
  expect(now.find(({ code }) => code === seen.code)!.y).toBeCloseTo(seen.y, -1)
})

test('a picture that fails hides no other, and an empty cell opens the one beside it', async () => {
  const pictures = rows().locator('img')
  await clerk.page.route(/\/image\//, (route) => route.abort())
  await clerk.menu('仓库', '成品库存(仓款)')
  // A picture that fails may never be visible, so it is enough that it is attached.
  await pictures.first().waitFor({ state: 'attached' })
  await expect.poll(() => pictures.first().isHidden()).toBe(true)
  await clerk.page.unroute(/\/image\//)
  await clerk.tap('下一页')
  await clerk.says('第 2 页')
  await expect.poll(() => pictures.first().isVisible()).toBe(true)
  // The row must have a picture as well as an empty cell, or there would be nothing beside the
  // cell to open.
  await rows()
    .filter({ has: clerk.page.locator('img') })
    .first()
    .locator('[data-picture]:empty')
    .first()
    .tap()
  await clerk.page.getByText('关闭预览').tap()
})

test('a big kind brings its first small kind, and 清空 takes both', async () => {
  await clerk.menu('仓库', '材料进销存')
  await clerk.tap('大类 请选择')
  await clerk.page.getByRole('option', { name: '辅料' }).tap()
  await expect.poll(() => paged()?.$rep_condi$).toBe("and 1=1 and FBKindName ='辅料' and FSKindName ='拉链纽扣'")
  await clerk.tap('清空')
  await expect.poll(() => paged()?.$rep_condi$).toBe('and 1=1')
  await clerk.screen().getByRole('button', { name: '小类 请先选择大类' }).waitFor()
})
