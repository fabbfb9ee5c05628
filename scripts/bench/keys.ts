import type { CDPSession, Page } from 'playwright-core'

export const ms = (time: number) => `${Math.round(time)} ms`

export const percentile = (times: number[], part: number) =>
  ms([...times].sort((a, b) => a - b)[Math.floor((times.length * part) / 100)]!)

/** Presses these keys of the open keypad, round after round, and closes it; gives the time until each was painted. */
export async function timeKeys(page: Page, session: CDPSession, keys: string[], rounds: number): Promise<number[]> {
  await page.waitForTimeout(500)
  await page.evaluate(() => {
    const times: number[] = []
    Object.assign(window, { times })
    // A message, for the browser holds timers back while a finger is down.
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data: since }) => times.push(performance.now() - since)
    const painted = (since: number) => port2.postMessage(since)
    addEventListener('pointerdown', (_, since = performance.now()) => requestAnimationFrame(() => painted(since)), true)
  })
  const places = new Map<string, { x: number; y: number }>()
  for (const key of new Set(keys)) {
    const box = (await page.locator('.keypad').getByText(key, { exact: true }).boundingBox())!
    places.set(key, { x: box.x + box.width / 2, y: box.y + box.height / 2 })
  }
  for (let round = 0; round < rounds; round++) {
    for (const key of keys) {
      await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [places.get(key)!] })
      await page.waitForTimeout(50)
      await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
      await page.waitForTimeout(40)
    }
  }
  await page.locator('.keypad').getByText('完成', { exact: true }).tap()
  return page.evaluate(() => (window as unknown as { times: number[] }).times)
}
