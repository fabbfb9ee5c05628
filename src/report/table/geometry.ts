import type { Column } from '../types'
import { canSort, isNumber, rowNumber } from './columns'

/** A column with the pixels that it asks for, and those that it can do with where there is no room. */
interface Measured extends Column {
  width: number
  least: number
}

/** A column with its place, in pixels. */
export interface Placed extends Column {
  left: number
  width: number
  style: string
  /** It got less than it asked for: its texts stand in smaller type on three lines. */
  tight: boolean
}

/** Long texts wrap at so many characters and are cut after two lines, figures never; a tap shows them whole. */
const longest = { scrolling: 12, frozen: 7 }
/** Room for later pages: in a column of texts that is empty on the first, and in one of figures without a total. */
const spare = { text: 6, figure: 4 }
/** Room beside a text, whose letters may be wider than reckoned, and beside a figure. */
const beyond = { text: 1, figure: 0.8 }
/** What three lines of smaller type need of the width that two lines need. */
const tightest = 0.55

interface Measuring {
  em: number
  /** The pixels of a chosen width's unit. */
  unit?: number
  frozen?: boolean
  /** Room beside the labels of columns that can be sorted by. */
  beside?: number
  /** The columns as they stood for the earlier pages of the same search. */
  earlier?: readonly Measured[]
}

/** Each column asks for the width of its label and of what stands under it. */
export function measure(
  columns: readonly Column[],
  textsOf: (column: Column) => readonly string[],
  { em, unit = 0.5, frozen = false, beside = 0, earlier = [] }: Measuring,
): Measured[] {
  const widths = new Map(earlier.map(({ field, width }) => [field, width]))
  const most = frozen ? longest.frozen : longest.scrolling

  function widestIn(column: Column): number {
    const texts = textsOf(column)
    // Figures are all of one width, so their longest is found without measuring each.
    if (isNumber(column)) return lengthOf(texts.reduce((most, text) => (text.length > most.length ? text : most), ''))
    return texts.reduce((most, text) => Math.max(most, lengthOf(text)), 0)
  }

  function room(column: Column): number {
    if (column.as === 'picture') return 0
    if (column.links) return Object.keys(column.links).reduce((sum, name) => sum + lengthOf(name) + 1, -1)
    const widest = widestIn(column)
    if (isNumber(column)) return Math.max(widest, column.total || column.field === rowNumber.field ? 0 : spare.figure)
    if (!widths.has(column.field)) return Math.min(most, widest || spare.text)
    // What names a row widens its column after all, where two lines wouldn't hold it.
    return frozen ? Math.min(most, widest / 2 + 0.2) : 0
  }

  return columns.map((column) => {
    const label = lengthOf(column.label) + (canSort(column) ? beside : 0)
    const gap = isNumber(column) ? beyond.figure : beyond.text
    const width = Math.ceil(
      column.width
        ? Math.max(column.width * unit, (Math.max(label, widestIn(column)) + gap) * em)
        : Math.max(widths.get(column.field) ?? 0, (Math.max(2, label, room(column)) + gap) * em),
    )
    const wraps = frozen && !column.width && !isNumber(column)
    const least = Math.max((Math.max(2, label) + gap) * em, (width - gap * em) * tightest + gap * em)
    return { ...column, width, least: wraps ? Math.min(width, Math.ceil(least)) : width }
  })
}

/** Lays the columns side by side from `left` on; they share what `room` lacks. */
export function place(columns: readonly Measured[], left = 0, room = Infinity): Placed[] {
  const sum = (of: 'width' | 'least') => columns.reduce((sum, column) => sum + column[of], 0)
  const lacking = Math.max(0, sum('width') - room)
  const share = lacking && Math.min(1, lacking / (sum('width') - sum('least')))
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

/** In Chinese characters; others take about two thirds of their width, and those of "M003" and "150cm" more. */
function lengthOf(text: string): number {
  const count = (letters: RegExp) => text.match(letters)?.length ?? 0
  return text.length - count(/[\x20-\x7e]/g) * 0.35 + count(/[MWm]/g) * 0.2
}

/** From the first to before the end. */
export type Range = readonly [first: number, end: number]

/** Drawn ahead on each side, for the moment between a swipe and the next picture. */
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
