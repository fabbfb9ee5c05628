/*
 * Moves the browser's clock over midnight to see which dates follow the new day. `sleep` only sets
 * the time, as for a device that stays lit, and `wake` also tells the page that its visibility has
 * changed. The dates shown earlier are kept and compared with later ones, so none is written down
 * in the tests.
 */
import { expect, test } from 'vitest'
import { clerkForEach, type Clerk } from './clerk'

let clerk: Clerk
clerkForEach((opened) => (clerk = opened))

/** The last day of the list's range. */
const lastDay = () => clerk.screen().getByRole('button', { name: '结束日期' }).innerText()

async function sleep(days: number, hour: number, minute = 0): Promise<void> {
  // Counts from the real present and not from the page's clock: after wake(1, 8), wake(2, 8) is
  // one day later and not two. setDate carries over the end of a month.
  const time = new Date()
  time.setDate(time.getDate() + days)
  time.setHours(hour, minute)
  await clerk.page.clock.setSystemTime(time)
}

/** The phone is taken up again at this hour, so many days from now. */
async function wake(...until: Parameters<typeof sleep>): Promise<void> {
  await sleep(...until)
  await clerk.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
}

test('a new bill and the list below it that stood open overnight are those of today', async () => {
  await clerk.menu('仓库', '调拨列表')
  const yesterday = await lastDay()
  await clerk.tap('新建')
  expect(await clerk.shown('单据日期')).toBe(yesterday)

  await wake(1, 8)
  await expect.poll(() => clerk.shown('单据日期')).not.toBe(yesterday)
  const today = await clerk.shown('单据日期')
  await clerk.back()
  await clerk.confirm()
  await expect.poll(lastDay).toBe(today)

  await clerk.screen().getByRole('button', { name: /^日期/ }).tap()
  await clerk.page.getByRole('option', { name: '全部' }).tap()
  // Even with the range set to 全部, the last day has to move on.
  await wake(2, 8)
  await expect.poll(lastDay).not.toBe(today)
})

test('a bill that is written at midnight keeps its date until the next morning, a picked date for good', async () => {
  await wake(1, 22)
  await clerk.menu('仓库', '调拨')
  const evening = await clerk.shown('单据日期')
  await wake(1, 23, 50)
  await wake(2, 0, 10)
  // Choosing a warehouse after midnight gives the page time to change the date, so the check that
  // follows can show that it did not.
  await clerk.choose('调出仓库', '成品总仓')
  await expect.poll(() => clerk.shown('调出仓库')).toBe('成品总仓')
  expect(await clerk.shown('单据日期')).toBe(evening)
  await wake(2, 10, 10)
  await expect.poll(() => clerk.shown('单据日期')).not.toBe(evening)

  const morning = await clerk.shown('单据日期')
  await clerk.screen().getByText('单据日期', { exact: true }).tap()
  // Confirming the offered day without changing it already counts as picking it, which is why it
  // still stands on the third day.
  await clerk.page.getByText('确认', { exact: true }).tap()
  await wake(3, 8)
  await clerk.choose('调出仓库', '成品总仓')
  expect(await clerk.shown('单据日期')).toBe(morning)
})

test('a tablet that stayed lit overnight shows the figures and the list of today once it is touched', async () => {
  await sleep(1, 8)
  // Listening starts before the tap, since it is the tap that makes the page ask.
  const figures = clerk.page.waitForRequest((request) => !!request.postData()?.includes('DeskTopTodayTotalRep.sql'))
  await clerk.screen().getByText('公司名称').tap()
  await figures

  await clerk.menu('仓库', '调拨列表')
  const yesterday = await lastDay()
  await sleep(2, 8)
  await clerk.screen().getByRole('heading').first().tap()
  await expect.poll(lastDay).not.toBe(yesterday)
})
