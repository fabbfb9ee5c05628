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

/** A declaration refers to a cell by the cell itself, as it does to the fields of a header. */
export type Cell = TextCell | NumberCell | ComputedCell | ChosenCell

interface CellBase {
  id: string
  label: string
  required?: true
  /** How many places it takes in a row of the card. Without this, it takes one. */
  span?: number
}

export interface TextCell extends CellBase {
  as: 'text'
  /** Its column in the reply of a stored bill. */
  from: string
  trimmed?: true
  /** Only the app fills it. */
  fixed?: true
}

export interface NumberCell extends CellBase {
  as: 'number'
  from: string
  /** A typed number is rounded to so many decimals. */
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

/** A cell that is worked out from the others. A saved bill shows the stored value instead. */
export interface ComputedCell extends CellBase {
  as: 'computed'
  from: string
  of: (line: Line) => number
}

interface Chosen extends CellBase {
  as: 'chosen'
  from: Partial<Named>
  /** Shows the code instead of the name. Two cells with one id can show both. */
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
  /** Cells that a line holds and that no card shows. */
  unseen?: readonly Cell[]
  /** Places in a row of a card. */
  across: number
  /** With these, even if there are none, 添加 and 删除 stand under each card, and they behind them. */
  buttons?: readonly { label: string; run: (line: Line) => unknown }[]
  /** The keypad has a bar that names the cell. */
  tips?: true
  /** 下一项 goes to the line's next number. Empty ones become 0: where the keypad closes, or wherever it has been. */
  steps?: { zeroes: 'last cell' | 'whole line' }

  /** The lines of a stored bill. */
  read: (formKey: string, asker: Asker) => Promise<Row[]>
  table: string
  columns: SentColumns<LineSource>
  /** A deleted line is sent with its key alone. */
  deletesByKey?: true
  /** What each line adds to the bill's totals, by their ids. */
  totals: Readonly<Record<string, LineFigure>>

  /** Such a line isn't saved, and the save removes it from the screen. */
  isBlank: (line: TextsAndParties) => boolean
  /** A save waits for this. It gives false when something couldn't be had, and the user has been told. */
  ready?: (bill: Bill) => Promise<boolean>
  /** Checks all lines together. Then `lineChecks` look at each line in turn. */
  check?: (lines: readonly Line[]) => string | undefined
  lineChecks: readonly LineCheck[]
  /** By the column keys of its print kind; the serial number comes by itself. */
  printed: (line: Line) => PrintRow
}
