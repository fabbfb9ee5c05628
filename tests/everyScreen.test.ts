/*
 * Opens the screens of each edition one after another on a small phone and collects what looks
 * wrong with them. Every group of routes has a phone of its own, so the groups can run side by
 * side. After each step the page must come to rest before it is judged; faults are then gathered
 * under the name of the screen and compared with an empty list at the very end, so one run names
 * all the bad screens.
 */
import type { Page, Request } from 'playwright-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { KnownRoute } from '@/screens/routes'
import type { ScreenParams } from '@/screens/stack'
import { editions, menuRoutes, otherRoutes } from './menuRoutes'
import { openedByScreens } from './openers'
import { logIn, openPhone, type Phone } from './phone'

// Vitest lifts this above the imports, so modules that load the dialogs in Node get an empty one.
vi.mock('@/components/dialogs', () => ({}))

/** The day on which "this year", "this month" and "today" hold the least. */
const today = new Date(process.env.TODAY ?? '2031-01-01T09:00:00')
// Only Date is replaced. Timers stay real, or the waits would hang, and the false date moves on
// with them.
beforeAll(() => void vi.useFakeTimers({ now: today, toFake: ['Date'], shouldAdvanceTime: true }))
afterAll(() => void vi.useRealTimers())

/**
 * Both are passed on the way in: one by logging in, the other is judged as "home".
 */
const others = otherRoutes.filter((route) => !['/pages/login/login', '/pages/tabbar/index'].includes(route))
const ofEdition = (edition: number) => [...menuRoutes].filter(([, one]) => one === edition).map(([to]) => to)
/**
 * By even and odd places: a, b, c, d, e become a, c, e and b, d.
 */
const halves = (all: KnownRoute[]) => [0, 1].map((half) => all.filter((_, at) => at % 2 === half))

test.concurrent.for([
  ...halves(ofEdition(2262)).map((routes) => ({ name: 'half the menus of 2262', edition: 2262, routes })),
  ...editions.slice(1).map((edition) => ({ name: `the menus of ${edition}`, edition, routes: ofEdition(edition) })),
  { name: 'what other screens open', edition: 2262, routes: others },
])('every screen stands: $name', async ({ edition, routes }) => {
  const phone = await openPhone({ width: 360, height: 640 })
  // The browser has a clock of its own, which has to agree with the one set in Node.
  await phone.page.clock.setSystemTime(new Date())
  const { faults, settled } = watch(phone.page)
  await logIn(phone, { accountSet: String(edition) })
  const found: string[] = []

  async function judge(name: string, wantsRows: boolean): Promise<void> {
    await settled()
    // Emptying the lists here charges each fault to the screen that was open, not to the next one
    // as well.
    const seen = [...faults.splice(0), ...phone.errors.splice(0), ...(await look(phone, wantsRows))]
    found.push(...seen.map((fault) => `${name}: ${fault}`))
    if (process.env.SHOTS)
      await phone.page.screenshot({ path: `${process.env.SHOTS}/${name.replace(/\W+/g, '_')}.png` })
  }

  await judge('home', false)
  const given = await openedByScreens(phone)
  for (const to of routes) {
    // The parameters are filed under the last two parts of a route, such as allot/allot for
    // /pages-bill/allot/allot.
    await open(phone, to, given[to.split('/').slice(-2).join('/')])
    await judge(to, menuRoutes.has(to))
    const bill = phone.screen().getByText('打开单据').first()
    if (await bill.count()) {
      // A bare click event needs no scrolling and no free sight of the button.
      await bill.dispatchEvent('click')
      await judge(`${to} > bill`, false)
    }
    await phone.page.evaluate(() => stack.close(stack.screens.value[1]))
  }
  await phone.close()
  expect(found).toEqual([])
})

declare const stack: typeof import('@/screens/stack')

const open = ({ page }: Phone, to: KnownRoute, params?: ScreenParams) =>
  page.evaluate(({ to, params }) => void stack.open(to, params), { to, params })

/** What the page complains of and the server refuses; and when both have come to rest. */
function watch(page: Page) {
  const faults: string[] = []
  const onTheWay = new Set<Request>()
  let started = 0
  page.on('console', (line) => line.type() === 'error' && faults.push(line.text().slice(0, 200)))
  page.on('request', (request) => (started++, onTheWay.add(request)))
  page.on('requestfailed', (request) => onTheWay.delete(request))
  page.on('requestfinished', (request) => onTheWay.delete(request))

  async function settled(): Promise<void> {
    // Starts at −1 so that at least one round is made. If three requests had started and a fourth
    // follows during the round, 3 !== 4 asks for another.
    for (let seen = -1; seen !== started || onTheWay.size;) {
      seen = started
      await page.waitForFunction(() => !document.querySelector('.screen:not(.below) .van-loading, .wait'))
      // One frame and 30 ms more, in which a freshly drawn screen can send its next requests.
      await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn, 30))))
    }
  }
  return { faults, settled }
}

/** A refused request shows as a message. */
const look = ({ page }: Phone, wantsRows: boolean) =>
  page.evaluate((wantsRows) => {
    const screen = document.querySelector<HTMLElement>('.screen:not(.below)')!
    const main = screen.querySelector('main')!
    // What stands in input fields is not part of innerText.
    const typed = [...screen.querySelectorAll('input')].map(({ value }) => value)
    const text = [screen.innerText, ...typed].join(' ')
    const message = document.querySelector<HTMLElement>('.van-dialog:not([class*="-leave-"])')
    const said = message?.offsetHeight ? message.innerText : ''
    // Read first, then closed, so that it doesn't lie over the next screen.
    if (said) message!.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
    // Entries that don't apply come out as false, undefined or empty, and the filter drops them.
    // The pattern finds values that were printed raw, also times with fractions of a second such
    // as 09:00:00.00.
    return [
      said,
      screen.querySelector<HTMLElement>('.failure, .retry, .again')?.innerText,
      !main.children.length && 'is blank',
      /undefined|NaN|\[object|\bnull\b|\d\d:\d\d\.\d\d/.exec(text)?.[0],
      main.scrollWidth > innerWidth && `is ${main.scrollWidth} px wide`,
      wantsRows && (text.includes('没有找到数据') || screen.querySelector('.nothing')) && 'shows no rows',
    ].filter((fault) => typeof fault === 'string' && fault !== '') as string[]
  }, wantsRows)
