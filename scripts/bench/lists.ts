/*
 * Measures how quickly the customer list opens over five visits and how smoothly it scrolls
 * through fifteen flings. The code that runs in the page leaves its results on window, as rows for
 * the opening time and as seen for the frames, and the Node side reads them from there. The last
 * visit stays open, because the flings and the frame watcher work on the list it shows.
 */
import { setTimeout as sleep } from 'node:timers/promises'
import type { CDPSession, Page } from 'playwright-core'
import { logIn, openPhone } from '../../tests/phone'

const visits = 5
const swipes = 15

/** A list of 2,000 customers is opened, and flung through; the processor is slowed four times. */
export async function benchLists(): Promise<Record<string, string>> {
  // Set only while openPhone runs, so that benches later in the same process do not inherit it.
  process.env.PRACTICE_CUSTOMERS = '2000'
  const phone = await openPhone()
  delete process.env.PRACTICE_CUSTOMERS
  const { page, screen } = phone
  await logIn(phone)
  await screen().getByText('销售', { exact: true }).last().tap()
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const opened: number[] = []
  for (let visit = 0; visit < visits; visit++) {
    // The first visit starts from the menu, so only later ones must go back first.
    if (visit) await screen().getByRole('button', { name: '返回' }).tap()
    opened.push(await open(page))
  }

  // Playwright sends the function to the page as source text, so its body must not use variables
  // of this module.
  await page.evaluate(watchFrames)
  for (let swipe = 0; swipe < swipes; swipe++) await fling(session)
  const { frames, gaps } = await page.evaluate(() => (window as unknown as { seen: Seen }).seen)
  // The index of the row found 40 px above the window's bottom edge equals the number of rows
  // before it.
  const rows = await page.evaluate(() => {
    const reached = document.elementFromPoint(100, innerHeight - 40)!.closest('li')!
    return [...document.querySelectorAll('.screen:not(.below) .rows li')].indexOf(reached)
  })
  await phone.close()

  // The first visit is reported apart. Four times remain, and index 4 >> 1 = 2 picks the third
  // smallest.
  const [first, ...later] = opened
  frames.sort((a, b) => a - b)
  const ms = (time: number | undefined) => `${Math.round(time!)} ms`
  return {
    'from the tap to the first rows, first visit': ms(first),
    'the same, later visits, median': ms(later.sort((a, b) => a - b)[later.length >> 1]),
    'rows flung past': String(rows),
    'length of a frame meanwhile, median': ms(frames[frames.length >> 1]),
    'the same, 95th percentile': ms(frames[Math.floor(frames.length * 0.95)]),
    'frames that showed the end of what was loaded': `${gaps} of ${frames.length}`,
  }
}

interface Seen {
  frames: number[]
  gaps: number
}

/** Gives the time from the tap on the menu until the rows are painted. */
async function open(page: Page): Promise<number> {
  // The listener must be in place before the tap, and rows must be cleared, or the wait below
  // would end at once with the previous visit's time.
  await page.evaluate(() => {
    const times = window as unknown as { rows?: number }
    times.rows = undefined
    addEventListener(
      'click',
      ({ timeStamp }) => {
        const seen = new MutationObserver(() => {
          if (!document.querySelector('.screen:not(.below) article')) return
          seen.disconnect()
          // The timeout set inside the frame callback runs after that frame has had its chance to
          // paint. The event's timeStamp and performance.now() share one clock.
          requestAnimationFrame(() => setTimeout(() => (times.rows = performance.now() - timeStamp)))
        })
        seen.observe(document.body, { childList: true, subtree: true })
      },
      { capture: true, once: true },
    )
  })
  await page.locator('.screen:not(.below)').getByText('客户', { exact: true }).tap()
  await page.waitForFunction(() => (window as unknown as { rows?: number }).rows !== undefined)
  return page.evaluate(() => (window as unknown as { rows: number }).rows)
}

/** A quick swipe with the thumb, whose next one follows while the list still runs. */
async function fling(session: CDPSession): Promise<void> {
  // Without heights, as for touchEnd, the list of touch points is empty, which says that no finger
  // is left.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...heights: number[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: heights.map((y) => ({ x: 195, y })) })
  await touch('touchStart', 750)
  for (const y of [640, 530, 420, 310, 200]) {
    await touch('touchMove', y)
    await sleep(10)
  }
  await touch('touchEnd')
  await sleep(300)
}

/** Runs in the page: notes the length of each frame, and whether it showed where the loaded rows end. */
function watchFrames(): void {
  const list = document.querySelector('.screen:not(.below) .paged')!
  const rows = list.querySelector('.rows')!
  const bottom = list.getBoundingClientRect().bottom
  const seen: Seen = { frames: [], gaps: 0 }
  Object.assign(window, { seen })
  let last = performance.now()
  requestAnimationFrame(function frame(now) {
    seen.frames.push(now - last)
    last = now
    // A gap is a frame in which the last loaded row ends above the list's lower edge, leaving
    // blank space.
    if (rows.getBoundingClientRect().bottom < bottom) seen.gaps++
    requestAnimationFrame(frame)
  })
}
