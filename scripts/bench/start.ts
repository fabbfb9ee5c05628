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
  // Nothing of the first load is counted with the second.
  await page.waitForLoadState('networkidle')
  const replies: Response[] = []
  const keep = (reply: Response) => replies.push(reply)
  page.on('response', keep)
  await slow(page)

  const started = Date.now()
  await page.reload()
  await page.getByRole('button', { name: '登录' }).waitFor()
  const login = Date.now() - started
  page.off('response', keep)
  // Only now: the page itself hands them out, and would be held up.
  const sizes = await Promise.all(replies.map(weigh))
  const bytes = sizes.reduce((sum, size) => sum + size, 0)

  const home = await timeOf(page, '/pages/tabbar/index', () => logIn(phone))
  await page.getByText('销售', { exact: true }).last().tap()
  const entry = page.getByText('发货', { exact: true }).first()
  const screen = await timeOf(page, '/pages-devovi/sale/add_invoice_list', () => entry.tap())
  return { bytes, login, home, screen }
}

const weigh = (reply: Response) =>
  reply.body().then(
    (body) => gzipSync(body).length,
    () => 0,
  )

/** A slow processor that meets the app for the first time. */
async function slow(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page)
  await session.send('Network.setCacheDisabled', { cacheDisabled: true })
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
}

/** From the last tap until the route's screen is drawn, by the page's own clock and without what went before. */
async function timeOf(page: Page, route: string, work: () => Promise<void>): Promise<number> {
  const measured = page.evaluate(
    (route) =>
      new Promise<number>((done) => {
        let tapped = NaN
        addEventListener('click', () => (tapped = performance.now()), true)
        new MutationObserver((_, watcher) => {
          if (!document.querySelector(`[data-route="${route}"] main > *:not(.opening)`)) return
          watcher.disconnect()
          requestAnimationFrame(() => setTimeout(() => done(performance.now() - tapped)))
        }).observe(document.body, { childList: true, subtree: true })
      }),
    route,
  )
  await work()
  return measured
}
