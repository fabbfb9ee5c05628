/*
 * Enters and looks up money bills with one clerk that both tests share, so the first ends by going
 * back to where the menu can be opened. Lines of a bill are addressed by position: `card` and
 * `cell` look anew at each use, so after a deletion the same number means the line that moved up.
 * `found` waits for an exact text, which also tells that a screen or a total has arrived.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'

let clerk: Clerk
beforeAll(async () => {
  clerk = await openClerk()
})
afterAll(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

const card = (at: number) => clerk.screen().locator('article').nth(at)
const cell = (at: number, label: string) => card(at).locator('label').filter({ hasText: label }).getByRole('button')
const option = (name: string) => clerk.page.getByRole('option', { name, exact: true }).tap()
const keypad = () => clerk.page.locator('.keypad')
const found = (text: string) => clerk.screen().getByText(text, { exact: true }).waitFor()

async function press(...keys: string[]): Promise<void> {
  for (const key of keys) await keypad().getByText(key, { exact: true }).tap()
}

async function narrow(filter: string, row: string): Promise<void> {
  await clerk.screen().getByRole('button', { name: filter }).tap()
  // Waits until the top screen no longer shows this text, so that the row is sought in the opened
  // choice and not in the list behind it.
  await clerk.screen().getByText('单号', { exact: true }).waitFor({ state: 'detached' })
  await clerk.screen().locator('li').filter({ hasText: row }).tap()
}

test('the keypad stays with its line; the receipt is then found by its number, with its lines in the report', async () => {
  await clerk.menu('财务', '收款列表')
  await clerk.tap('新建')
  await clerk.choose('客户', '温州')
  await clerk.screen().getByText('收款账户').tap()
  await option('现金')
  for (const _ of [1, 2]) await clerk.tap('添加')

  await cell(1, '金额').tap()
  await press('1', '2')
  // The keypad is open for the second line, which moves up to position 0 when the first goes. Its
  // 12 must stay with it, so that .5 makes 12.5.
  await card(0).getByText('删除').tap()
  await press('.', '5')
  await cell(1, '金额').tap()
  // This deletes the very line that the keypad is writing to; the keypad must then open for
  // another line.
  await card(1).getByText('删除').tap()
  await cell(0, '金额').tap()
  await cell(0, '项目').tap()
  await option('货款')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  // The bill shows the receipt as negative, while the totals that `search` waits for are positive.
  await expect.poll(() => clerk.shown('本单金额')).toBe('-12.5')
  const code = await clerk.shown('单号')
  await clerk.back()

  async function search(): Promise<void> {
    await clerk.screen().getByPlaceholder('请输入').fill(code)
    await clerk.page.keyboard.press('Enter')
    await found('合计总额:12.5')
    await clerk.back()
  }
  await found('搜索')
  await search()
  await clerk.menu('财务', '收款明细')
  await search()
})

test('openings are narrowed by partner and season, and a line opens its bill', async () => {
  await clerk.menu('财务', '往来期初明细')
  await clerk.screen().getByText('日期', { exact: true }).tap()
  await option('全部')
  await narrow('往来单位', '柯桥')
  await found('合计总额:-4000')
  await clerk.tap('打开单据')
  await expect.poll(() => clerk.shown('单据金额')).toBe('4600')
  await clerk.back()
  await found('搜索')
  await clerk.back()

  await clerk.menu('财务', '往来期初列表')
  await clerk.screen().getByText('日期', { exact: true }).tap()
  await option('全部')
  await narrow('往来单位', '浩沙')
  await found('合计:0笔')
  // The second partner has to replace the first: narrowed by both, the list would stay at 0.
  await narrow('往来单位', '柯桥')
  await found('合计总额:4600')
  await narrow('季节', '冬')
  await clerk.tap('确定')
  await found('合计:0笔')
})
