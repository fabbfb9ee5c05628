/*
 * Reads report tables through one clerk that is opened once and shared, so the tests run in order
 * and the first two go back to where the next can open the menu. `cell` finds a figure by its
 * column's header, and balances and subtotals are compared with what another view shows instead of
 * with fixed amounts. Page errors of all the tests are looked at together at the end.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'

let clerk: Clerk
beforeAll(async () => {
  clerk = await openClerk()
  // So much of a table is drawn as can be seen: here all its columns.
  await clerk.page.setViewportSize({ width: 2000, height: 640 })
})
afterAll(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

/** What the table says under a header, in the rows that a selector finds. */
const cell = (rows: string, label: string) =>
  clerk
    .screen()
    .locator('.data-table')
    .evaluate(
      (table, [rows, label]) => {
        // This runs in the browser, so it sees only what is passed in. The label's place among the
        // header cells picks the cell at the same place in the rows: a label that is third has
        // index 2. A label or row that is not drawn gives undefined.
        const texts = (of: string) => [...table.querySelectorAll(`${of} .cell`)].map((cell) => cell.textContent)
        return texts(rows!)[texts('.head').indexOf(label!)]
      },
      [rows, label],
    )
const first = '[data-at="0"]'

test("a customer's balance is that of his statement, which outlives a lost build and is shared", async () => {
  const { page, screen } = clerk
  await clerk.menu('财务', '客户总应收')
  await screen().getByRole('button', { name: '客户 请选择' }).tap()
  await screen().locator('li').filter({ hasText: '苏州绣娘坊' }).tap()
  await screen().getByRole('button', { name: '确定' }).tap()
  // Once a single line is counted, the first row is the chosen customer's, and only then can
  // `owed` be read from it.
  await expect.poll(() => cell('.foot', '客户')).toBe('合计:1笔')
  const owed = await cell(first, '期末')

  await clerk.tap('全部')
  await expect.poll(() => cell('.foot', '结欠金额')).toBe(owed)

  await page.route('**/api/db_exec', (route) =>
    route.request().postData()?.includes('ExecTmp') ? route.abort() : route.fallback(),
  )
  await clerk.tap('搜索')
  await clerk.says('加载失败，点此重试')
  expect(await cell(first, '单据类型')).toBeUndefined()
  await page.unrouteAll()
  await clerk.tap('加载失败，点此重试')
  await expect.poll(() => cell('.foot', '结欠金额')).toBe(owed)

  await clerk.tap('分享到微信')
  // Listening starts before the tap that sends the request, or a quick answer would be missed.
  const shared = page.waitForResponse(/\/update\?/)
  await page.getByRole('option', { name: '网页链接(HTML)' }).tap()
  expect(await (await shared).json()).toMatchObject({ code: 0 })
  await clerk.says('链接已复制')
  await clerk.back()
  await clerk.back()
})

test('the supplier whose statement is shared is marked', async () => {
  await clerk.menu('财务', '供应商总应付')
  const row = clerk.screen().getByRole('row').filter({ hasText: '绍兴恒达纺织' })
  // The second round shows that sharing from the same row again does not take its mark away.
  for (const time of ['once', 'again']) {
    await row.getByRole('button', { name: '全年' }).tap()
    await expect.poll(() => row.getAttribute('class'), { message: time }).toContain('marked')
    await clerk.page.getByRole('button', { name: '取消' }).tap()
  }
  await clerk.back()
})

test('a page of the cutting report that continues a group begins with its subtotal', async () => {
  await clerk.menu('仓库', '裁剪情况报表2')
  await expect.poll(() => cell(first, '颜色')).toBe('小计')
  const head = () => Promise.all(['往来单位', '款号', '下裁数'].map((label) => cell(first, label)))
  const subtotal = await head()
  await clerk.tap('下一页')
  await clerk.says('第 2 页')
  expect(await head()).toEqual(subtotal)
  expect(await cell('[data-at="1"]', '颜色')).not.toBe('小计')
})
