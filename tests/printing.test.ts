/*
 * Drives the app against a recording Bluetooth printer and checks the commands that a shipment
 * sends. The recorder is put into the page right after the clerk opens, since the app must find it
 * when it searches for devices. The test saves a bill, changes the print settings, connects, lets
 * one print break off and compares what the repeated one sent with the bill on the screen.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'
import { recordedPrinter } from './printed'

let clerk: Clerk
beforeEach(async () => {
  clerk = await openClerk()
  await clerk.page.evaluate(recordedPrinter)
})
afterEach(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

/** What the printer has got since the last look, without the places of the texts. */
async function printed(): Promise<string[]> {
  // Empties the array in place, because the recorder goes on pushing into this same one. Its
  // "drop" fault counts from there too.
  const bytes = await clerk.page.evaluate(() => (window as unknown as { printed: number[] }).printed.splice(0))
  const commands = new TextDecoder('gbk').decode(Uint8Array.from(bytes)).split('\n')
  // `T 8 0 120 40 数量` becomes `数量`, and a text of no characters becomes an empty string, so blank
  // cells still count.
  return commands.map((command) => command.replace(/^T \d+ 0 [\d.]+ [\d.]+ /, ''))
}

const printerIs = (fault: string) =>
  clerk.page.evaluate((printerFault) => void Object.assign(window, { printerFault }), fault)

test('a shipment prints as it is set up, and again with one tap after the printer failed', async () => {
  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await clerk.addStyle('A2603', '新增款号')
  await clerk.type(1, '6')
  await clerk.tap('保存')
  await clerk.says('保存成功')

  await clerk.more('打印设置')
  await clerk.screen().getByText('打印方式').tap()
  await clerk.page.getByRole('option', { name: '尺码组模式' }).tap()
  await clerk.screen().getByText('全选').tap()
  // A browser's decoder knows two codes for the full-width space, a printer only one.
  await clerk.screen().getByText('单据名称').tap()
  await clerk.screen().getByRole('textbox').fill('发　货　单')
  await clerk.screen().locator('[type=submit]').tap()
  await clerk.screen().getByText('打印方式').waitFor()
  await clerk.tap('保存')

  await clerk.tap('打印')
  const list = clerk.page.locator('.van-popup').filter({ hasText: '配置打印机' })
  const empty = await list.boundingBox()
  await clerk.page.getByRole('button', { name: '搜索设备' }).tap()
  await clerk.says('仓库打印机')
  // Rows would move under the finger if the list grew with its devices.
  expect((await list.boundingBox())!.height).toBeCloseTo(empty!.height)
  await clerk.page.getByText('仓库打印机').tap()
  await clerk.says('连接成功')

  await printerIs('drop')
  await clerk.tap('打印')
  await clerk.says('当前连接已断开')
  // This look also takes away the bytes of the broken print, so that `page` below holds the second
  // one alone.
  expect(await printed()).not.toContain('PRINT')
  await printerIs('')
  await clerk.page.getByRole('button', { name: '重新打印' }).tap()
  await clerk.says('打印成功')

  const page = await printed()
  const money = await clerk.shown('单据金额')
  expect(page).toEqual(expect.arrayContaining(['发　货　单', `单据编号: ${await clerk.shown('单号')}`, '销售: 6']))
  // Without rules and magnifications, three rows of eleven texts remain. The 6 typed at index 1
  // belongs under M, the second size.
  expect(page.slice(page.indexOf('款号'), page.indexOf('合计')).filter((text) => !/^(L|SETMAG) /.test(text))).toEqual([
    ...['款号', '款名', 'S', 'M', 'L', 'XL', 'XXL', '数量', '单价', '折扣', '金额'],
    ...['A2603', '连帽卫衣', '', '6', '', '', '', '6', '89', '10', money],
    ...['小计', '', '', '6', '', '', '', '6', '', '', money],
  ])
  // The last command ends with a line break, which leaves an empty string after the split.
  expect(page.slice(-2)).toEqual(['PRINT', ''])
})
