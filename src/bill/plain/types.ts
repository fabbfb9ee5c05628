import type { Asker } from '@/api/comm'
import type { PrintRow } from '@/printing/types'
import type { SentColumns } from '@/saving/changeSets'
import type { Deletable } from '@/saving/records'
import type { Choices } from '@/utils/choices'
import type { Arithmetic } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import type { Named, TextsAndParties } from '../header/types'
import type { Bill } from '../types'

export type Line = TextsAndParties & Deletable

/** Declarations refer to a cell by the cell itself, as they do to the fields of a header. */
export type Cell = TextCell | NumberCell | ComputedCell | ChosenCell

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
  /** Filled by the app alone. */
  fixed?: true
}

export interface NumberCell extends CellBase {
  as: 'number'
  from: string
  /** Of a typed number, more decimals are rounded away. */
  decimals?: () => number
  /** The keypad's "-" does nothing. */
  unsigned?: true
  /** What a new line holds. */
  initial?: string
  /** Its name above the keypad, where that isn't its label. */
  tip?: string
  /** The user has changed it. */
  typed?: (line: Line) => void
}

/** A saved bill shows what is stored instead. */
export interface ComputedCell extends CellBase {
  as: 'computed'
  from: string
  of: (line: Line) => number
}

interface Chosen extends CellBase {
  as: 'chosen'
  from: Partial<Named>
  /** Its code instead of its name; two cells of one id show both. */
  shows?: 'code'
  chosen?: (line: Line, bill: Bill, former: Named) => void
}

/** Chosen on a sheet from a list, which also names it where a stored line has the key alone; or on a screen. */
export type ChosenCell = Chosen &
  ({ list: (bill: Bill) => Choices<Named> } | { pick: (bill: Bill, line: Line) => Promise<Named | undefined> })

/** What a column of a line's record holds: a cell (of a chosen one its key), or anything else; undefined isn't sent. */
export type LineSource = Cell | ((line: Line, bill: Bill) => string | null | undefined)

/** What a line adds to a total of the bill; exactly, unless another arithmetic is named. */
export type LineFigure = (line: Line, by?: Arithmetic) => number

/** Why a line can't be saved; `place` counts from 1. */
export type LineCheck = (line: Line, place: number) => string | undefined

export interface PlainLines {
  /** Stands above the cards. */
  title: string
  cells: readonly Cell[]
  /** What a line holds and no card shows. */
  unseen?: readonly Cell[]
  /** Places in a row of a card. */
  across: number
  /** With these, 添加 and 删除 stand under each card, and they behind them. */
  buttons?: readonly { label: string; run: (line: Line) => unknown }[]
  /** The keypad has a bar that names the cell. */
  tips?: true
  /** 下一项 goes to the line's next number. Empty ones become 0: where the keypad closes, or wherever it has been. */
  steps?: { zeroes: 'last cell' | 'whole line' }

  /** The lines of a stored bill. */
  read: (formKey: string, asker: Asker) => Promise<Row[]>
  table: string
  columns: SentColumns<LineSource>
  /** A deleted line is sent without its columns. */
  deletesByKey?: true
  /** What each line adds to the bill's totals, by their ids. */
  totals: Readonly<Record<string, LineFigure>>

  /** Such a line isn't saved, and leaves the screen with the save. */
  isBlank: (line: TextsAndParties) => boolean
  /** What a save waits for; false when it couldn't be had, and the user has been told. */
  ready?: (bill: Bill) => Promise<boolean>
  /** Of all lines together; then each line in turn goes through `lineChecks`. */
  check?: (lines: readonly Line[]) => string | undefined
  lineChecks: readonly LineCheck[]
  /** By the column keys of its print kind; the serial number comes by itself. */
  printed: (line: Line) => PrintRow
}
