import type { Row } from '@/api/comm'
import { isNumber, textOf, totalOf } from '../columns'
import type { Column } from '../types'

/** A column with its place, in pixels. */
export interface Placed extends Column {
  left: number
  width: number
  style: string
}

/** Long texts are cut at this many characters, figures never; a tap shows them whole. */
const longest = 10
const sample = 40

/** Lays the columns side by side from `left` on, each as wide as its label, its total and the first rows ask for. */
export function place(
  columns: readonly Column[],
  { rows, totals, em, left = 0, most = longest }: {
    rows: readonly Row[]
    totals?: Row
    em: number
    left?: number
    most?: number
  },
): Placed[] {
  const some = rows.slice(0, sample)
  return columns.map((column) => {
    const texts = column.as === 'picture' ? [] : some.map((row) => textOf(column, row))
    const figures = isNumber(column) ? [...texts, totalOf(column, totals)] : []
    const cut = Math.min(most, Math.max(2, ...[column.label, ...texts].map(lengthOf)))
    const width = Math.ceil((Math.max(cut, ...figures.map(lengthOf)) + 1) * em)
    const placed = { ...column, left, width, style: `width:${width}px` }
    left += width
    return placed
  })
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
