import type { Sheet } from './sheets'
import { widthAt, type MeasuredColumn } from './widths'

/** Where a column stands in its line, in dots. */
export interface Place {
  column: number
  x: number
  room: number
}

type Line = MeasuredColumn[]

interface Manner {
  /** Columns of different parts needn't stand exactly under each other. */
  apart?: boolean
  /** Parts share a line only if that breaks no text. */
  unbroken?: boolean
}

/** Puts columns into as few lines as hold them, those of one part together. */
export function arranged(columns: MeasuredColumn[], sheet: Sheet, { apart, unbroken }: Manner): Place[][] {
  const groups = grouped(columns, sheet, unbroken)
  const lines = groups.flat()
  if (lines.length === 1) return placed(lines, startsOf(lines, sheet)!, sheet)
  // If possible, the columns of all lines stand under each other; otherwise only those of a group.
  const sets = !apart && !unbroken && startsOf(lines, sheet) ? [lines] : groups
  return sets.flatMap((set) => placed(set, spreadOut(set, startsOf(set, sheet)!, sheet), sheet))
}

/** Each part continues in the last line of the part before if it fits there. Otherwise it gets lines of its own. */
function grouped(columns: MeasuredColumn[], sheet: Sheet, unbroken?: boolean): Line[][] {
  const groups: Line[][] = []
  for (const part of new Set(columns.map((column) => column.part))) {
    const added = columns.filter((column) => column.part === part)
    const before = groups.at(-1)
    const longer = before && [...before.slice(0, -1), [...before.at(-1)!, ...added]]
    if (longer && startsOf(longer, sheet, unbroken)) groups[groups.length - 1] = longer
    else groups.push(inLines(added, sheet))
  }
  return groups
}

/** As few lines as hold the columns, with equally many on each. */
function inLines(columns: MeasuredColumn[], sheet: Sheet): Line[] {
  for (let count = 1; ; count++) {
    const most = Math.ceil(columns.length / count)
    const lines = columns.flatMap((_, i) => (i % most ? [] : [columns.slice(i, i + most)]))
    if (most === 1 || startsOf(lines, sheet)) return lines
  }
}

/** Where the first, second ... columns of all lines start, as wide as there is room; nothing if there is too little. */
function startsOf(lines: Line[], sheet: Sheet, unbroken = false): number[] | undefined {
  const most = Math.max(...lines.map((line) => line.length))
  for (let ease = 2; ease >= (unbroken ? 1 : 0); ease -= 1 / 8) {
    const starts = [sheet.left]
    for (let i = 1; i < most; i++) {
      const before = lines.flatMap((line) => (i < line.length ? widthAt(line[i - 1]!, ease) : []))
      starts.push(starts[i - 1]! + Math.max(...before))
    }
    if (spare(lines, starts, sheet, 'narrow') >= 0) return starts
  }
  return undefined
}

/** The dots that are left behind the last column in the fullest line. */
const spare = (lines: Line[], starts: number[], { right, gap }: Sheet, width: 'narrow' | 'whole') =>
  Math.min(...lines.map((line) => right + gap - starts[line.length - 1]! - line.at(-1)![width]))

/** Shares out the dots that are left at the end of the lines. */
function spreadOut(lines: Line[], starts: number[], sheet: Sheet): number[] {
  const share = Math.max(0, spare(lines, starts, sheet, 'whole')) / Math.max(1, starts.length - 1)
  return starts.map((x, i) => x + Math.floor(i * share))
}

/** Each column reaches to the next one of its line, and the last to the end. */
const placed = (lines: Line[], starts: number[], { right, gap }: Sheet): Place[][] =>
  lines.map((line) =>
    line.map(({ at }, i) => {
      const x = starts[i]!
      const end = i < line.length - 1 ? starts[i + 1]! - gap : right
      return { column: at, x, room: end - x }
    }),
  )
