import type { ShallowRef } from 'vue'
import { live } from '@/saving/records'
import { toNumber } from '@/utils/numbers'
import { priceLookups } from '../priceLookups'
import { startingPrice, type Line } from './line'
import type { LineSpec } from './lineSpec'
import type { LineHost, LineSummary } from './types'

interface Editing {
  lines: ShallowRef<Line[]>
  summary: (line: Line) => LineSummary
}

/** The prices that the server names for the styles of a bill. */
export function useServerPrices(spec: LineSpec, host: LineHost, { lines, summary }: Editing) {
  const { ask, priced } = priceLookups('款号', () => live(lines.value))

  /** True once all are there, the list prices too unless those stay. */
  const askPrices = (wanted: readonly Line[], alsoList = true): Promise<boolean> =>
    spec.prices === 'none' ? Promise.resolve(true) : ask(wanted, (line) => readPrice(line, alsoList))

  /** A price typed while the answer was on its way stays, and so does that of a line for which there is none. */
  async function readPrice(line: Line, alsoList: boolean): Promise<void> {
    const { style } = line
    const before = toNumber(line.values.price)
    const price = (await host.price(summary(line))) ?? (line.unpriced ? startingPrice(spec) : undefined)
    if (price === undefined || line.style !== style || toNumber(line.values.price) !== before) return
    Object.assign(line.values, { price: String(price), ...(alsoList && { listPrice: String(price) }) })
    line.unpriced = false
  }

  return { askPrices, priced }
}
