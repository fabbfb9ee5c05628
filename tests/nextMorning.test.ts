import { expect, test } from 'vitest'
import { clerkForEach, type Clerk } from './clerk'

let clerk: Clerk
clerkForEach((opened) => (clerk = opened))

/** The last day of the list's range. */
const lastDay = () => clerk.screen().getByRole('button', { name: '结束日期' }).innerText()

test('a new bill and the list below it that stood open overnight are those of today', async () => {
  await clerk.menu('仓库', '调拨列表')
  const yesterday = await lastDay()
  await clerk.tap('新建')
  expect(await clerk.shown('单据日期')).toBe(yesterday)

  const tomorrow = new Date()
  tomorrow.setDate(tomorrow.getDate() + 1)
  await clerk.page.clock.setSystemTime(tomorrow)
  await clerk.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(() => clerk.shown('单据日期')).not.toBe(yesterday)
  const today = await clerk.shown('单据日期')
  await clerk.back()
  await clerk.confirm()
  await expect.poll(lastDay).toBe(today)
})
