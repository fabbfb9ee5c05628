/*
 * Takes one shipment of cloth from an empty form to its entry in the list. Lengths go in as yards
 * on the keypad and totals come out in metres, so the expected figures test conversion, 空差 and
 * price together. The steps build on one another: the change in bulk needs a saved bill, and the
 * audit needs the second save to be over.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'

let clerk: Clerk
beforeEach(async () => {
  clerk = await openClerk({ accountSet: '2211' })
  await clerk.page.setViewportSize({ width: 360, height: 640 })
})
afterEach(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

const cell = (label: string) =>
  clerk
    .screen()
    .locator('.card label')
    .filter({ has: clerk.page.getByText(label, { exact: true }) })
    .locator('output, button')
    .first()

async function press(...keys: string[]): Promise<void> {
  for (const key of keys) await clerk.page.locator('.keypad').getByRole('button', { name: key, exact: true }).tap()
}

/** Neither the bar of buttons nor the keypad covers the cell being typed. */
const inSight = () =>
  clerk
    .screen()
    .locator('[data-target]')
    .evaluate((cell) => {
      // Two opposite corners are probed, 2 px inside the cell. Anything lying over either of them
      // makes this false.
      const { left, top, right, bottom } = cell.getBoundingClientRect()
      const isUppermost = (x: number, y: number) => cell.contains(document.elementFromPoint(x, y))
      return isUppermost(left + 2, top + 2) && isUppermost(right - 2, bottom - 2)
    })

test('ten lengths in yards are typed in sight, shipped in metres, saved twice, audited and listed', async () => {
  await clerk.menu('销售', '发货3列表')
  await clerk.tap('新建')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '面料仓')
  await clerk.choose('货品名称', '进口亚麻布')
  await expect.poll(() => cell('单位').innerText()).toBe('码')

  await cell('空差').tap()
  await press('1')
  for (let piece = 0; piece < 10; piece++) {
    await press('下一项', '5')
    await expect.poll(inSight).toBe(true)
    // He has a look at the header, and types on.
    await clerk
      .screen()
      .locator('main')
      .evaluate((main) => main.scrollTo(0, 0))
    // The 5 gives way to another 5, so the length stays as it was, but the cell has to come back
    // into sight.
    await press('退格', '5')
    await expect.poll(inSight).toBe(true)
    // Held sideways from here on.
    if (piece === 7) await clerk.page.setViewportSize({ width: 740, height: 360 })
    await expect.poll(inSight).toBe(true)
  }
  await press('完成')
  await clerk.page.setViewportSize({ width: 360, height: 640 })
  await cell('空差').tap()
  // A lone point is no number, so the save is refused.
  await press('清空', '.')
  await clerk.tap('保存')
  await clerk.says('请输入正确的数字')
  await cell('空差').tap()
  await press('1', '完成')
  // Ten times 5 less a single 空差 of 1 is 49 yards, or 44.81 m; 44.81 × 35 = 1568.35.
  expect([await clerk.shown('总数量'), await clerk.shown('总金额')]).toEqual(['44.81 (10)匹', '1568.35'])
  await clerk.tap('保存')
  await clerk.says('保存成功')

  await clerk.tap('修改')
  await clerk.tap('批量输入')
  await clerk.page.getByLabel('请输入批量值').last().waitFor()
  await clerk.page.keyboard.type('10.1')
  await clerk.confirm()
  // 10 × 10.1 − 1 = 100 yards, or 91.44 m. At 35 a metre that gives the 3200.4 in the list.
  await expect.poll(() => cell('数量#').innerText()).toBe('91.44')
  await clerk.tap('保存')
  await clerk.screen().locator('fieldset:disabled').waitFor()
  await clerk.page.getByText('保存中...').waitFor({ state: 'hidden' })
  await clerk.more('审核')
  await clerk.says('审核成功')
  await clerk.back()
  await clerk
    .screen()
    .locator('article')
    .filter({ hasText: /温州.*已审核.*91\.44 \(10匹\).*3200\.4/s })
    .waitFor()
})
