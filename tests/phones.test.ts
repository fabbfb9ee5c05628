/*
 * Runs the built app on the two systems that `nativeSide` plays, and checks both what the screens
 * show and what the phone's side was asked to do. Most tests get a clerk from `openOn`, which
 * `afterEach` closes; the two about the remembered password and the older web view open a phone
 * themselves and close it too. Answers of the phone are changed in the middle of a test by
 * replacing methods in `native.plugins`.
 */
import { randomBytes } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { Locator } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { webView } from '../scripts/floor/versions.json'
import { openClerk, type Clerk } from './clerk'
import { nativeSide, type System } from './nativeSide'
import { logIn, openPhone } from './phone'

let clerk: Clerk | undefined
afterEach(async () => {
  // The errors are kept before closing and judged last, so that a failed check leaves no browser
  // open. Clearing `clerk` keeps the next test, which may open none, from closing this one again.
  const errors = clerk?.errors ?? []
  await clerk?.close()
  clerk = undefined
  expect(errors).toEqual([])
})

/** Logged in to the account set that has a token and an API code. */
async function openOn(system: System) {
  const native = nativeSide(system)
  clerk = await openClerk({ accountSet: '2222' }, { prepare: native.prepare, width: 360, height: 640 })
  return { clerk, native }
}

/**
 * Gives a type to the page's global `stack`, which exists only in the browser and so is used only
 * inside `evaluate`.
 */
declare const stack: typeof import('@/screens/stack')

const pick = ({ page }: Clerk, name: string) => page.getByRole('option', { name }).tap()

/**
 * Holds the touch for 600 ms, so that the page takes it for a long press and not for a tap.
 */
async function pressLong(part: Locator): Promise<void> {
  await part.dispatchEvent('touchstart', { touches: [{ identifier: 0 }] })
  await part.page().waitForTimeout(600)
  await part.dispatchEvent('touchend')
}

async function choose(clerk: Clerk, button: string, ways: string[], name: string, buffer: Buffer): Promise<void> {
  // The file chooser is awaited from before the first tap, since any of the taps that follow may
  // open it. The empty mimeType leaves the name and the bytes to tell what the file is.
  const chooser = clerk.page.waitForEvent('filechooser')
  await clerk.tap(button)
  for (const way of ways) await pick(clerk, way)
  await (await chooser).setFiles({ name, buffer, mimeType: '' })
}

async function enterTransfer(clerk: Clerk): Promise<void> {
  await clerk.menu('仓库', '调拨列表')
  await clerk.tap('新建')
  await clerk.choose('调出仓库', '成品总仓')
  await clerk.choose('调入仓库', '档口仓')
  await clerk.addStyle('A2603')
  await clerk.type(1, '6')
}

