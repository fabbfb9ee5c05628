import type { PrintPage } from './page'
import type { TableColumn } from './table'
import { wordsOf } from './words'

/** A column of a table and three widths that it can have, in dots, each with the gap behind it. */
export interface MeasuredColumn extends TableColumn {
  /** Its number in the table. */
  at: number
  /** The widths of its heading and of the texts under it. */
  lengths: number[]
  /** Wide enough for its heading and for every word. */
  narrow: number
  /** Wide enough for every text on one line. */
  whole: number
  /** The same, and at least as wide as the user has set it. */
  roomy: number
}

/** The width of a column with some `ease`: 0 gives `narrow`, 1 `whole` and 2 `roomy`. */
export function widthAt({ narrow, whole, roomy }: MeasuredColumn, ease: number): number {
  return Math.floor(ease > 1 ? whole + (ease - 1) * (roomy - whole) : narrow + ease * (whole - narrow))
}

/** `texts` are the headings and then the cells, row by row. */
export const measured = (columns: TableColumn[], texts: string[][], page: PrintPage): MeasuredColumn[] =>
  columns.map((column, at) => {
    const own = texts.map((cells) => cells[at]!)
    const lengths = own.map((text) => page.measure(text))
    const { left, right, gap } = page.sheet
    const whole = Math.max(...lengths) + gap
    const narrow = Math.min(narrowest(column, own, lengths, page), right - left) + gap
    return { ...column, at, lengths, narrow, whole, roomy: Math.max(whole, column.width) }
  })

/** The least width. Only texts longer than the width that the user has set continue below, and no word is broken. */
function narrowest({ width }: TableColumn, texts: string[], lengths: number[], page: PrintPage): number {
  const [heading, ...cells] = lengths
  const words = texts.slice(1).flatMap((text, row) => (cells[row]! > width ? wordsOf(text) : []))
  return Math.max(heading!, Math.min(width, Math.max(...lengths)), ...words.map((word) => page.measure(word)))
}
