/*
 * Plays out the work on sales bills: order, shipment and return with their effect on debts and
 * stock, then copying, reopening and deleting, the display of long texts, and the keypad beside a
 * slow list. Each test works through `clerk`, which is set by the callback below. Steps within a
 * test build on one another, so the quantities typed early decide the numbers expected later.
 */
import { expect, test } from 'vitest'
import { clerkForEach, type Clerk } from './clerk'

let clerk: Clerk
clerkForEach((opened) => (clerk = opened))

/**
 * Only tells the compiler of a global that lives in the page. It can be used inside functions
 * given to `evaluate`, but not in the test's own process.
 */
declare const stack: typeof import('@/screens/stack')

test('an order is taken, shipped in part by import, and some of it comes back', async () => {
  await clerk.menu('销售', '订单')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await clerk.tap('新增')
  await clerk.screen().locator('li').filter({ hasText: 'A2603' }).tap()
  await clerk.type(1, '12')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  await clerk.more('审核')
  await clerk.says('审核成功')
  await clerk.back()

  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  // The earlier balance arrives some time after the customer is chosen. Read too soon, `owed`
  // would be wrong, so this waits for a digit other than zero.
  await expect.poll(() => clerk.shown(/^上单/)).toMatch(/[1-9]/)
  const owed = Number(await clerk.shown(/^上单/))
  await clerk.tap('从订单中引入')
  await clerk.screen().locator('li').filter({ hasText: 'A2603' }).first().tap()
  await clerk.tap('确定')
  await expect.poll(() => clerk.shown('单据总数')).toBe('12')
  // The import brings in all 12 ordered; shipping 5 of them leaves 7 for the last step of this
  // test.
  await clerk.type(1, '5')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  await clerk.more('审核')
  await clerk.says('审核成功')
  const money = Number(await clerk.shown('单据金额'))
  await expect.poll(() => clerk.shown(/^期末/)).toBe(String(owed + money))
  await clerk.back()

  await clerk.menu('销售', '退货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await clerk.tap('从发货单引入')
  await clerk
    .screen()
    .locator('li')
    .filter({ hasText: /A2603[^]*发货数量: *5/ })
    .first()
    .tap()
  await clerk.tap('确定')
  await expect.poll(() => clerk.shown('单据总数')).toBe('5')
  await clerk.type(1, '2')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  await clerk.more('审核')
  await clerk.says('审核成功')
  // Of 5 shipped 2 came back, so 3/5 of the money stays owed: 445 would leave 267 on top of the
  // old balance.
  await expect.poll(() => clerk.shown(/^期末/)).toBe(String(owed + money * 0.6))
  await clerk.back()

  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.tap('从订单中引入')
  // 12 ordered less 5 shipped are 7. The 2 returned don't add to what is left of the order.
  await clerk
    .screen()
    .locator('li')
    .filter({ hasText: /A2603[^]*剩余数量: *7/ })
    .waitFor()
})

test('a shipment moves stock once it is audited; it is copied, opened again and deleted', async () => {
  const begin = async () => {
    await clerk.choose('客户', '温州')
    await clerk.choose('仓库', '成品总仓')
    await clerk.tap('新增款号')
    await clerk.screen().locator('li').filter({ hasText: 'A2603' }).tap()
    // The stock is loaded after the style is picked and shows as 0 until then, so the style needs
    // some stock for this to end.
    await expect.poll(() => clerk.stock(1)).not.toBe(0)
    return clerk.stock(1)
  }
  await clerk.menu('销售', '发货列表')
  await clerk.tap('新建')
  const stock = await begin()
  await clerk.type(1, '3')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  const code = await clerk.shown('单号')
  await clerk.more('审核')
  await clerk.says('审核成功')

  await clerk.tap('新建')
  // A second, unsaved bill shows the stock after the audit. It is then left, which has to be
  // confirmed.
  expect(await begin()).toBe(stock - 3)
  await clerk.back()
  await clerk.confirm()

  // A locator searches anew at each use, so this one still finds the card when the list is shown
  // again at the end.
  const card = clerk.screen().locator('article').filter({ hasText: code })
  await card.getByText('已审核').waitFor()
  await card.getByText('打开单据').tap()
  await clerk.more('反审核')
  await clerk.says('反审核成功')
  await clerk.more('复制为新单')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  const copy = await clerk.shown('单号')
  expect(copy).not.toBe(code)
  await clerk.tap('删除')
  await clerk.confirm()
  await clerk.says('删除成功')
  // The original's card has to be there first; otherwise the copy could be missing merely because
  // the list hasn't loaded.
  await card.waitFor()
  expect(await clerk.screen().locator('article').filter({ hasText: copy }).count()).toBe(0)
})

test('addresses and remarks of stored bills are seen to their end, line by line', async () => {
  const text = '萧山区新塘街道南秀路服装市场三期12楼\n货梯旁1208室，晚上八点前送到'
  await clerk.page.route(/db_query/, async (route) => {
    const response = await route.fetch()
    // The replacer is called for every key at any depth, so remarks and addresses are swapped
    // wherever they stand in the reply.
    const json = JSON.stringify(await response.json(), (name, value: unknown) =>
      /^(FRemark|FDeliveryAddr)$/i.test(name) ? text : value,
    )
    await route.fulfill({ response, body: json })
  })
  // Places whose text is wider than their box are left out, so a cut-off one makes the list too
  // short. `innerText` also shows whether the line break is kept.
  const read = () =>
    clerk
      .screen()
      .locator('output')
      .filter({ hasText: '萧山' })
      .evaluateAll((places) =>
        (places as HTMLElement[])
          .filter(({ scrollWidth, clientWidth }) => scrollWidth <= clientWidth)
          .map(({ innerText }) => innerText),
      )
  for (const [list, bill, places] of [
    // The one with a settlement.
    ['/pages-devovi/sale/invoice_list?kind=1003', '上海七浦', 5],
    ['/pages-devovi/sale/invoice_list?kind=3923', '武汉', 4],
    ['/pages-bill/receipt/receipt', '武汉', 2],
  ] as const) {
    await clerk.page.evaluate((list) => void stack.open(list), list)
    await clerk.screen().locator('article').filter({ hasText: bill }).first().getByText('打开单据').tap()
    await clerk.screen().getByText('拓展').tap()
    await expect.poll(read).toEqual(Array(places).fill(text))
  }
})

test('the keypad closes when another pane or a list is asked for, and no list that comes late covers it', async () => {
  const { page, screen } = clerk
  let come = () => {}
  // A promise runs its function at once, so `come` is already the real resolver when the route is
  // set up.
  const late = new Promise<void>((done) => (come = done))
  await page.route(/db_query/, async (route) => {
    if (route.request().postData()!.includes('Staffs.sql')) await late
    await route.continue()
  })
  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await clerk.addStyle('A2603', '新增款号')
  const cell = screen().locator('td[data-at="1"]')
  const keypad = page.locator('.keypad')

  await screen().getByText('拓展', { exact: true }).tap()
  await cell.tap()
  await screen().getByText('业务员', { exact: true }).tap()
  await keypad.waitFor({ state: 'hidden' })
  await cell.tap()
  await keypad.waitFor()
  // The staff list is let through only now that the keypad is open again. If it then covered the
  // keypad, the tap on 5 below would not get through.
  come()
  await page.getByText('加载中...').waitFor({ state: 'hidden' })
  await keypad.getByText('5', { exact: true }).tap()
  await screen().getByText('财务(收款)', { exact: true }).tap()
  await keypad.waitFor({ state: 'hidden' })
})