test.each<System>(['android', 'ios'])('%s: a bill is saved and gets files, and back leads out', async (system) => {
  const { clerk, native } = await openOn(system)
  const { page, screen } = clerk
  const viewport = await page.locator('[name=viewport]').getAttribute('content')
  expect(viewport!.includes('viewport-fit=cover')).toBe(system === 'ios')
  // Android enlarges texts by 1.3, for which the screens have no room, and leaves that to the app.
  const textSize = await page.evaluate(() => getComputedStyle(document.documentElement).fontSize)
  // The phone prefers 1.3, but the page's text grows only to 19.2px, which is 16 × 1.2. The web
  // view's own zoom is set to 1, or the text would be enlarged twice.
  expect([textSize, native.called('TextZoom.set')]).toEqual(
    system === 'ios' ? ['16px', []] : ['19.2px', [{ value: 1 }]],
  )
  await enterTransfer(clerk)
  await clerk.tap('保存')
  await clerk.says('保存成功')

  await clerk.more('单据附件')
  // Large enough to be written to the phone in two pieces.
  const contract = randomBytes(1_100_000)
  // The name is a hard one for Android's low bytes: 上 is U+4E0A and 丢 is U+4E22, which would leave
  // a line feed and a quotation mark in the head of the part. A .rar also has no preview on iOS,
  // so it opens only with openWithDefault false.
  await choose(clerk, '添加附件', ['添加文件'], '上海服装合同.萨面丢失.rar', contract)
  await clerk.says('附件保存成功!')
  await clerk.tap('预览')
  await expect.poll(() => native.opened[0], { timeout: 15_000 }).toMatch(/\.rar$/)
  // The first piece is written and the rest appended, so this is their order in the file. Each is
  // decoded by itself, as each is a base64 text of its own.
  const pieces = [...native.called('Filesystem.writeFile'), ...native.called('Filesystem.appendFile')]
  expect(Buffer.concat(pieces.map(({ data }) => Buffer.from(data!, 'base64'))).equals(contract)).toBe(true)

  if (system === 'ios') {
    await choose(clerk, '添加附件', ['添加图片'], '样衣.jpg', readFileSync('scripts/icon.png'))
  } else {
    // Android asks for the source first, and a HEIC picture is answered with a request to choose
    // again. No second file chooser is served here, so the thumbnail below needs a picture that
    // comes another way.
    await choose(clerk, '添加附件', ['添加图片', '从相册选择'], '样衣.heic', Buffer.from('\0\0\0\x18ftypheic'))
    await clerk.says('请再选择一次')
    await clerk.confirm()
  }
  await screen().locator('.thumbnail img').tap()
  // The first round saves with the answer as it stands; its last line makes the phone refuse,
  // which the second round must report.
  for (const told of ['保存成功!', '图片保存失败!']) {
    await pressLong(page.locator('.pictures .van-swipe-item'))
    await pick(clerk, '保存图片')
    await page.getByText(told, { exact: true }).waitFor()
    native.plugins.Media!.savePhoto = () => Promise.reject(new Error('Access to photos not allowed by user'))
  }
  const [saved] = native.called('Media.savePhoto')
  expect(saved!.path).toMatch(/^data:image\/\w+;base64,\w/)
  expect(saved!.albumIdentifier).toBe(system === 'android' ? '/media/启澜手机' : undefined)

  const route = () => screen().getAttribute('data-route')
  // Back right after the end of a wait is taken for one that was to give it up.
  await page.waitForTimeout(300)
  // Four steps back are needed, one for each layer. The name says which layer was on top when a
  // step fails.
  for (const above of ['preview', 'attachments', 'bill', 'list']) {
    expect(await route(), above).not.toBe('/pages/tabbar/index')
    await native.back()
  }
  await expect.poll(route).toBe('/pages/tabbar/index')
  const left = () => ['App.minimizeApp', 'App.exitApp'].map((method) => native.called(method).length)
  await native.back()
  // Back on the first screen sends an Android app into the background, and back at the login ends
  // it, so the counts go from [1, 0] to [1, 1]. On iOS both stay at 0.
  await expect.poll(left).toEqual(system === 'android' ? [1, 0] : [0, 0])
  await clerk.tap('设置')
  await clerk.tap('退出系统')
  await clerk.confirm()
  await expect.poll(route).toBe('/pages/login/login')
  // `isVisible` does not wait, so the callers poll, and each try tells the event again.
  const warnsOn = async (connectionType: string) => {
    await native.tell('networkStatusChange', { connected: false, connectionType })
    return page.getByText('APP未连接到可用的网络').isVisible()
  }
  await expect.poll(() => warnsOn('none')).toBe(true)
  // Without internet, as a company's own network can be.
  await expect.poll(() => warnsOn('wifi')).toBe(false)
  await native.back()
  await expect.poll(left).toEqual(system === 'android' ? [1, 1] : [0, 0])

  for (const request of native.called('CapacitorHttp.request')) {
    // Uploads are left out, so only the other requests must carry both limits of 60 seconds.
    if (request.dataType !== 'formData') expect(request).toMatchObject({ connectTimeout: 60_000, readTimeout: 60_000 })
  }
  // `printed` has been filling since before the app was loaded, so what was written during the
  // login is searched as well.
  expect(native.printed.filter((line) => /apicode=|practice-handshake|123456/.test(line))).toEqual([])
})

