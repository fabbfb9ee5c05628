import type { Page } from './page'
import type { TableColumn } from './table'
import { wordsOf } from './words'

/** Where a column stands in its line, in dots. */
export interface Place {
  column: number
  x: number
  room: number
}

/** The dots that a column takes, with the gap behind it. */
interface Widths {
  least: number
  /** With each text on one line. */
  whole: number
  /** With the width that the user has set, if that is more. */
  roomy: number
}

/**
 * Puts columns into as few lines as hold them, those of one part together. Where no text may be broken that has room
 * on a line further down, each part stands by itself.
 */
export function arranger(columns: TableColumn[], texts: string[][], lengths: number[][], page: Page) {
  const widths = columns.map((column, at) => {
    const cells = texts.map((cells) => cells[at]!)
    return widthsOf(column, cells, lengths[at]!, page)
  })
  const place = (lines: number[][], spread = false, ease = 0) => aligned(lines, widths, page, spread, ease)
  const inSeries = page.sheet.anew && columns.some(({ series }) => series)

  return (wanted: number[], unbroken = false): Place[][] => {
    const blocks: number[][][] = []
    for (const part of new Set(wanted.map((at) => columns[at]!.part))) {
      const added = wanted.filter((at) => columns[at]!.part === part)
      const block = blocks.at(-1) ?? [[]]
      const joined = [...block.slice(0, -1), [...block.at(-1)!, ...added]]
      if (blocks.length && place(joined, false, unbroken ? 1 : 0)) blocks[blocks.length - 1] = joined
      else blocks.push(inLines(added, place))
    }
    const lines = blocks.flat()
    const together = lines.length === 1 || !(unbroken || inSeries)
    return (together && place(lines, lines.length > 1)) || blocks.flatMap((block) => place(block, true)!)
  }
}

/** A column is never narrower than its longest word; its texts take several lines only where it is set so narrow. */
function widthsOf({ width }: TableColumn, texts: string[], lengths: number[], page: Page): Widths {
  const { left, right, gap } = page.sheet
  const whole = lengths.reduce((most, length) => Math.max(most, length), 0)
  // Those of the other texts are no wider than these themselves, which have their room.
  const words = texts.flatMap((text, row) => (row && lengths[row]! > width ? wordsOf(text) : []))
  const longest = words.reduce((most, word) => Math.max(most, page.measure(word)), lengths[0]!)
  const needed = Math.max(longest, Math.min(whole, width))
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
  { sheet: { left, right, gap } }: Page,
  spread: boolean,
  leastEase: number,
): Place[][] | undefined {
  const most = Math.max(...lines.map((line) => line.length))
  const last = (line: number[]) => widths[line.at(-1)!]!
  // Down to 1, columns give up the room that no text needs; below, texts take more and more lines.
  for (let ease = 2; ease >= leastEase; ease -= 0.125) {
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
