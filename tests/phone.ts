import { fileURLToPath } from 'node:url'
import { chromium, type Browser, type Page } from 'playwright-core'
import { preview } from 'vite'
import { practiceUsers } from '../practice-server/users'
import { findChromium } from '../scripts/chromium.mjs'
import { missingMembers, type Member } from '../scripts/floor/missing.mjs'

export interface Phone {
  page: Page
  /** The screen on top. */
  screen: () => ReturnType<Page['locator']>
  /** Errors that the page has reported; a test ends without any. */
  errors: string[]
  close: () => Promise<void>
}

const root = fileURLToPath(new URL('..', import.meta.url))

export interface PhoneOptions {
  width?: number
  height?: number
  /** Runs before the app is loaded from its origin. */
  prepare?: (page: Page, origin: string) => Promise<void>
}

/** The built app in a browser of phone size, with a practice company of its own. */
export async function openPhone(options: PhoneOptions = {}): Promise<Phone> {
  const server = await preview({ root, logLevel: 'error', preview: { port: 0, host: '127.0.0.1' } })
  const browser = await launch()
  const context = await browser.newContext({
    viewport: { width: options.width ?? 390, height: options.height ?? 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
  })
  const page = await context.newPage()
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error)))
  const { origin } = new URL(server.resolvedUrls!.local[0]!)
  // Benchmarks measure the browser as it is.
  if (process.env.VITEST) {
    await page.addInitScript(takeOut, missingMembers)
    await page.addInitScript(restFinger)
  }
  await options.prepare?.(page, origin)
  await page.goto(origin)
  return {
    page,
    screen: () => page.locator('.screen:not(.below)'),
    errors,
    close: async () => {
      await browser.close()
      await new Promise((done) => server.httpServer.close(done))
    },
  }
}

/** Removes the functions from the browser that the oldest phones lack. */
function takeOut(members: Member[]): void {
  const globals = window as unknown as Record<string, { prototype?: object } | undefined>
  for (const { owner, name, onClass } of members) {
    const holder = owner === 'Window' ? window : globals[owner]
    if (holder) Reflect.deleteProperty(holder, name)
    if (!onClass && globals[owner]?.prototype) Reflect.deleteProperty(globals[owner].prototype, name)
  }
}

/**
 * A test taps what has just come under its finger sooner than any user could have seen it, and the app drops such taps.
 * So the place of each tap stays covered for as long: the next one there waits, as for everything that is covered.
 */
function restFinger(): void {
  addEventListener(
    'click',
    ({ clientX, clientY, detail }) => {
      if (!detail) return
      const cover = document.body.appendChild(document.createElement('div'))
      cover.style.cssText = `position:fixed;z-index:100000;left:${clientX - 25}px;top:${clientY - 25}px;width:50px;height:50px`
      setTimeout(() => cover.remove(), 350)
    },
    true,
  )
}

export const launch = (): Promise<Browser> =>
  chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-quic', '--no-first-run', '--disable-background-networking', '--disable-sync'],
  })

export async function logIn({ page }: Phone, { user = 'system', accountSet = '2262' } = {}): Promise<void> {
  const { password } = practiceUsers.find(({ code }) => code === user)!
  await page.getByText('请选择帐套').tap()
  await page.getByRole('option').filter({ hasText: accountSet }).tap()
  await page.getByPlaceholder('请输入用户名').fill(user)
  await page.getByPlaceholder('请输入密码').fill(password)
  for (const consent of await page.getByLabel('我已阅读并同意').all()) await consent.check()
  await page.getByRole('button', { name: '登录' }).tap()
  await page.locator('[data-route="/pages/tabbar/index"]').waitFor()
}
