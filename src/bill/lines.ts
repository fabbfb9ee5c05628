import type { Component } from 'vue'
import type { Asker, ChangeRow } from '@/api/comm'
import type { PrintSource } from '@/printing/types'
import type { ValueKind } from '@/saving/values'
import { Failure } from '@/utils/failure'
import type { Row } from '@/utils/rows'

/** Change rows by the name of their set. */
export type Changes = Partial<Record<string, ChangeRow[]>>

/** Rows of the server by the name of their set. */
export type StoredRows = Partial<Record<string, Row[]>>

/** The columns of a record that users change, spelled as they are written, with the kind of value in each. */
export type ComparedColumns = Readonly<Record<string, ValueKind>>

/** Records that belong to a bill beside its header: its lines, or those of a second pane. All here is reactive. */
export interface BillPart {
  /** The table of each set that it writes, in the order sent. */
  readonly tables: Readonly<Record<string, string>>
  /** The columns, by set, that show whether another phone has changed something. A reply may lack some of them. */
  readonly compared: Readonly<Record<string, ComparedColumns>>
  /** How many records there are, without the deleted ones. */
  readonly count: number
  /** Draws them with all their buttons and the keypad; needs no properties. */
  readonly view: Component

  /**
   * Shows the records of a stored bill. It rejects when they didn't arrive whole, but what has arrived is shown all the
   * same.
   */
  load(formKey: string, header: Promise<unknown>): Promise<StoredRows>
  /** Reads the compared sets as the server has them now, and changes nothing on the screen. */
  read(formKey: string, asker: Asker): Promise<StoredRows>
  /** Reads what a copy needs and changes nothing yet. The function that it gives puts the copy in place. */
  copy(formKey: string): Promise<() => void>
  /** Forgets all records, because another bill begins. */
  clear(): void
  /** Deletes all records. Those that are stored are removed from the server with the next save. */
  removeAll(): void

  /**
   * What a save writes; a set without changes is absent. A new record keeps the key that it gets here until it is
   * saved.
   */
  changes(formKey: string): Changes
  /** The server has stored these changes. */
  sent(changes: Changes): void
  /** Reads again which of the records the server has, after a save without an answer. */
  recover(formKey: string): Promise<void>
}

/** All that the shell knows of a bill's lines, whatever they hold. */
export interface BillLines extends BillPart {
  /** What they add up to, under the names that the bill's totals ask for. */
  readonly totals: Readonly<Record<string, number>>
  /** Goods, or whatever else lines of this kind are for, have been chosen. */
  readonly hasGoods: boolean
  /** A stored line came without a number that counts in them. */
  readonly lacksFigures?: boolean
  /**
   * How much of the bill's stored quantity belongs to none of the lines: its records may hang on a line that is gone.
   */
  hidden?(storedQuantity: number): number
  /** Tells the user what a stored bill came without; the next save adds it. */
  readonly lacking?: string
  /** The totals as other clients of the server work them out, in floating point. */
  totalsInFloats(): Readonly<Record<string, number>>
  /**
   * Ends typing. The phone's own keyboard does that by itself when the user taps elsewhere, the app's keypad doesn't.
   */
  leave(): void
  /** Waits for the prices that a save needs; false when one was lost, and the user is asked. */
  ready(): Promise<boolean>
  /** Why the lines can't be saved as they stand. */
  check(): string | undefined
  /** Asks the user what he must decide before the lines are saved. Gives false when he doesn't want to go on. */
  agreed?(): Promise<boolean>
  /** The stock on hand has changed: an audit has moved goods, or the bill has another warehouse. */
  stockChanged?(): void
  readonly printed: Pick<PrintSource, 'rows' | 'styles'>
}

/** What the server should have of a stored bill and didn't send; the text is for the user. */
export class DataMissing extends Failure {
  /** Opening the bill again won't help. */
  forGood = false
}
