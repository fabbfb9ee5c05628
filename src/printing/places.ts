import { arranger, type Place } from './arrangement'
import type { Page } from './page'
import type { TableColumn } from './table'

/**
 * Where the columns of a table stand on paper. One row of the table may take several lines: each gets the places of its
 * columns. `texts` are the headings and then the cells, row by row.
 *
 * The widths that the user has set are kept if every text fits. If not, columns become wider or narrower and go on in
 * further lines, and one with long texts gets a line to itself where that saves paper.
 */
export function placesOf(columns: TableColumn[], texts: string[][], page: Page): Place[][] {
  const set = asSet(columns, texts, page)
  if (set) return [set]
  if (page.failed) return []
  const { left, right } = page.sheet
  const lengths = columns.map((_, at) => texts.map((cells) => page.measure(cells[at]!)))
  const arranged = arranger(columns, texts, lengths, page)
  const all = columns.map((_, at) => at)
  const first = arranged(all)

  const broken = first
    .flatMap((line) => (line.length > 1 ? line : []))
    .filter(({ column, room }) => lengths[column]!.some((length) => length > room))
    .map(({ column }) => column)
  if (!broken.length) return first
  // The columns with broken texts get lines to themselves: none of them, each alone, or all.
  const ways = [[], ...broken.map((column) => [column]), broken].flatMap((alone) => {
    const others = all.filter((column) => !alone.includes(column))
    const lines = alone.map((column) => [{ column, x: left, room: right - left }])
    return [false, true].map((unbroken) =>
      [...lines, ...arranged(others, unbroken)].sort(([one], [other]) => one!.column - other!.column),
    )
  })
  return shortest([first, ...ways], lengths, page.measure('字'))
}

/** One line with the widths that the user has set; nothing if a text would run into the next one. */
function asSet(columns: TableColumn[], texts: string[][], page: Page): Place[] | undefined {
  const { left, right } = page.sheet
  let x = left
  const places = columns.map(({ width }, column) => {
    const place = { column, x, room: right - x }
    x += width
    return place
  })
  const held = texts.every((cells) => {
    // A text may use the room of the empty cells behind it.
    const seen = places.filter(({ column }) => cells[column]!.trim())
    return seen.every(({ x, column }, i) => {
      const [text, next] = [cells[column]!, seen[i + 1]]
      const end = next ? next.x - page.between(text, cells[next.column]!) : right
      return page.fits(page.measure(text), end - x)
    })
  })
  return held ? places : undefined
}

/** The way that takes the fewest lines of paper. */
function shortest(ways: Place[][][], lengths: number[][], character: number): Place[][] {
  const severalLines = ways[0]!.length > 1
  const costs = ways.map((places) => {
    let [lines, pieces] = [0, 0]
    for (let row = 0; row < lengths[0]!.length; row++) {
      for (const line of places) {
        let tallest = 0
        for (const { column, room } of line) {
          const length = lengths[column]![row]!
          // A broken text leaves half a character of each line unused, on average.
          const own = length > room ? Math.ceil(length / (room - character / 2)) : Math.sign(length)
          pieces += own
          if (own > tallest) tallest = own
        }
        lines += tallest
      }
    }
    // Where rows take several lines anyway, fewer broken texts decide between two alike.
    return lines + (severalLines ? pieces / 1e6 : 0)
  })
  return ways[costs.indexOf(Math.min(...costs))]!
}
