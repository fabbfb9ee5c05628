/*
 * Taps faster than a screen changes, and checks that a tap meant for the old screen does nothing
 * to what has just come under the finger. Real touch events with timestamps of their own are sent
 * to one fixed point, and each further tap waits until the expected text lies there. To set this
 * up, a part is first scrolled to where another one lies or will rise. Slower taps and the wheel
 * of years show the opposite: a user who taps on purpose must still be heard.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import type { KnownRoute } from '@/screens/routes'
import { clerkForEach, type Clerk } from './clerk'

let clerk: Clerk
clerkForEach((opened) => (clerk = opened))

declare const stack: typeof import('@/screens/stack')
/**
 * The callback runs in the page, where the screen stack is a global. The void keeps its result
 * from being sent back to the test.
 */
const open = (route: KnownRoute) => clerk.page.evaluate((route) => void stack.open(route), route)
const button = (name: string) => clerk.screen().getByRole('button', { name, exact: true })

/**
 * The same text is awaited after both taps: it has to be there for the second tap to hit, and
 * still be there afterwards.
 */
const tapTwice = (part: Locator, other: string) => tapQuickly(part, [other, other], 120)

/** Taps so many ms apart by the phone's clock; each comes when the text behind the last one lies under the finger. */
async function tapQuickly(part: Locator, texts: readonly string[], apart: number): Promise<void> {
  const { page } = clerk
  // Scrolled into sight, it would leave the place to which it was brought.
  await (await part.elementHandle())!.waitForElementState('stable')
  const fingers = await page.context().newCDPSession(page)
  // Measured once. Later taps land on the same point even when the part has moved or gone.
  const { x, y, width, height } = (await part.boundingBox())!
  const at = { x: x + width / 2, y: y + height / 2 }
  const start = Date.now() / 1000
  for (const [tap, text] of texts.entries()) {
    // The app is told a gap of exactly `apart` ms, however long the wait between two taps really
    // took. The protocol counts in seconds, hence the division.
    const timestamp = start + (tap * apart) / 1000
    await fingers.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [at], timestamp })
    await fingers.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
    await page.waitForFunction(
      ({ x, y, text }) => document.elementFromPoint(x, y)?.closest('button, li')?.textContent.trim() === text,
      { ...at, text },
    )
  }
}

/** Scrolls a part of the screen to where another one lies, or will. */
const bringTo = (part: Locator, place: { y: number; height: number }) =>
  part.evaluate((element, { y, height }) => {
    const box = element.getBoundingClientRect()
    // Brings centre to centre: a part centred at 922 and a place with y 690 and height 44, so
    // centred at 712, scroll the page by 210.
    element.closest('main')!.scrollBy(0, box.y + box.height / 2 - y - height / 2)
  }, place)

test('on a receipt the second tap neither removes the line below the keypad nor types over an amount', async () => {
  await open('/pages-bill/receipt/add_receipt')
  for (const _ of [1, 2, 3, 4, 5, 6, 7, 8, 9]) await clerk.tap('添加')
  const amounts = clerk.screen().locator('label').filter({ hasText: '金额' }).getByRole('button')
  const done = clerk.page.locator('.keypad').getByText('完成')

  await amounts.first().tap()
  // The keypad has risen.
  await done.tap({ trial: true })
  const lastKeys = (await done.boundingBox())!
  // The seventh 删除 now waits behind 完成, and is laid bare when the first tap closes the keypad.
  await bringTo(button('删除').nth(6), lastKeys)
  await tapTwice(done, '删除')
  expect(await clerk.screen().locator('article').count()).toBe(10)
  // The other way round: the amount lies where the last row of keys will rise, so that the point
  // comes under the finger.
  await bringTo(amounts.nth(6), lastKeys)
  await tapTwice(amounts.nth(6), '.')
  expect(await amounts.nth(6).innerText()).toBe('')

  // Who goes on tapping is heard.
  await clerk.page.locator('.keypad').getByText('取消').tap()
  await button('删除').nth(2).scrollIntoViewIfNeeded()
  await tapQuickly(button('删除').nth(2), ['删除', '删除', '删除'], 200)
  // Ten lines less two: of three taps 200 ms apart, one is dropped and two count.
  expect(await clerk.screen().locator('article').count()).toBe(8)
})

test('on 保存 the second tap saves no bill without the number that the first has found misspelt', async () => {
  let saves = 0
  clerk.page.on('request', (request) => void (request.postData()?.includes('__updateTable') && saves++))
  await clerk.menu('仓库', '调拨')
  await clerk.choose('调出仓库', '成品总仓')
  await clerk.choose('调入仓库', '档口仓')
  await clerk.addStyle('A2603')
  await clerk.type(0, '1')
  await clerk.screen().locator('td[data-at="1"]').tap()
  // The cell is left with a lone point and without 完成, so it is the tap on 保存 that finds the
  // mistake.
  await clerk.page.locator('.keypad').getByText('.', { exact: true }).tap()
  const told = clerk.page.getByText('请输入正确的数字')
  // It is gone after two seconds.
  const isTold = told.waitFor()
  await tapTwice(button('保存'), '保存')
  await isTold
  await told.waitFor({ state: 'hidden' })
  expect(saves).toBe(0)
  // The bill can still be saved by a later tap, so the zero above doesn't come from a dead button.
  await clerk.tap('保存')
  await clerk.says('保存成功')
})

test('in an editor the second tap neither removes the next line nor chooses from the sheet that rises', async () => {
  await open('/pages-devovi/base/add_customer')
  for (const _ of [1, 2]) await clerk.screen().getByText('添加').tap()
  const contacts = clerk.screen().getByLabel('联系人')
  const count = await contacts.count()
  // Not at the end of the page: that is shorter by a line then, and would move.
  await bringTo(button('删除').first(), { y: 690, height: 44 })
  await tapTwice(button('删除').first(), '删除')
  expect(await contacts.count()).toBe(count - 1)

  await clerk.page.setViewportSize({ width: 390, height: 700 })
  await open('/pages-devovi/base/add_goods_information')
  const season = clerk.screen().getByRole('button', { name: /季节/ })
  await tapTwice(season, '春')
  // Needs the sheet still open, which it wouldn't be had the second tap taken 春.
  await clerk.page.getByRole('option', { name: '夏' }).tap()
  await expect.poll(() => season.innerText()).toBe('夏')
})

test('each quick tap turns a wheel', async () => {
  await open('/pages-bill/allot/allot')
  const day = clerk.screen().getByRole('button', { name: /结束日期/ })
  const year = Number((await day.innerText()).slice(0, 4))
  await day.tap()
  const above = clerk.page.getByRole('button', { name: String(year - 1), exact: true })
  // Each tap moves the wheel by one year, and the next older one slides under the finger. After
  // three taps year − 4 lies there, which leaves year − 3 chosen.
  await tapQuickly(above, [year - 2, year - 3, year - 4].map(String), 150)
  await clerk.page.getByRole('button', { name: '确认' }).tap()
  await expect.poll(() => day.innerText()).toMatch(new RegExp(`^${year - 3}`))
})