test.each<System>(['android', 'ios'])(
  '%s: a chat gets a statement as a link and as a picture, and nobody waits for ever',
  async (system) => {
    const { clerk, native } = await openOn(system)
    await clerk.menu('财务', '客户明细对账')
    await clerk.choose('请选择', '温州')
    const phoneHttp = native.plugins.CapacitorHttp!
    const request = phoneHttp.request!
    // A request that is not answered keeps the wait on screen until back gives it up. The real
    // method is put back afterwards for the two shares that follow.
    phoneHttp.request = () => new Promise(() => {})
    await clerk.tap('分享到微信')
    await pick(clerk, '图片链接(PNG)')
    const wait = clerk.page.getByText('分享中...')
    await wait.waitFor()
    await native.back()
    await wait.waitFor({ state: 'hidden' })
    phoneHttp.request = request

    for (const [sent, form] of ['网页链接(HTML)', '图片链接(PNG)'].entries()) {
      await clerk.tap('分享到微信')
      await pick(clerk, form)
      // Waiting for each share to arrive before the next begins keeps the order that the
      // comparison below relies on.
      await expect.poll(() => native.chats.length).toBe(sent + 1)
    }
    const greeting = '温州金百合，您好，本对账单来自锦程服饰'
    const link = expect.stringMatching(/^https:[\w/.%]+\.html$/)
    // iOS gets the bare link, while Android gets a text with the greeting and the address on a
    // line of its own.
    expect(native.chats).toEqual([
      system === 'ios' ? { link } : { text: expect.stringMatching(`^您收到一张对账单：\n${greeting}\nhttps:[^ ]+$`) },
      { file: `${greeting}.svg`, type: 'image/svg+xml' },
    ])
  },
)

test('android: the camera is asked for under a banner, and every refusal is answered', async () => {
  const { clerk, native } = await openOn('android')
  const { page } = clerk
  const camera = native.plugins.Camera!
  const banner = page.getByText('相机权限使用说明')
  async function photograph(answer: string): Promise<void> {
    // The phone answers only once the banner is visible, so a missing banner would keep the
    // question open and fail the test.
    camera.requestPermissions = () => banner.waitFor().then(() => ({ camera: answer }))
    await clerk.tap('更换头像')
    await pick(clerk, '拍照')
  }
  await clerk.tap('设置')
  await clerk.screen().getByText('个人中心').tap()

  await photograph('prompt-with-rationale')
  await clerk.says('未获得相机权限')
  await banner.waitFor({ state: 'hidden' })
  await photograph('denied')
  await page.getByRole('button', { name: '去设置' }).tap()
  await expect.poll(() => native.called('BluetoothLe.openAppSettings')).toHaveLength(1)
  // After both refusals the camera itself must not have been opened.
  expect(native.called('Camera.getPhoto')).toEqual([])

  await photograph('granted')
  await clerk.says('图片修改成功!')
  // The picture was fetched as a text, so no file of it stays behind.
  expect(native.photos).toEqual([])

  // The phone's side would make JPEG of it, with a black ground.
  await choose(clerk, '更换头像', ['从相册选择'], '抠图.png', readFileSync('scripts/icon.png'))
  await expect.poll(() => page.locator('.picture img').getAttribute('src')).toMatch(/\.png$/)
})

