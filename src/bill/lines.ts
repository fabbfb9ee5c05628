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

/** The columns of a record that users change, spelled as they are written, and what each holds. */
export type ComparedColumns = Readonly<Record<string, ValueKind>>

/** Records that belong to a bill beside its header: its lines, or those of a second pane. All here is reactive. */
export interface BillPart {
  /** The table of each set that it writes, in the order sent. */
  readonly tables: Readonly<Record<string, string>>
  /** What shows a change made on another phone, by set; a reply may lack some columns. */
  readonly compared: Readonly<Record<string, ComparedColumns>>
  /** Records that aren't deleted. */
  readonly count: number
  /** Draws them with all their buttons and the keypad; needs no properties. */
  readonly view: Component

  /** Shows those of a stored bill. Rejects when they didn't arrive whole; what has arrived is shown all the same. */
  load(formKey: string, header: Promise<unknown>): Promise<StoredRows>
  /** The compared sets as the server has them now; touches nothing. */
  read(formKey: string, asker: Asker): Promise<StoredRows>
  /** Reads what a copy needs and touches nothing yet; the function it gives puts the copy in place. */
  copy(formKey: string): Promise<() => void>
  /** Forgets them: another bill begins. */
  clear(): void
  /** Deletes them all; the next save takes those that are stored from the server. */
  removeAll(): void

  /** What to write; a set that is absent isn't sent. Keys once given to a new record stay until it is saved. */
  changes(formKey: string): Changes
  /** The server has stored these. */
  sent(changes: Changes): void
  /** A save had no answer: reads again which of the records the server has. */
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
  /** How much of a bill's stored quantity stands in none of them: its records may hang on a line that is gone. */
  hidden?(storedQuantity: number): number
  /** What a stored bill came without and its next save adds, for the user. */
  readonly lacking?: string
  /** The same as other clients of the server work them out. */
  totalsInFloats(): Readonly<Record<string, number>>
  /** Ends what is being typed in them. The app's own keypad doesn't, where the phone's would for a tap elsewhere. */
  leave(): void
  /** Waits for the prices that a save needs; false when one was lost, and the user is asked. */
  ready(): Promise<boolean>
  /** Why the lines can't be saved as they stand. */
  check(): string | undefined
  /** Asks what the user must decide before they are saved; false when he doesn't want that. */
  agreed?(): Promise<boolean>
  /** The stock on hand is another: goods have moved with an audit, or the bill has another warehouse. */
  stockChanged?(): void
  readonly printed: Pick<PrintSource, 'rows' | 'styles'>
}

/** What the server should have of a stored bill and didn't send; the text is for the user. */
export class DataMissing extends Failure {
  /** Opening the bill again won't help. */
  forGood = false
}
