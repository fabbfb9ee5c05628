/*
 * Moves six pieces from one warehouse to the other in both editions of the transfer bill, and
 * checks that a long stock figure fits its place. The entry of the quantity is passed in as a
 * function, since one edition has a grid and the other a keypad. Stock is compared only in the run
 * with the grid, by means of shipments that are begun and dropped again.
 */
import { expect, test } from 'vitest'
import { clerkForEach, type Clerk } from './clerk'

let clerk: Clerk
clerkForEach((opened) => (clerk = opened))

/** The stock that a new shipment from the warehouse shows of black in M. */
async function stockIn(store: string): Promise<number> {
  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', store)
  await clerk.addStyle('A2603', '新增款号')
  // The figure is 0 until the stock has come, so goods that have none would let this run out of
  // time.
  await expect.poll(() => clerk.stock(1)).not.toBe(0)
  const stock = await clerk.stock(1)
  await clerk.back()
  // The shipment was never saved, and leaving it has to be confirmed.
  await clerk.confirm()
  return stock
}

test.each([
  ['with a grid', '调拨', async () => clerk.type(1, '6')],
  [
    'with a row for each style',
    '调拨2',
    async () => {
      await clerk.screen().getByText('数量:', { exact: true }).tap()
      await clerk.page.locator('.keypad').getByText('清空', { exact: true }).tap()
      await clerk.page.locator('.keypad').getByText('6', { exact: true }).tap()
      await clerk.page.locator('.keypad').getByText('完成', { exact: true }).tap()
    },
  ],
])('goods moved %s leave one warehouse and arrive in the other', async (edition, entry, enter) => {
  const grid = edition === 'with a grid'
  const before = grid ? [await stockIn('成品总仓'), await stockIn('档口仓')] : []
  await clerk.menu('仓库', `${entry}列表`)
  await clerk.tap('新建')
  await clerk.choose('调出仓库', '成品总仓')
  // The same warehouse is chosen twice on purpose: the bill must object before the right one is
  // set.
  await clerk.choose('调入仓库', '成品总仓')
  await clerk.says('调出仓库与调入仓库不能相同')
  await clerk.page.getByRole('button', { name: '好的' }).tap()
  await clerk.choose('调入仓库', '档口仓')
  await clerk.addStyle('A2603')
  await enter()
  expect(await clerk.shown('单据总数')).toBe('6')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  const code = await clerk.shown('单号')
  await clerk.more('审核')
  await clerk.says('审核成功')
  await clerk.back()
  await clerk.screen().locator('article').filter({ hasText: code }).getByText('已审核').waitFor()
  await clerk.back()
  // With 40 and 10 pieces before, 34 and 16 are expected.
  if (grid) expect([await stockIn('成品总仓'), await stockIn('档口仓')]).toEqual([before[0]! - 6, before[1]! + 6])
})

test.each(['调拨', '调拨2'])('a large stock stands whole on one line, clear of its label: %s', async (entry) => {
  await clerk.page.setViewportSize({ width: 360, height: 640 })
  await clerk.page.route(/db_query/, async (route) => {
    if (!route.request().postData()!.includes('GetFMaterialStorageDetialNum')) return route.fallback()
    const reply = await (await route.fetch()).text()
    // Only the first figure in the reply is replaced, whatever it was, by one of six digits and a
    // decimal.
    await route.fulfill({ body: reply.replace(/(?<="FNum":"?)[-.\d]+/, '100256.5') })
  })
  await clerk.menu('仓库', entry)
  await clerk.choose('调出仓库', '成品总仓')
  await clerk.addStyle('A2603')
  const stock = clerk
    .screen()
    .locator('.card small')
    .filter({ hasText: /^\d{6}\.5$/ })
  const seen = await stock.evaluate((figure) => {
    const text = document.createRange()
    // A range around the contents measures the text itself, where the box of the element could be
    // wider or cut it off.
    const boxOf = (node: Element) => (text.selectNodeContents(node), text.getBoundingClientRect())
    const { left, right, height } = boxOf(figure)
    const place = figure.closest('td, .field')!
    const room = place.getBoundingClientRect()
    const label = place.querySelector('span')
    // Without a label in the same place, the text may begin at its left edge.
    const start = label ? boxOf(label).right : room.left
    // A line is taken to be about 15 pixels high: 16 gives 1, and a text broken in two, at 30,
    // gives 2.
    return { whole: left >= start && right <= room.right, lines: Math.round(height / 15) }
  })
  expect(seen).toEqual({ whole: true, lines: 1 })
})
