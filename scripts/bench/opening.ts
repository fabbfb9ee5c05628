/*
 * Measures how long a stored bill of 30 styles takes to show its first style and its last, and how
 * many dependent requests came before each. The bill is stored before login, and the delay is
 * switched on only when the list has gone quiet. The measuring code then waits in the page while
 * the tap is made from outside.
 */
import { logIn, openPhone } from '../../tests/phone'
import { storeLongBill } from './longBill'

const styles = 30

/** A long stored bill is opened over a network that adds 100 ms to every request. */
export async function benchOpening(): Promise<Record<string, string>> {
  const phone = await openPhone({ width: 360, height: 640 })
  const { page } = phone
  await storeLongBill(page, { code: 'LONG30', styles })
  await logIn(phone)
  await page.getByText('销售', { exact: true }).last().tap()
  await page.getByText('发货列表', { exact: true }).first().tap()
  const card = phone.screen().locator('article').filter({ hasText: 'LONG30' })
  await card.waitFor()
  await page.waitForLoadState('networkidle')
  const session = await page.context().newCDPSession(page)
  const network = { offline: false, latency: 100, downloadThroughput: -1, uploadThroughput: -1 }
  await session.send('Network.emulateNetworkConditions', network)

  // Not awaited here: the script has to clear the old timings and start watching before the tap
  // below, and it ends only when all styles stand.
  const measured = page.evaluate(async (styles) => {
    console.log = () => {}
    performance.clearResourceTimings()
    performance.setResourceTimingBufferSize(5000)
    const standing = async (count: number) => {
      while (document.querySelectorAll('.size-grid, .card .sums').length < count)
        await new Promise(requestAnimationFrame)
      return performance.now()
    }
    const moments = [await standing(1), await standing(styles)]
    const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const calls = entries.filter(({ name }) => name.includes('/api/db_'))
    // The longest row of requests of which each waited for the answer to the one before.
    const trips: number[] = []
    // Entries come in order of start. With A from 0 to 100, B from 0 to 120 and C from 110 to 210,
    // A and B get 1, and C gets 2 because A had answered before it began.
    for (const { startTime } of calls) {
      trips.push(1 + Math.max(0, ...trips.filter((_, at) => calls[at]!.responseEnd <= startTime)))
    }
    return moments.map((moment) => {
      // Only requests answered by that moment count towards its figure.
      const count = Math.max(...trips.filter((_, at) => calls[at]!.responseEnd <= moment))
      return `${count} round trips, ${Math.round(moment - calls[0]!.startTime)} ms`
    })
  }, styles)
  await card.getByText('打开单据').tap()
  const [first, all] = await measured
  await phone.close()
  return { [`the first of ${styles} styles stands after`]: first!, 'the last after': all! }
}
