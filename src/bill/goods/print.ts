/*
 * Turns the lines of a bill into printed rows, keyed as the print map of the spec wants them. A
 * grid gives a row for each colour with a quantity, taken from the same per-style result that also
 * carries the sizes; a bill of rows gives one for each line with a quantity. Both end in one cell
 * builder, where the figures of the row go before those of the line.
 */
import type { PrintRow, PrintSettings, PrintStyle } from '@/printing/types'
import { withoutDeleted } from '@/saving/records'
import { exactSum, toNumber } from '@/utils/numbers'
import type { Named } from '../header/types'
import { isField } from './lineFields'
import { amountOf, cellAt, coloursCells, moneyOf, product, quantityOf, rounded, shownOf, type Line } from './line'
import type { LineSpec } from './lineSpec'

type ColourMode = NonNullable<PrintSettings['colorMode']>

export interface PrintWay {
  mode: ColourMode
  /** All colours of the company: rows know their colour's name only. */
  colours: readonly Named[]
  /**
   * Asked for bills of rows only; a grid works out its money colour by colour.
   */
  moneyOf(line: Line): number
}

export function printRows(spec: LineSpec, lines: readonly Line[], way: PrintWay): PrintRow[] {
  if (spec.shape === 'grid') return printStyles(spec, lines, way).flatMap(({ rows }) => rows.map(({ row }) => row))
  return withoutDeleted(lines)
    .filter((line) => quantityOf(spec, line))
    .map((line) => {
      const name = line.values.colour ?? ''
      // A colour that isn't in the list still prints, by its name and without a code.
      const colour = way.colours.find((one) => one.name === name) ?? { key: '', code: '', name }
      return cells(spec, line, {
        quantity: line.values.quantity ?? '',
        money: way.moneyOf(line),
        colour: shortened(spec, colour, way.mode),
      })
    })
}

/** One style with a row for each colour that has a quantity. */
export const printStyles = (spec: LineSpec, lines: readonly Line[], { mode }: PrintWay): PrintStyle[] =>
  withoutDeleted(lines).map((line) => ({
    sizes: line.style.sizes.map(({ name, code }) => ({ name, code })),
    rows: line.style.colours.flatMap((colour, c) => {
      const quantity = exactSum(coloursCells(line, c))
      // Sizes that cancel out, such as 5 and -5, leave no row either.
      if (!quantity) return []
      const money = moneyOfColour(spec, line, c)
      const row = cells(spec, line, { quantity, money, colour: shortened(spec, colour, mode) })
      const bySize = line.style.sizes.map((size, s) => [size.name, toNumber(line.cells[cellAt(line.style, c, s)])])
      return [{ row, bySize: Object.fromEntries(bySize) as Record<string, number> }]
    }),
  }))

/** The colour's share of the line's amount, which isn't price by quantity on every older bill. */
function moneyOfColour(spec: LineSpec, line: Line, colour: number): number {
  const [amount, total] = [amountOf(spec, line), quantityOf(spec, line)]
  const quantityUpTo = (end: number) => exactSum(line.cells.slice(0, cellAt(line.style, end, 0)))
  if (!total || amount === moneyOf(spec, line)) return product(exactSum(coloursCells(line, colour)), line.values.price)
  // Only running totals are rounded, so rounding errors don't pile up over the colours. With an
  // amount of 90 and colours of 1 and 2 pieces, the first runs from 0 to 30, and the second from
  // 30 to 90, which gives it 60.
  const [before, after] = [colour, colour + 1].map((end) => rounded((amount * quantityUpTo(end)) / total, 10003))
  return exactSum([after, -before!])
}

function cells(spec: LineSpec, line: Line, own: PrintRow): PrintRow {
  const known: PrintRow = { styleCode: line.style.code, styleName: line.style.name, ...own }
  const entries = Object.entries(spec.print).map(([key, source]) => {
    if (typeof source !== 'string') return [key, source.fixed]
    return [key, known[source] ?? (isField(source) ? shownOf(line, source) : '')]
  })
  return Object.fromEntries(entries) as PrintRow
}

function shortened({ initialOnly }: LineSpec, { code, name }: Named, mode: ColourMode): string {
  if (mode === 'all') return name
  // Spreading takes a whole character, even one made of two code units: code 01 with 墨绿 gives 01墨.
  return (initialOnly ? '' : code) + ([...name][0] ?? '')
}
