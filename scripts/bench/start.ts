import { gzipSync } from 'node:zlib'
import type { Page, Response } from 'playwright-core'
import { logIn, openPhone, type Phone } from '../../tests/phone'

const runs = 5

/** From opening the page to the first work, with the processor slowed four times. */
export async function benchStart(): Promise<Record<string, string>> {
  const measured: Record<string, number>[] = []
  for (let run = 0; run < runs; run++) {
    const phone = await openPhone()
    measured.push(await once(phone))
    await phone.close()
  }
  const median = (name: string) => measured.map((one) => one[name]!).sort((a, b) => a - b)[Math.floor(runs / 2)]!
  return {
    'loaded before the login can be used (gzip)': `${Math.round(median('bytes') / 1024)} KB`,
    'from opening the page to the login': `${Math.round(median('login'))} ms`,
    'from the tap on 登录 to the home screen': `${Math.round(median('home'))} ms`,
    'to open a bill screen': `${Math.round(median('screen'))} ms`,
  }
}

async function once(phone: Phone): Promise<Record<string, number>> {
  const { page } = phone
  const loaded: Promise<number>[] = []
  const weigh = (reply: Response) =>
    loaded.push(
      reply.body().then(
        (body) => gzipSync(body).length,
        () => 0,
      ),
    )
  page.on('response', weigh)
  await slow(page)

  const started = Date.now()
  await page.reload()
  await page.getByRole('button', { name: '登录' }).waitFor()
  const login = Date.now() - started
  page.off('response', weigh)
  const bytes = (await Promise.all(loaded)).reduce((sum, size) => sum + size, 0)

  const tapped = await timeOf(page, () => logIn(phone))
  await page.getByText('销售', { exact: true }).last().tap()
  const entry = page.getByText('发货', { exact: true }).first()
  await entry.waitFor()
  const opened = Date.now()
  await entry.tap()
  await page.getByText('单据状态').waitFor()
  return { bytes, login, home: tapped, screen: Date.now() - opened }
}

/** A slow processor that meets the app for the first time. */
async function slow(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page)
  await session.send('Network.setCacheDisabled', { cacheDisabled: true })
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
}

/** From the tap on 登录 until the home screen stands, without the typing before. */
async function timeOf(page: Page, work: () => Promise<void>): Promise<number> {
  await page.evaluate(() => {
    const times = window as unknown as { tapped?: number; home?: number }
    addEventListener(
      'click',
      (event) => {
        if ((event.target as Element).textContent?.includes('登录')) times.tapped ??= performance.now()
      },
      true,
    )
    new MutationObserver(() => {
      if (document.querySelector('[data-route="/pages/tabbar/index"] main > *:not(.opening)')) {
        times.home ??= performance.now()
      }
    }).observe(document.body, { childList: true, subtree: true })
  })
  await work()
  await page.waitForFunction(() => (window as unknown as { home?: number }).home !== undefined)
  return page.evaluate(() => {
    const times = window as unknown as { tapped: number; home: number }
    return times.home - times.tapped
  })
}
