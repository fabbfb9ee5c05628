/*
 * Compares three table implementations by time to first rows, scrolling frames and memory. Vite
 * builds the test page into a temporary folder, and a route handler answers the page's requests
 * from there, so no server runs. Each measurement loads the page afresh and calls the drawTable
 * and scrollTable that the page puts on its window. The medians of five runs are returned.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Page, Route } from 'playwright-core'
import { build } from 'vite'

const root = fileURLToPath(new URL('../..', import.meta.url))
const runs = 5
const address = 'http://bench.localhost'
const types: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' }

const tables = ['ours', 'pivot', 'grid'] as const
type Table = (typeof tables)[number]
/**
 * The first two are in milliseconds; the third is in units of 2^20 bytes.
 */
type Figures = Record<'firstRows' | 'frames95' | 'megabytes', number>

/** What `tablePage.ts` gives its window. */
declare global {
  interface Window {
    drawTable: (which: Table) => Promise<number>
    scrollTable: (which: Table) => Promise<number[]>
  }
}

/** Draws 500 rows of 60 columns as the app's table, as its pivot and with AG Grid, on a slow phone. */
export async function benchTable(page: Page): Promise<Record<Table, Figures>> {
  const outDir = await mkdtemp(join(tmpdir(), 'bench-'))
  const input = fileURLToPath(new URL('table.html', import.meta.url))
  await build({
    root,
    mode: 'bench',
    logLevel: 'error',
    build: { outDir, emptyOutDir: true, rolldownOptions: { input } },
  })
  const answer = async (route: Route) => {
    const { pathname } = new URL(route.request().url())
    // The built files keep their paths below root, so /scripts/bench/table.html is found under the
    // same path in outDir. A file that is missing is answered with an empty body.
    const body = await readFile(join(outDir, pathname)).catch(() => '')
    await route.fulfill({ body, contentType: types[extname(pathname)] })
  }
  await page.route(`${address}/**`, answer)
  try {
    const measured: Record<Table, Figures[]> = { ours: [], pivot: [], grid: [] }
    // Each round measures all three tables in turn, so a gradual change in the machine's speed
    // touches them alike.
    for (let run = 0; run < runs; run++) {
      for (const which of tables) measured[which].push(await measure(page, which))
    }
    return { ours: middle(measured.ours), pivot: middle(measured.pivot), grid: middle(measured.grid) }
  } finally {
    await page.unroute(`${address}/**`, answer)
    await rm(outDir, { recursive: true })
  }
}

async function measure(page: Page, which: Table): Promise<Figures> {
  const phone = await page.context().newCDPSession(page)
  const screen = { width: 390, height: 844, deviceScaleFactor: 2, mobile: true }
  await phone.send('Emulation.setDeviceMetricsOverride', screen)
  await page.goto(`${address}/scripts/bench/table.html`)
  await page.waitForFunction(() => 'drawTable' in window)
  // The app's screens have drawn text before, and are at rest when a report opens.
  await page.waitForTimeout(500)
  const memory = async () => {
    // Garbage is collected first, so that the reading counts what is still held and not what was
    // merely left behind.
    await phone.send('HeapProfiler.collectGarbage')
    const { usedSize, embedderHeapUsedSize } = await phone.send('Runtime.getHeapUsage')
    return (usedSize + embedderHeapUsedSize) / 2 ** 20
  }
  const before = await memory()
  // Slowed only for drawing and scrolling; loading and both memory readings run at full speed.
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const firstRows = await page.evaluate((table) => window.drawTable(table), which)
  const frames = await page.evaluate((table) => window.scrollTable(table), which)
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  // What the drawn table holds, without the page's own share. It is read after scrolling, so
  // whatever the table kept from that is included.
  const megabytes = (await memory()) - before
  await phone.detach()
  // With 160 frames the index is 152, the 153rd shortest.
  return { firstRows, frames95: frames.sort((a, b) => a - b)[Math.floor(frames.length * 0.95)]!, megabytes }
}

/** The median of each figure. */
function middle(all: Figures[]): Figures {
  // Of five sorted values the one at index 2 is taken, then rounded to one decimal: 12.34 becomes
  // 12.3.
  const median = (name: keyof Figures) => {
    const values = all.map((each) => each[name]).sort((a, b) => a - b)
    return Math.round(values[Math.floor(values.length / 2)]! * 10) / 10
  }
  return { firstRows: median('firstRows'), frames95: median('frames95'), megabytes: median('megabytes') }
}
