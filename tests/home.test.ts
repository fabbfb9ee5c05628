/*
 * Follows what the app remembers about a clerk and his bills: rights and menus, default values,
 * attachments and the personal profile. Each test opens its own clerk, as they differ in user, and
 * the shared hook closes him and checks for errors. Reloading and logging in again shows what was
 * really stored rather than just kept on the screen, and requests are failed or held back to test
 * the profile while it loads.
 */
import { readFile } from 'node:fs/promises'
import { afterEach, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'

let clerk: Clerk
afterEach(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

test('the menus keep to the rights of the clerk, and to what he folded and hid in this edition', async () => {
  clerk = await openClerk({ user: 'xiaoli' })
  const { page, screen, menu, tap, says } = clerk
  const shows = (entry: string) => screen().getByText(entry, { exact: true }).isVisible()

  await menu('销售', '退货')
  await says('权限不足，无法进行操作')
  // The refused menu must not have opened a screen either.
  expect(await screen().getAttribute('data-route')).toBe('/pages/tabbar/index')

  await screen().getByRole('button', { name: '订发退货单据 收拢' }).tap()
  await tap('设置')
  await screen().getByText('模块区域展示与隐藏').tap()
  await screen().getByText('订发退货2单据').tap()
  await tap('保存')
  await says('保存成功')
  await clerk.back()
  // One group was folded and the second hidden in the settings, so just the entry of the third is
  // left.
  const seen = async () => [await shows('发货列表'), await shows('发货2列表'), await shows('发货3列表')]
  await expect.poll(seen).toEqual([false, false, true])

  const logInAgain = async (accountSet: string) => {
    await page.reload()
    await page.getByText('锦程服饰').tap()
    await page.getByRole('option').filter({ hasText: accountSet }).tap()
    await page.getByPlaceholder('请输入用户名').fill('xiaoli')
    await page.getByPlaceholder('请输入密码').fill('123456')
    await tap('登录')
    await screen().getByText('销售', { exact: true }).last().tap()
  }
  // The other account set shows all three, so the choices belong to one edition. Coming back to
  // 2262 must bring them back.
  await logInAgain('2222')
  await expect.poll(seen).toEqual([true, true, true])
  await logInAgain('2262')
  await expect.poll(seen).toEqual([false, false, true])
})

test('a new bill starts with its defaults; saved, it takes attachments; audited, it is shared as a file', async () => {
  clerk = await openClerk()
  const { page, screen, menu, tap, says, more } = clerk
  await menu('销售', '发货')
  await more('默认值配置')
  await page.locator('[data-route="/pages/mine/defaultSetting"]').waitFor()
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await tap('保存')
  await says('保存成功')
  await clerk.back()
  // The first step leaves the defaults, this one the bill below them, which asks before it closes.
  await clerk.back()
  await clerk.confirm()

  await menu('销售', '发货')
  // A bill opened after the defaults were saved has to carry them without a tap.
  await expect.poll(() => clerk.shown('客户')).toContain('温州')
  await expect.poll(() => clerk.shown('仓库')).toBe('成品总仓')
  await clerk.addStyle('A2603', '新增款号')
  await clerk.type(1, '3')
  await tap('保存')
  await says('保存成功')

  await more('单据附件')
  await tap('添加附件')
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('option', { name: '添加文件' }).tap()
  await (await chooser).setFiles({ name: '合同.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
  await says('附件保存成功')
  await screen().getByText('当前单据附件数量: 1').waitFor()
  // The download is awaited before the tap that starts it, so it can't be missed. Its content must
  // be what was uploaded.
  const [attached] = await Promise.all([page.waitForEvent('download'), tap('预览')])
  expect(await readFile(await attached.path(), 'utf8')).toBe('%PDF-1.4')
  await clerk.back()

  await more('审核')
  await says('审核成功')
  await more('分享到微信')
  const [shared] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('option', { name: '图片链接(PNG)' }).tap(),
  ])
  expect(shared.suggestedFilename()).toContain('温州')
})

test('the personal centre says that it couldn’t load; a nickname that was changed while it loads stays', async () => {
  clerk = await openClerk()
  const { page, screen, tap } = clerk
  await tap('设置')
  await page.route(/db_query/, (route) => route.abort())
  await screen().getByText('个人中心').tap()
  await clerk.says('个人资料加载失败，请检查网络后重试')
  await page.unroute(/db_query/)
  await clerk.back()

  let letGo = () => {}
  // Keeps the answer waiting until `letGo` is called, after the nickname has been changed.
  const held = new Promise<void>((done) => (letGo = done))
  await page.route(/db_query/, async (route) => {
    if (!route.request().postData()?.includes('PersonalInfo.Sql')) return route.fallback()
    // One answer is enough to hold; queries after it go straight through.
    await page.unroute(/db_query/)
    // Fetched before the wait, so it still says that there is no nickname.
    const reply = await route.fetch()
    await held
    // The app may no longer wait for it.
    await route.fulfill({ response: reply }).catch(() => {})
  })
  await screen().getByText('个人中心').tap()
  await tap('暂无别名')
  await screen().getByRole('textbox').fill('小王')
  await tap('确认修改')
  await screen().getByText('小王').waitFor()
  letGo()
  // The name is on the screen already, so there is nothing to wait for but time in which the late
  // answer could overwrite it.
  await page.waitForTimeout(500)
  expect(await screen().innerText()).toContain('小王')
})
