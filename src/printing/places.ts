import { arranger, type Place } from './arrangement'
import type { Page } from './page'
import type { TableColumn } from './table'

/**
 * Places for the columns of a table with these headings and the texts below them, in the lines that make up one row.
 * The columns stand as they are set if that holds all texts. Else they grow or shrink, and take further lines; a long
 * text gets lines to itself where that makes the page shorter.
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
  const ways = [[], ...broken.map((column) => [column]), broken].flatMap((alone) => {
    const others = all.filter((column) => !alone.includes(column))
    const lines = alone.map((column) => [{ column, x: left, room: right - left }])
    return [false, true].map((unbroken) =>
      [...lines, ...arranged(others, unbroken)].sort(([one], [other]) => one!.column - other!.column),
    )
  })
  return shortest([first, ...ways], lengths, page.measure('字'))
}

function asSet(columns: TableColumn[], texts: string[][], page: Page): Place[] | undefined {
  const { left, right } = page.sheet
  let x = left
  const places = columns.map(({ width }, column) => {
    const place = { column, x, room: right - x }
    x += width
    return place
  })
  const held = texts.every((cells) => {
    const seen = places.filter(({ column }) => cells[column]!.trim())
    return seen.every(({ x, column }, i) => {
      const [text, next] = [cells[column]!, seen[i + 1]]
      const end = next ? next.x - page.between(text, cells[next.column]!) : right
      return page.fits(page.measure(text), end - x)
    })
  })
  return held ? places : undefined
}

/** The way with the fewest lines on paper. What has several in a row anyway is better off with fewer broken texts, too. */
function shortest(ways: Place[][][], lengths: number[][], character: number): Place[][] {
  const severalLines = ways[0]!.length > 1
  const costs = ways.map((places) => {
    let [lines, pieces] = [0, 0]
    for (let row = 0; row < lengths[0]!.length; row++) {
      for (const line of places) {
        let tallest = 0
        for (const { column, room } of line) {
          const length = lengths[column]![row]!
          // A line ends half a character early on average.
          const own = length > room ? Math.ceil(length / (room - character / 2)) : Math.sign(length)
          pieces += own
          if (own > tallest) tallest = own
        }
        lines += tallest
      }
    }
    return lines + (severalLines ? pieces / 1e6 : 0)
  })
  return ways[costs.indexOf(Math.min(...costs))]!
}
