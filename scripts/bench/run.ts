/*
 * Runs the named benchmarks one after another and prints a table of figures for each. Awaiting
 * each one before the next keeps them from competing for the processor.
 */
import { launch } from '../../tests/phone'
import { benchAmounts } from './amounts'
import { benchCharts } from './charts'
import { benchCloth } from './cloth'
import { benchLists } from './lists'
import { benchOpening } from './opening'
import { benchStart } from './start'
import { benchTable } from './table'
import { benchTyping } from './typing'

type Figures = Record<string, unknown>

/** What `npm run bench` measures; a name behind it runs that one alone. */
const benches: Record<string, () => Promise<Figures>> = {
  start: benchStart,
  lists: benchLists,
  opening: benchOpening,
  typing: benchTyping,
  amounts: benchAmounts,
  charts: benchCharts,
  cloth: benchCloth,
  // This bench takes a bare page, so the browser is opened here and closed even when measuring
  // fails.
  table: async () => {
    const browser = await launch()
    const page = await browser.newPage()
    return benchTable(page).finally(() => browser.close())
  },
}

export async function run(names: string[]): Promise<void> {
  // Without names, all run in the order declared above. A name must be a key of benches.
  for (const name of names.length ? names : Object.keys(benches)) {
    console.log(`\n${name}`)
    console.table(await benches[name]!())
  }
}
