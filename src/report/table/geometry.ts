import type { Row } from '@/api/comm'
import { textOf } from '../columns'
import type { Column } from '../types'

/** A column with its place, in pixels. */
export interface Placed extends Column {
  left: number
  width: number
  style: string
}

/** Long texts are cut at this many characters; a tap shows them whole. */
const most = 10
const sample = 40

/** Lays the columns side by side from `left` on, each as wide as its label and the first rows ask for. */
export function place(columns: readonly Column[], rows: readonly Row[], em: number, left = 0, longest = most): Placed[] {
  const some = rows.slice(0, sample)
  return columns.map((column) => {
    const texts = column.as === 'picture' ? [] : some.map((row) => textOf(column, row))
    const length = Math.max(2, lengthOf(column.label), ...texts.map(lengthOf))
    const width = Math.ceil((Math.min(length, longest) + 1) * em)
    const placed = { ...column, left, width, style: `left:${left}px;width:${width}px` }
    left += width
    return placed
  })
}

/** In Chinese characters, which are about twice as wide as others. */
const lengthOf = (text: string) =>
  text.length - (text.match(/[\x20-\x7e]/g)?.length ?? 0) * 0.42

/** From the first to before the end. */
export type Range = readonly [first: number, end: number]

/** The rows that are near the view. */
export function rowsNear(top: number, height: number, row: number, count: number): Range {
  const around = Math.ceil(height / row / 2)
  return [Math.max(0, Math.floor(top / row) - around), Math.min(count, Math.ceil((top + height) / row) + around)]
}

/** The columns that are near the view. */
export function columnsNear(columns: readonly Placed[], left: number, width: number): Range {
  const around = width / 3
  const first = columns.findIndex((column) => column.left + column.width > left - around)
  const end = columns.findIndex((column) => column.left > left + width + around)
  return [Math.max(0, first), end < 0 ? columns.length : end]
}
