/*
 * Walks through one sale screen in a real browser and goes back step by step. The steps build on
 * each other: the option list closes first, then the question about unsaved work comes up, and
 * only a confirmed question leads to the start page. The history is checked at the end of both
 * rounds.
 */
import { expect, test } from 'vitest'
import { openClerk } from './clerk'

test("the browser's back closes what is uppermost, asks about unsaved work, and leaves no entry behind", async () => {
  const clerk = await openClerk()
  const { page, screen } = clerk
  const back = () => page.evaluate(() => history.back())
  const options = page.getByRole('option')
  const question = page.getByRole('dialog').filter({ hasText: '放弃' })
  const route = () => screen().getAttribute('data-route')

  await clerk.menu('销售', '发货')
  await clerk.tap('更多')
  await options.first().waitFor()
  await back()
  await options.first().waitFor({ state: 'detached' })
  await back()
  await question.waitFor()
  // Going back while the question is open counts as a no: it closes, and the form stays on its
  // route.
  await back()
  await question.waitFor({ state: 'hidden' })
  expect(await route()).toBe('/pages-devovi/sale/add_invoice_list')
  await back()
  await question.waitFor()
  await clerk.confirm()
  await expect.poll(route).toBe('/pages/tabbar/index')
  expect(await page.evaluate(() => history.state as unknown)).toBeNull()

  await clerk.menu('销售', '发货')
  await page.reload()
  await page.getByRole('button', { name: '登录' }).waitFor()
  await expect.poll(() => page.evaluate(() => history.state as unknown)).toBeNull()
  // One step back must already reach the blank page from before the app; an entry left by the menu
  // or the reload would be met first.
  await page.goBack()
  expect(page.url()).toBe('about:blank')
  expect(clerk.errors).toEqual([])
  await clerk.close()
})
