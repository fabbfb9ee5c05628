import { exactSum } from '@/utils/numbers'
import { arranged, type Place } from './arrangement'
import type { PrintPage } from './page'
import type { TableColumn } from './table'
import { measured, type MeasuredColumn } from './widths'

/**
 * Where the columns of a table stand on paper. One row of the table may take several lines: each gets the places of its
 * columns. `texts` are the headings and then the cells, row by row.
 *
 * The widths that the user has set are kept if every text fits. If not, columns become wider or narrower and go on in
 * further lines, and one with long texts gets a line to itself where that saves paper.
 */
export function placesOf(columns: TableColumn[], texts: string[][], page: PrintPage): Place[][] {
  const set = asSet(columns, texts, page)
  if (set) return [set]
  if (page.failed) return []

  const { sheet } = page
  const all = measured(columns, texts, page)
  const apart = sheet.anew && columns.some(({ series }) => series)
  const simple = arranged(all, sheet, { apart })
  const broken = brokenBeside(simple, all)
  if (!broken.length) return simple

  // They get lines to themselves: none of them, each alone, or all.
  const ways = [[], ...broken.map((column) => [column]), broken].flatMap((alone) => {
    const others = all.filter((column) => !alone.includes(column))
    const own = alone.map(({ at }) => [{ column: at, x: sheet.left, room: sheet.right - sheet.left }])
    return [false, true].map((unbroken) => inOrder([...own, ...arranged(others, sheet, { apart, unbroken })]))
  })
  return shortest([simple, ...ways], all, page.measure('字'))
}

/** One line with the widths that the user has set; nothing if a text would run into the next one. */
function asSet(columns: TableColumn[], texts: string[][], page: PrintPage): Place[] | undefined {
  const { left, right } = page.sheet
  let x = left
  const places = columns.map(({ width }, column) => {
    const place = { column, x, room: right - x }
    x += width
    return place
  })
  const fits = (cells: string[]) => {
    // A text may use the room of the empty cells behind it, but the 12 of 深藏青12 would read as their quantity.
    const seen = places.filter(({ column }) => cells[column]!.trim())
    return seen.every(({ x, column }, i) => {
      const [text, next] = [cells[column]!, seen[i + 1]]
      const end = next ? next.x - page.between(text, cells[next.column]!) : right
      const own = /[^!-~][-#/]?\d+\s*$/.test(text) ? places[column + 1] : undefined
      return page.fits(page.measure(text), Math.min(end, own?.x ?? end) - x)
    })
  }
  return texts.every(fits) ? places : undefined
}

/** The columns that have too little room for a text because others stand beside them. */
const brokenBeside = (places: Place[][], columns: MeasuredColumn[]): MeasuredColumn[] =>
  places
    .filter((line) => line.length > 1)
    .flat()
    .filter(({ column, room }) => columns[column]!.lengths.some((length) => length > room))
    .map(({ column }) => columns[column]!)

const inOrder = (lines: Place[][]) => lines.sort(([one], [other]) => one!.column - other!.column)

/** The way that takes the fewest lines of paper. Where rows take several anyway, few broken texts count, too. */
function shortest(ways: Place[][][], columns: MeasuredColumn[], character: number): Place[][] {
  // A broken text leaves half a character of each line unused, on average.
  const linesOf = (length: number, room: number) =>
    length > room ? Math.ceil(length / (room - character / 2)) : Math.sign(length)
  const severalLines = ways[0]!.length > 1
  const costs = ways.map((places) => {
    const taken = columns[0]!.lengths.map((_, row) =>
      places.map((line) => line.map(({ column, room }) => linesOf(columns[column]!.lengths[row]!, room))),
    )
    // An empty line takes paper, too, if a text follows.
    const heights = taken.map((lines) =>
      lines.reduceRight((below, texts) => below + (Math.max(...texts) || Math.sign(below)), 0),
    )
    return exactSum(heights) + (severalLines ? exactSum(taken.flat(2)) / 1e6 : 0)
  })
  return ways[costs.indexOf(Math.min(...costs))]!
}
