import type { ShallowRef } from 'vue'
import { withoutDeleted } from '@/saving/records'
import { plainNumber, toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { priceLookups } from '../priceLookups'
import type { Line } from './line'
import { priceFields, type LineSpec, type PriceField } from './lineSpec'
import { fitToPrice, workOutPrice } from './typedPrices'
import type { LineHost, LineSummary } from './types'

interface Editing {
  lines: ShallowRef<Line[]>
  summary: (line: Line) => LineSummary
}

/** The prices that the server names for the styles of a bill. */
export function useServerPrices(spec: LineSpec, host: LineHost, { lines, summary }: Editing) {
  const { ask, pricesAreThere } = priceLookups<Line>('款号', () => withoutDeleted(lines.value))

  function askPrices(wanted: readonly Line[], asked: readonly PriceField[] = ['listPrice', 'price']): Promise<unknown> {
    const fields = priceFields[spec.prices].filter((field) => asked.includes(field))
    if (!fields.length) return Promise.resolve()
    return ask(wanted, {
      keys: (line) => host.priceKeys(summary(line)),
      read: host.price,
      waits: ({ missing }) => Object.keys(missing).length > 0,
      begin(line) {
        const { values, missing } = line
        const { discount } = values
        // Whoever asks for a price wants it for the whole line, even if it is the price that the line had.
        line.original.delete('figures')
        for (const field of fields) {
          missing[field] ??= values[field] ?? ''
          values[field] = ''
        }
        return (answer) => {
          const isTyped = !('price' in line.missing)
          fill(line, answer)
          if (spec.prices !== 'discount') return
          if (isTyped) fitToPrice(line)
          else if (values.discount !== discount) workOutPrice(line)
          else if (toNumber(values.price) === toNumber(values.listPrice)) values.discount = '10'
        }
      },
    })
  }

  return { askPrices, pricesAreThere }
}

/** A price that was typed while the answer was on its way stays. If the price is empty on the server, it is 0. */
function fill({ values, missing }: Line, answer: Row | undefined): void {
  const named = answer?.FPrice
  for (const field of ['listPrice', 'price'] as const) {
    const price = named === undefined ? (missing[field] ?? '') : plainNumber(named)
    if (!(field in missing) || !price) continue
    values[field] = price
    delete missing[field]
  }
}
