/*
 * Makes and changes master data in the editors, and follows it to where it is used. A style and a
 * customer are each created from the picker of a bill in progress, then taken into that bill,
 * which shows both that the picker has the new row and that the bill was kept meanwhile. Requests
 * are delayed, failed or read on the way to test what the screen alone can't show. Within a test
 * the order matters: a style's attributes are locked only once it has been shipped.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { clerkForEach, type Clerk } from './clerk'

let clerk: Clerk
clerkForEach((opened) => (clerk = opened))

const line = (label: string) => clerk.screen().getByText(label, { exact: true })
const box = (label: string) => clerk.screen().getByRole('textbox', { name: new RegExp(`^${label}`) })
/**
 * The name must end the label and follow its start or a non-word character, so 29 finds "29" but
 * not "129".
 */
const tick = (name: string) => clerk.screen().getByRole('checkbox', { name: new RegExp(`(^|\\W)${name}$`) })

async function choose(choices: Record<string, string>): Promise<void> {
  for (const [label, name] of Object.entries(choices)) {
    await line(label).tap()
    await clerk.page.getByRole('option', { name }).first().tap()
  }
}

async function addPicture(buffer: Buffer, type = 'png', button = '添加图片'): Promise<void> {
  // Listening starts before the tap, or the chooser could open unnoticed. That is why the promise
  // is awaited only later.
  const chooser = clerk.page.waitForEvent('filechooser')
  await clerk.tap(button)
  await (await chooser).setFiles({ name: `photo.${type}`, mimeType: `image/${type}`, buffer })
}

test('a style made from a shipment is shipped in its colours and sizes, which are locked afterwards', async () => {
  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await clerk.tap('新增款号')
  let arrives = (_late: unknown) => {}
  // Holds back the answer until `arrives` is called, so the editor can be left while it is still
  // loading.
  const late = new Promise((arrive) => (arrives = arrive))
  await clerk.page.route('**/api/db_query*', async (call) => {
    if (!call.request().postData()?.includes('AttributeList')) return call.continue()
    await late
    return call.abort()
  })
  await clerk.screen().getByText('清空', { exact: true }).waitFor()
  await clerk.tap('新增')
  await clerk.says('加载中')
  await clerk.back()
  await clerk.screen().getByText('清空', { exact: true }).waitFor()
  // The first editor is gone when its request fails. The second one asks again and fails at once,
  // as the promise stays resolved.
  arrives(undefined)
  await clerk.tap('新增')
  await clerk.says('加载失败')
  await clerk.page.unrouteAll()
  await clerk.tap('重试')

  await box('货号').fill('Z1')
  await box('货名').fill('直筒牛仔裤')
  // Named and typed as a PNG, yet refused for its content. The count of 1 further down shows that
  // it wasn't added.
  await addPicture(Buffer.from('no picture'))
  await clerk.says('所选文件不是图片')
  await addPicture(readFileSync(new URL('../scripts/icon.png', import.meta.url)))
  await clerk.says('图片(1/2)')
  await choose({ 单位: '条', 大类: '下装', 小类: '牛仔裤', 年份: '年', 季节: '春' })
  // Typed key by key, since the field drops what can't belong to a price: the x and the second
  // point go, and 66.5 remains.
  await box('批发价').pressSequentially('6x6.5.')
  for (const name of ['牛仔蓝', '27', '29']) await tick(name).tap()
  await clerk.tap('保存')
  await clerk.says('保存成功')
  await clerk.back()

  const row = clerk.screen().locator('li').filter({ hasText: 'Z1' })
  await row.locator('img').waitFor()
  await row.getByText('直筒牛仔裤').first().tap()
  await clerk.type(1, '2')
  // One colour in two sizes gives two cells.
  expect(await clerk.screen().locator('td[data-at]').count()).toBe(2)
  // 2 × 66.5 = 133.
  await expect.poll(() => clerk.shown('单据金额')).toBe('133')
  await clerk.tap('保存')
  await expect.poll(() => clerk.shown('单号')).not.toBe('自动生成')
  await clerk.more('审核')
  await clerk.says('审核成功')
  await clerk.back()

  await clerk.tap('基础')
  await line('货品信息').tap()
  await clerk.screen().locator('li').filter({ hasText: 'Z1' }).getByText('查看详情').tap()
  await clerk.tap('修改')
  const locked = await Promise.all(['牛仔蓝', '29', '28'].map((name) => tick(name).isDisabled()))
  // 28 was never ticked for this style, so it can still be added.
  expect(locked).toEqual([true, true, false])
})

test('a customer made from a half-entered bill is in its picker, with his address', async () => {
  await clerk.menu('销售', '发货')
  await clerk.choose('仓库', '成品总仓')
  await line('客户').tap()
  await clerk.screen().getByText('清空', { exact: true }).waitFor()
  await clerk.tap('新建')
  await box('客户名称').fill('嘉兴新客')
  await box('联系人').fill('小周')
  await clerk.tap('地址')
  await clerk.page.getByPlaceholder('请输入收货地址').fill('南湖路1号')
  await clerk.confirm()
  // His papers are kept as PNG or JPEG.
  const webp = await clerk.page.evaluate(() => document.createElement('canvas').toDataURL('image/webp'))
  await line('展开').tap()
  const stored = clerk.page.waitForResponse(/filesvr.upload/)
  // Cuts off the part of the data URL before the comma, which is no base64.
  await addPicture(Buffer.from(webp.split(',')[1]!, 'base64'), 'webp', '添加身份证正面')
  expect(await (await stored).text()).toContain('.jpg')
  await clerk.tap('保存')
  await clerk.says('您可以继续添加新客户')
  await clerk.back()

  await clerk.screen().locator('li').filter({ hasText: '嘉兴新客' }).tap()
  // The warehouse was chosen before the customer was made, and must have outlasted the trip to the
  // editor.
  expect(await clerk.shown('仓库')).toBe('成品总仓')
  await line('拓展').tap()
  await expect.poll(() => clerk.screen().getByLabel('地址').first().inputValue()).toBe('南湖路1号')
})

test('a remark that was written on a PC keeps its lines', async () => {
  await clerk.tap('基础')
  await line('材料信息').tap()
  await clerk.screen().locator('li').filter({ hasText: '四眼树脂扣' }).getByText('查看详情').tap()
  await clerk.tap('修改')
  // Typed after the text that is there, where `fill` would replace it. The line break at the end
  // is not saved.
  await box('备注').pressSequentially('急\n')
  const saved = clerk.page.waitForRequest(/db_update/)
  await clerk.tap('保存')
  // A text box turns \r\n into \n, so the editor has to restore it. String.raw keeps the
  // backslashes as they stand in the JSON that is sent.
  expect((await saved).postData()).toContain(String.raw`"整包采购\r\n防潮存放急"`)
  await expect.poll(() => clerk.shown('备注')).toBe('整包采购\n防潮存放急')
})
