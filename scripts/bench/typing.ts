import type { CDPSession, Page } from 'playwright-core'
import { logIn, openPhone } from '../../tests/phone'
import { ms, percentile, timeKeys } from './keys'
import { storeLongBill } from './longBill'

/** A clerk types into long bills, opens and saves them; the processor is slowed four times. */
export async function benchTyping(): Promise<Record<string, string>> {
  const phone = await openPhone({ width: 360, height: 640 })
  const { page } = phone
  await storeLongBill(page, { code: 'LONG30', styles: 30 })
  await storeLongBill(page, { code: 'LONG50', styles: 50 })
  await logIn(phone)
  await page.getByText('销售', { exact: true }).last().tap()
  await page.getByText('发货列表', { exact: true }).first().tap()
  // The browser under test keeps each logged reply for its inspector; a phone has none.
  await page.evaluate(() => void (console.log = () => {}))
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  await open(page, 30)
  const keys = await type(page, session)
  await page.locator('.screen:not(.below)').getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  const opened = await open(page, 50)
  const saved = await save(page)
  await phone.close()

  return {
    'from a key to its painted figure, 30 styles of 6 × 8, median': percentile(keys, 50),
    'the same, 95th percentile': percentile(keys, 95),
    'from the first request to the drawn bill, 50 styles': ms(opened),
    'to build the request that saves it': ms(saved.built),
    'to send it': ms(saved.sent),
  }
}

/** Gives the time from the bill's first request until all its lines are painted. */
async function open(page: Page, styles: number): Promise<number> {
  await page.evaluate((styles) => {
    performance.clearResourceTimings()
    performance.setResourceTimingBufferSize(5000)
    const times = window as unknown as { drawn?: number }
    times.drawn = undefined
    const seen = new MutationObserver(() => {
      if (!document.querySelector('.screen:not(.below) .size-grid td')) return
      if (document.querySelectorAll('.size-grid').length < styles) return
      seen.disconnect()
      requestAnimationFrame(() => setTimeout(() => (times.drawn = performance.now())))
    })
    seen.observe(document.body, { childList: true, subtree: true })
  }, styles)
  const card = page.locator('.screen:not(.below) article').filter({ hasText: `LONG${styles}` })
  await card.getByText('打开单据').tap()
  await page.waitForFunction(() => (window as unknown as { drawn?: number }).drawn !== undefined)
  // The stock on hand follows; typing starts when it is there.
  await page.waitForLoadState('networkidle')
  return page.evaluate(() => {
    const { drawn } = window as unknown as { drawn: number }
    const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    return drawn - replies.find(({ name }) => name.includes('/api/db_'))!.startTime
  })
}

/** Fills a style in the middle of the bill; gives the time that each key took. */
async function type(page: Page, session: CDPSession): Promise<number[]> {
  const screen = page.locator('.screen:not(.below)')
  await screen.getByRole('button', { name: '修改' }).tap()
  const grid = screen.locator('.size-grid').nth(14)
  await grid.scrollIntoViewIfNeeded()
  await grid.locator('td[data-at="0"]').tap()
  return timeKeys(page, session, ['1', '2', '退格', '2', '下一项'], 48)
}

/** Gives the times from the last answer before a save's request until that is built, and until it is sent. */
async function save(page: Page): Promise<{ built: number; sent: number }> {
  const button = (name: string) => page.locator('.screen:not(.below)').getByRole('button', { name })
  await button('修改').tap()
  const { x, y, width, height } = (await button('保存').boundingBox())!
  await page.evaluate(() => {
    performance.clearResourceTimings()
    const write = JSON.stringify
    JSON.stringify = (what: { list?: object[] } | undefined, ...how: [undefined?, number?]) => {
      if (what?.list?.some((set) => '__updateTable' in set)) {
        JSON.stringify = write
        performance.mark('built')
      }
      return write(what, ...how)
    }
  })
  // By its place: looking for elements would take the page's own time.
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('db_update')),
  )
  return page.evaluate(() => {
    const calls = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const at = calls.findIndex(({ name }) => name.includes('db_update'))
    const answered = calls[at - 1]!.responseEnd
    const [built] = performance.getEntriesByName('built')
    return { built: built!.startTime - answered, sent: calls[at]!.startTime - answered }
  })
}
