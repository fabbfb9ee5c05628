import type { ReportColumn } from '../types'
import { canSort, isNumber, rowNumber } from './columns'

/** A column with the width that it should have, and the least that it can do with, in pixels. */
interface Measured extends ReportColumn {
  width: number
  least: number
}

/** A column with its place, in pixels. */
export interface Placed extends ReportColumn {
  left: number
  width: number
  style: string
  /** It got less than it asked for: its texts stand in smaller type on three lines. */
  tight: boolean
}

/** So many characters of a text stand on a line. After two lines it is cut, and a tap shows it whole. */
const longest = { scrolling: 12, frozen: 7 }
/** Characters kept free for later pages, in columns of texts that are empty so far and of figures without a total. */
const spare = { text: 6, figure: 4 }
/** Free room beside a text or figure, in characters. A text needs more: its letters may be wider than we reckon. */
const beyond = { text: 1, figure: 0.8 }
/** The share of its width that a text still needs on three lines of smaller type, instead of two. */
const tightest = 0.55

interface Measuring {
  em: number
  /** Pixels for each unit of a declared `width`. */
  unit?: number
  frozen?: boolean
  /** Room beside the labels of columns that can be sorted by. */
  beside?: number
  /** The columns as they stood for the earlier pages of the same search. */
  earlier?: readonly Measured[]
}

type TextsOf = (column: ReportColumn) => readonly string[]

/** Works out how wide each column should be for its label and what stands under it. */
export function measure(
  columns: readonly ReportColumn[],
  textsOf: TextsOf,
  { em, unit = 0.5, frozen = false, beside = 0, earlier = [] }: Measuring,
): Measured[] {
  const widths = new Map(earlier.map(({ field, width }) => [field, width]))
  return columns.map((column) => {
    const gap = isNumber(column) ? beyond.figure : beyond.text
    const pixels = (length: number) => (length + gap) * em
    const label = pixels(lengthOf(column.label) + (canSort(column) ? beside : 0))
    const before = widths.get(column.field)
    const under = pixels(lengthUnder(column, textsOf, frozen, before !== undefined))
    const start = column.width ? column.width * unit : Math.max(before ?? 0, pixels(2))
    const width = Math.ceil(Math.max(start, label, under))

    const shrinks = frozen && !column.width && !isNumber(column)
    const shrunk = Math.ceil(Math.max(pixels(2), label, (width - gap * em) * tightest + gap * em))
    return { ...column, width, least: shrinks ? Math.min(width, shrunk) : width }
  })
}

/** The characters that a column has room for under its label. Later pages hardly widen it, unless it holds figures. */
function lengthUnder(column: ReportColumn, textsOf: TextsOf, frozen: boolean, later: boolean): number {
  if (column.width) return widest(column, textsOf)
  if (column.as === 'picture') return 0
  if (column.links) return Object.keys(column.links).reduce((sum, name) => sum + lengthOf(name) + 1, -1)
  const length = widest(column, textsOf)
  if (isNumber(column)) return Math.max(length, column.total || column.field === rowNumber.field ? 0 : spare.figure)
  const most = frozen ? longest.frozen : longest.scrolling
  if (!later) return Math.min(most, length || spare.text)
  // Frozen texts are the names of the rows: their column is widened after all when two lines can't hold them.
  return frozen ? Math.min(most, length / 2 + 0.2) : 0
}

function widest(column: ReportColumn, textsOf: TextsOf): number {
  const texts = textsOf(column)
  // Figures are all of one width, so their longest is found without measuring each.
  if (isNumber(column)) return lengthOf(texts.reduce((most, text) => (text.length > most.length ? text : most), ''))
  return texts.reduce((most, text) => Math.max(most, lengthOf(text)), 0)
}

/** Lays the columns side by side from `left` on. Where `room` lacks, each gives up the same share of what it can. */
export function place(columns: readonly Measured[], left = 0, room = Infinity): Placed[] {
  const asked = columns.reduce((sum, { width }) => sum + width, 0)
  const needed = columns.reduce((sum, { least }) => sum + least, 0)
  const share = asked > room ? Math.min(1, (asked - room) / (asked - needed)) : 0
  return columns.map((column) => {
    const width = column.width - Math.ceil(share * (column.width - column.least))
    const placed = { ...column, left, width, style: `left:${left}px;width:${width}px`, tight: width < column.width }
    left += width
    return placed
  })
}

export const rightOf = (columns: readonly Placed[], otherwise = 0) => {
  const last = columns.at(-1)
  return last ? last.left + last.width : otherwise
}

/** Counts in widths of a Chinese character. Latin letters take about two thirds of one; M, W and m take more. */
function lengthOf(text: string): number {
  const count = (letters: RegExp) => text.match(letters)?.length ?? 0
  return text.length - count(/[\x20-\x7e]/g) * 0.35 + count(/[MWm]/g) * 0.2
}

/** The `end` no longer belongs to it. */
export type Range = readonly [first: number, end: number]

/** So much is drawn beyond each edge of the view, or a swipe would show a gap until the next frame. */
const rowsAhead = 5
const pixelsAhead = 60

/** The rows that are near the view. */
export function rowsNear(top: number, height: number, row: number, count: number): Range {
  return [Math.max(0, Math.floor(top / row) - rowsAhead), Math.min(count, Math.ceil((top + height) / row) + rowsAhead)]
}

/** The columns that are near the view. */
export function columnsNear(columns: readonly Placed[], left: number, width: number): Range {
  const first = columns.findIndex((column) => column.left + column.width > left - pixelsAhead)
  const end = columns.findIndex((column) => column.left > left + width + pixelsAhead)
  return [Math.max(0, first), end < 0 ? columns.length : end]
}
