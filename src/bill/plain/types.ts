import type { Row } from '@/api/comm'
import type { PrintRow } from '@/printing/types'
import type { Deletable } from '@/saving/records'
import type { Choices } from '@/utils/choices'
import type { Named } from '../header/types'
import type { Bill } from '../types'

/** What a line holds, by cell id. */
export interface Values {
  /** As typed, or as stored. */
  texts: Record<string, string | null>
  parties: Record<string, Named>
}

export type Line = Values & Deletable

/** Declarations refer to a cell by the cell itself, as they do to the fields of a header. */
export type Cell = TextCell | NumberCell | ChosenCell

interface CellBase {
  id: string
  label: string
  required?: true
  /** Places that it takes in a row of the card; one when absent. */
  span?: number
}

export interface TextCell extends CellBase {
  as: 'text'
  /** Its column in the reply of a stored bill. */
  from: string
  trimmed?: true
}

export interface NumberCell extends CellBase {
  as: 'number'
  from: string
  /** More decimals are rounded away as they are typed. */
  decimals?: () => number
  /** The keypad's "-" does nothing. */
  unsigned?: true
}

/** Chosen on a sheet from a list, which also names it where a stored line has the key alone; or on a screen. */
export type ChosenCell = CellBase & { as: 'chosen'; from: Partial<Named> } & (
    { list: (bill: Bill) => Choices<Named> } | { pick: (bill: Bill) => Promise<Named | undefined> }
  )

/** What a column of a line's record holds: a cell (of a chosen one its key), or anything else. */
export type Held = Cell | ((line: Line, bill: Bill) => string | null)

/** Why a line can't be saved; `place` counts from 1. */
export type LineCheck = (line: Line, place: number) => string | undefined

export interface PlainLines {
  /** Stands above the cards. */
  title: string
  cells: readonly Cell[]
  /** Places in a row of a card. */
  across: number
  /** The keypad has a bar that names the cell. */
  tips?: true

  /** The lines of a stored bill. */
  read: (formKey: string) => Promise<Row[]>
  table: string
  /** In the order sent; `whenSet` is left out while it is empty. */
  columns: Readonly<Record<string, Held | { whenSet: Held }>>
  /** What each line adds to the bill's totals, by their ids. */
  totals: Readonly<Record<string, (line: Line) => number>>

  /** Such a line isn't saved, and leaves the screen with the save. */
  isBlank: (line: Values) => boolean
  /** Of all lines together; then each line in turn goes through `lineChecks`. */
  check?: (lines: readonly Line[]) => string | undefined
  lineChecks: readonly LineCheck[]
  /** By the column keys of its print kind; the serial number comes by itself. */
  printed: (line: Line) => PrintRow
}
