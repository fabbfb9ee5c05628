import type { Page } from './page'
import type { TableColumn } from './table'
import { wordsOf } from './words'

/** Where a column stands in its line, in dots. */
export interface Place {
  column: number
  x: number
  room: number
}

/** What a column takes with the gap behind it: at least, with each text on one line, and with the room it is set to. */
interface Widths {
  least: number
  whole: number
  roomy: number
}

type Paper = Pick<Page, 'left' | 'right' | 'gap' | 'measure' | 'fits'>

/**
 * Places for the columns of a table with these headings and the texts below them, in the lines that make up one row.
 * The columns stand as they are set if that holds all texts. Else they grow or shrink, and take further lines.
 */
export function placesOf(columns: TableColumn[], texts: string[][], paper: Paper): Place[][] {
  const set = asSet(columns, texts, paper)
  if (set) return [set]
  const textsOf = (at: number) => texts.map((cells) => cells[at]!)
  const widths = columns.map((column, at) => widthsOf(column, textsOf(at), paper))
  const place = (lines: number[][], spread = false) => aligned(lines, widths, paper, spread)

  const blocks: number[][][] = []
  for (const part of new Set(columns.map((column) => column.part))) {
    const added = columns.flatMap((column, at) => (column.part === part ? at : []))
    const block = blocks.at(-1) ?? [[]]
    const joined = [...block.slice(0, -1), [...block.at(-1)!, ...added]]
    if (blocks.length && place(joined)) blocks[blocks.length - 1] = joined
    else blocks.push(inLines(added, place))
  }
  const lines = blocks.flat()
  return place(lines, lines.length > 1) ?? blocks.flatMap((block) => place(block, true)!)
}

function asSet(columns: TableColumn[], texts: string[][], paper: Paper): Place[] | undefined {
  let x = paper.left
  const places = columns.map(({ width }, column) => {
    const place = { column, x, room: paper.right - x }
    x += width
    return place
  })
  const held = texts.every((cells) => {
    const seen = places.filter(({ column }) => cells[column]!.trim())
    return seen.every(({ x, column }, i) => {
      const [text, next] = [cells[column]!, seen[i + 1]]
      // Figures that touch would read as one.
      const joined = next && /\d\|[-\d]/.test(`${text}|${cells[next.column]!}`)
      return paper.fits(paper.measure(text) + (joined ? 1 : 0), (next ? next.x - paper.gap : paper.right) - x)
    })
  })
  return held ? places : undefined
}

/** A column is never narrower than its longest word; its texts take several lines only where it is set so narrow. */
function widthsOf({ width }: TableColumn, texts: string[], paper: Paper): Widths {
  const { left, right, gap } = paper
  const longest = (texts: string[]) => texts.reduce((most, text) => Math.max(most, paper.measure(text)), 0)
  const [heading = '', ...cells] = texts
  const whole = longest(texts)
  // Those of the other texts are no wider than these themselves, which have their room.
  const words = cells.filter((text) => paper.measure(text) > width).flatMap(wordsOf)
  const needed = Math.max(longest([heading, ...words]), Math.min(whole, width))
  const least = Math.min(needed, right - left) + gap
  return { least, whole: whole + gap, roomy: Math.max(whole + gap, width) }
}

/** As few lines as hold the columns. */
function inLines(columns: number[], place: (lines: number[][]) => unknown): number[][] {
  for (let count = 1; ; count++) {
    const most = Math.ceil(columns.length / count)
    const starts = columns.filter((_, i) => i % most === 0)
    const lines = starts.map((_, i) => columns.slice(i * most, (i + 1) * most))
    if (most === 1 || place(lines)) return lines
  }
}

/** The columns of all lines under each other, as wide as there is room; nothing if there is too little. */
function aligned(
  lines: number[][],
  widths: Widths[],
  { left, right, gap }: Paper,
  spread: boolean,
): Place[][] | undefined {
  const most = Math.max(...lines.map((line) => line.length))
  const last = (line: number[]) => widths[line.at(-1)!]!
  // Down to 1, columns give up the room that no text needs; below, texts take more and more lines.
  for (let ease = 2; ease >= 0; ease -= 0.125) {
    const widthOf = (column: number) => {
      const { least, whole, roomy } = widths[column]!
      return Math.floor(ease > 1 ? whole + (ease - 1) * (roomy - whole) : least + ease * (whole - least))
    }
    const starts = [left]
    for (let i = 0; i < most - 1; i++) {
      const above = lines.filter((line) => i < line.length - 1).map((line) => widthOf(line[i]!))
      starts.push(starts[i]! + Math.max(...above))
    }
    const roomAt = (i: number) => right + gap - starts[i]!
    if (lines.some((line) => roomAt(line.length - 1) < last(line).least)) continue
    const spare = Math.min(...lines.map((line) => roomAt(line.length - 1) - last(line).whole))
    const between = spread && most > 1 ? Math.max(0, spare) / (most - 1) : 0
    const placed = starts.map((x, i) => x + Math.floor(i * between))
    return lines.map((line) =>
      line.map((column, i) => {
        const end = i < line.length - 1 ? placed[i + 1]! - gap : right
        return { column, x: placed[i]!, room: end - placed[i]! }
      }),
    )
  }
  return undefined
}
