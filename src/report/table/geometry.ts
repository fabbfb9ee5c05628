import type { Column } from '../types'
import { canSort, isNumber } from './columns'

/** A column with its place, in pixels. */
export interface Placed extends Column {
  left: number
  width: number
  style: string
}

/** Long texts are cut at so many characters, figures never; a tap shows them whole. */
const longest = 10
export const longestFrozen = 6

/** Lays the columns side by side from `left` on, each as wide as its label and what stands under it ask for. */
export function place(
  columns: readonly Column[],
  textsOf: (column: Column) => readonly string[],
  {
    em,
    left = 0,
    most = longest,
    beside = 0,
  }: {
    em: number
    left?: number
    most?: number
    /** Room beside the labels of columns that can be sorted by. */
    beside?: number
  },
): Placed[] {
  return columns.map((column) => {
    const widest = Math.max(2, ...textsOf(column).map(lengthOf))
    const label = lengthOf(column.label) + (canSort(column) ? beside : 0)
    const length = Math.max(label, isNumber(column) ? widest : Math.min(most, widest))
    const width = Math.ceil((length + 1) * em)
    const placed = { ...column, left, width, style: `left:${left}px;width:${width}px` }
    left += width
    return placed
  })
}

export const rightOf = (columns: readonly Placed[], otherwise = 0) => {
  const last = columns.at(-1)
  return last ? last.left + last.width : otherwise
}

/** In Chinese characters; others take about two thirds of their width. */
const lengthOf = (text: string) => text.length - (text.match(/[\x20-\x7e]/g)?.length ?? 0) * 0.35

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