test('android: a scanned code lands in its field, and a copied text with the other apps', async () => {
  const { clerk, native } = await openOn('android')
  native.plugins.Camera!.checkPermissions = () => ({ camera: 'granted' })
  // `void` drops the result of `open`, so that `evaluate` neither waits for it nor has to send it
  // back.
  await clerk.page.evaluate(() => void stack.open('/pages-devovi/common/commonInput', { type: 'qrcode' }))
  await clerk.tap('扫码二维码')
  await expect.poll(() => clerk.screen().getByLabel('二维码链接地址').inputValue()).toMatch(/款\?a=1&b=2$/)
  await clerk.back()
  await clerk.menu('销售', '货品')
  await clerk.tap('复制')
  await pick(clerk, '复制货号')
  await clerk.says('已复制')
  expect(native.copied).toEqual(['D2701'])
})

test("ios: the login shows a typed password, but no remembered one, and the keys don't stay", async () => {
  const native = nativeSide('ios')
  const phone = await openPhone({ prepare: native.prepare })
  const { page } = phone
  await page.getByLabel('记住密码').check()
  await logIn(phone)
  await page.reload()
  const password = page.getByPlaceholder('请输入密码')
  const eye = page.getByRole('button', { name: '显示密码' })
  // The remembered password comes back after the reload because `nativeSide` keeps its stores
  // outside the page.
  await expect.poll(() => password.inputValue(), { timeout: 15_000 }).toBe('123456')
  // A character added to the remembered password does not make it a typed one, so there is still
  // no button to show it. Only after the field has been emptied does the button appear.
  await password.press('7')
  expect(await eye.count()).toBe(0)
  await password.fill('')
  await password.fill('new')
  await eye.tap()
  expect(await password.getAttribute('type')).toBe('text')

  expect(native.called('Keyboard.setAccessoryBarVisible')).toContainEqual({ isVisible: true })
  await password.focus()
  // Going into the background has to take the focus from the field, which leaves the body as the
  // active element.
  await native.leave()
  expect(await page.evaluate(() => document.activeElement?.tagName)).toBe('BODY')
  await phone.close()
})

test('the keyboard covers neither the field being typed nor the bar that saves', async () => {
  const { clerk } = await openOn('android')
  await clerk.menu('销售', '发货')
  await clerk.screen().getByText('拓展').tap()
  const field = clerk.screen().locator('.fields input').last()
  await field.tap()
  // A keyboard is played by shrinking the view from 640 to 300 pixels in height.
  await clerk.page.setViewportSize({ width: 360, height: 300 })
  const isUppermost = (part: Element) => {
    const { x, y, width, height } = part.getBoundingClientRect()
    // The middle of the part must be hit by the part itself or something inside it. A middle
    // outside the view hits nothing, and `contains` then gives false.
    return part.contains(document.elementFromPoint(x + width / 2, y + height / 2))
  }
  await expect.poll(() => field.evaluate(isUppermost)).toBe(true)
  expect(await clerk.screen().getByRole('button', { name: '保存', exact: true }).evaluate(isUppermost)).toBe(true)

  // Held sideways, with large text.
  await clerk.page.setViewportSize({ width: 740, height: 200 })
  await clerk.page.evaluate(() => void stack.open('/pages-devovi/base/add_customer'))
  await clerk.screen().getByPlaceholder('请输入联系电话').waitFor()
  // At a height of 200 few fields fit, so focusing each one must also bring it into view.
  for (const box of await clerk.screen().getByRole('textbox').all()) {
    await box.focus()
    expect(await box.evaluate(isUppermost)).toBe(true)
  }
})

test('an older web view is told what to update', async () => {
  // One version below the required one, the nearest that must be turned away.
  const agent = `Mozilla/5.0 (Linux; Android 10; wv) Version/4.0 Chrome/${webView - 1}.0.4240.198 Mobile Safari/537.36`
  const { page, close } = await openPhone()
  // A script added now takes effect with the next load, hence the reload.
  await page.addInitScript(`Object.defineProperty(navigator, 'userAgent', { value: '${agent}' })`)
  // Returns as soon as the new page begins to arrive, so the test does not depend on the load
  // being completed.
  await page.reload({ waitUntil: 'commit' })
  await page.getByText(`需要 ${webView} 或更高版本`).waitFor()
  await close()
})
