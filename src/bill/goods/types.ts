import type { Component } from 'vue'
import type { ChangeRow, Row } from '@/api/comm'
import type { PrintRow, PrintStyle } from '@/printing/types'

/**
 * All that the shell of a bill knows of its lines, of goods or of anything else. Everything here is reactive.
 */
export interface BillLines {
  /** Shows the lines of a stored bill. Rejects when they didn't arrive whole (`LinesMissing` says what to tell
   *  the user); what has arrived is shown all the same. */
  load(formKey: string): Promise<void>
  /** Reads a stored bill for a copy and touches nothing yet; the function it gives puts the copy in place. */
  copy(formKey: string): Promise<() => void>
  /** Forgets them: another bill begins. */
  clear(): void
  /** Deletes them all; the next save takes those that are stored from the server. */
  removeAll(): void
  /** Lines that aren't deleted. */
  readonly count: number
  /** Computed from the lines, whatever the bill's state. */
  readonly totals: { quantity: number; money: number }
  /** Waits for what a save needs of the server; false when it couldn't be had, and the user has been asked. */
  ready?(): Promise<boolean>
  /** Why the lines can't be saved as they stand. */
  check(): string | undefined
  /** What to write; keys once given to a new row stay until it is saved. Sets that the bill doesn't have are absent. */
  changeSets(formKey: string): LineSets
  /** The server has stored these sets. The user may have typed on meanwhile. */
  sent(sets: LineSets): void
  /** A save had no answer: reads again what the server has of the lines. */
  settle(formKey: string): Promise<void>
  printRows(colours: ColourMode): PrintRow[]
  /** One style with its sizes and colours each, for bills that can print a column for each size. */
  printStyles?(colours: ColourMode): PrintStyle[]
  /** Draws the lines with all their buttons and the keypad; needs no properties. */
  readonly view: Component
}

/** Change rows by what they are; the bill names their tables and adds its own columns. */
export type LineSets = Partial<Record<'cells' | 'styles' | 'sizes' | 'rows', ChangeRow[]>>

/** Lines of a stored bill that the server should have and didn't send; the text is for the user. */
export class LinesMissing extends Error {}

export type ColourMode = 'all' | 'simple'

/** Lines of goods: what the sales screens do with them beyond a bill's own needs. */
export interface GoodsLines extends BillLines {
  /** Live lines in their order: for the change log, audit checks and questions. */
  readonly styles: readonly LineSummary[]
  /** The prices of all live lines are asked for again and set, the list prices too. */
  reprice(): Promise<unknown>
  /** No line belongs to an order or shipment any more. */
  unlinkOrders(): void
}

export interface LineSummary {
  /** Key of its style line or row record. */
  key: string
  style: Style
  order: OrderLink
  quantity: number
  price: number
}

export interface Named {
  key: string
  code: string
  name: string
}

export interface Style extends Named {
  unit: string
  /** Paths of its pictures. */
  pictures: string[]
  colours: Named[]
  sizes: Named[]
}

export interface OrderLink {
  formKey: string
  code: string
  /** The order's own style line. */
  lineKey?: string
}

/** A typed value of a line. Texts while typed and as stored, so that 12.50 stays 12.50. */
export type Field =
  | 'quantity'
  | 'listPrice'
  | 'price'
  | 'discount'
  | 'unit'
  | 'remark'
  | 'saleType'
  | 'colour'
  | 'spec'
  | 'supplierKey'
  | 'supplierName'
  | 'bedNo'
  | 'openQuantity'
  | 'groupKey'
  | 'groupName'
  | 'process'
  | 'grade'

/** What the server or another screen does for the lines. Every answer may come late, never or as a failure. */
export interface LineHost {
  /** Nothing may be typed or picked. Read whenever the lines are drawn. */
  readonly readOnly: boolean
  /** The bill is stored and not being edited: amounts are the stored ones. */
  readonly saved: boolean

  /** Rows of a stored bill in the order to show: style lines of a grid bill, else its lines. */
  lines(formKey: string, why: 'load' | 'copy'): Promise<Row[]>
  /** Cells and size cells of one style line; grid bills only. */
  cells?(formKey: string, lineKey: string): Promise<Row[]>
  sizes?(formKey: string, lineKey: string): Promise<Row[]>
  /** The style record of a stored line. */
  style(styleKey: string): Promise<Row | undefined>

  /** Opens the style picker and gives the style record. The host says itself what must be chosen before. */
  pickStyle(mode: 'add' | 'edit'): Promise<Row | undefined>
  /** Whether styles may be added and replaced freely; when absent they may. */
  readonly mayPick?: boolean
  /** A line taken from an order or shipment. */
  importLine?(): Promise<ImportedLine | undefined>
  /** Another order for a line that stands. */
  pickOrder?(): Promise<OrderLink | undefined>
  pickSupplier?(): Promise<{ key: string; name: string } | undefined>
  pickGroup?(): Promise<{ key: string; name: string } | undefined>
  showPictures(style: Style): void

  price?(line: LineSummary): Promise<string | number | undefined>
  /** Rows with FColorKey, FSizeKey and FNum. */
  stock?(styleKey: string): Promise<Row[]>
  saleType?(styleKey: string): Promise<string | undefined>
  /** Loaded once for each bill screen. */
  colours?(): Promise<Row[]>
  saleTypes?(): Promise<string[]>
  grades?(): Promise<string[]>
  /** A key of the bill's header that its lines repeat. */
  header?(name: string): string
}

export interface ImportedLine {
  style: Row
  order: OrderLink
  /** Where the import says nothing of a value, the line starts as a picked one does. */
  values: Partial<Record<Field, string>>
  /** Remaining quantities of a grid: FColorKey, FSizeKey, FNum. */
  cells?: Row[]
  /** Ask for the price all the same; the list price stays. */
  askPrice?: boolean
}
