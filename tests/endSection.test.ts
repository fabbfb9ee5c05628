/*
 * Enters a repair for a style picked from a cut, saves it, and opens it again from the list to see
 * that the line has kept what was chosen.
 */
import { expect, onTestFinished, test } from 'vitest'
import { openClerk } from './clerk'

test('a repair takes its style from a cut, and its line keeps the group, process and grade chosen on it', async () => {
  const clerk = await openClerk()
  // Closes the phone even when a step before the end fails.
  onTestFinished(clerk.close)
  const { page, screen } = clerk
  const field = (label: string) => screen().locator('.field').filter({ hasText: label })

  await clerk.menu('采购\\生产', '尾段返修2列表')
  await clerk.tap('新建')
  await clerk.choose('出库仓库', '成品总仓')
  await clerk.choose('尾段车间', 'SC02')
  await clerk.tap('新增')
  await screen().getByText('从裁单选取').tap()
  const cut = screen().locator('li').filter({ hasText: 'A2603' }).filter({ hasText: '床次' }).first()
  // A row has no text to read until it is drawn.
  await cut.scrollIntoViewIfNeeded()
  await expect.poll(() => cut.innerText(), { timeout: 10_000 }).toMatch(/床次: \d+/)
  // The bed number depends on the practice data, so it is read from the row before the tap takes
  // that row away.
  const bed = /床次: (\d+)/.exec(await cut.innerText())![1]!
  await cut.tap()

  await field('返修小组').getByRole('button').tap()
  await screen().locator('li').filter({ hasText: '一号车间' }).tap()
  await field('返修品级').getByRole('button').tap()
  await page.getByRole('option', { name: '报废' }).tap()
  await field('返工工艺').getByRole('textbox').fill('换拉链')
  await field('数量').tap()
  for (const key of ['4', '完成']) await page.locator('.keypad').getByText(key, { exact: true }).tap()
  await clerk.tap('保存')
  await clerk.says('保存成功')
  // Given by the app, and needed to find this bill among the others in the list.
  const code = await clerk.shown('单据编号')
  await clerk.back()

  await screen().locator('article').filter({ hasText: code }).getByText('打开单据').tap()
  // In the order on the screen: group, process, bed, grade, quantity. The bed was never typed; it
  // can only have come from the cut.
  await expect
    .poll(() => screen().locator('.field output').allInnerTexts())
    .toEqual(['一号车间', '换拉链', bed, '报废', '4'])
  expect(clerk.errors).toEqual([])
})
