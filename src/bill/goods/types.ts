import type { Asker, Params } from '@/api/comm'
import type { Row } from '@/utils/rows'
import type { Named, PartyField } from '../header/types'
import type { BillLines } from '../lines'
import type { CustomerChange } from '../perCustomer'
import type { LineField } from './lineFields'

/** Lines of goods: what the sales screens do with them beyond a bill's own needs. */
export interface GoodsLines extends BillLines {
  /** The lines without deleted ones, for the change log, the checks of an audit, and questions. */
  readonly styles: readonly LineSummary[]
  /** The prices of all lines but the deleted ones are asked for again and set, the list prices too. */
  reprice(): Promise<unknown>
  /** Gives each line the order or shipment that it had with the chosen customer, or none. */
  changeOrders(change: CustomerChange): void
}

export interface LineSummary {
  /** Key of its style line or row record. */
  key: string
  style: Style
  order: OrderLink
  quantity: number
  price: number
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

/** check: to see what the server holds now. */
export type Reading = 'load' | 'copy' | 'check'

/** What the server or another screen does for the lines. Every answer may come late, never or as a failure. */
export interface LineHost {
  /** True while nothing may be typed or picked. It is read whenever the lines are drawn. */
  readonly readOnly: boolean
  /** The bill is stored and not being edited: amounts are the stored ones. */
  readonly saved: boolean

  /** Rows of a stored bill in the order to show: style lines of a grid bill, else its lines. */
  lines(formKey: string, why: Reading, asker?: Asker): Promise<Row[]>
  /** Cells and size cells of one style line; grid bills only. */
  cells?(formKey: string, lineKey: string, asker?: Asker): Promise<Row[]>
  sizes?(formKey: string, lineKey: string): Promise<Row[]>
  /** The style record of a stored line. */
  style(styleKey: string): Promise<Row | undefined>

  /** Opens the style picker and gives the style record. The host says itself what must be chosen before. */
  pickStyle(mode: 'add' | 'edit'): Promise<Row | undefined>
  /** Whether styles may be added and replaced freely; when absent they may. */
  readonly mayPick?: boolean
  /** Lines taken from an order or shipment. */
  importLines?(): Promise<ImportedLine[]>
  /** Another order for a line that stands. */
  pickOrder?(): Promise<OrderLink | undefined>
  pickSupplier(): Promise<{ key: string; name: string } | undefined>
  pickGroup?(): Promise<{ key: string; name: string } | undefined>
  showPictures(style: Style): void

  /** What the price of a line depends on. */
  priceKeys(line: LineSummary): Params
  price: (keys: Params) => Promise<Row[]>
  /** Rows with FColorKey, FSizeKey and FNum. */
  stock(styleKey: string): Promise<Row[]> | undefined
  saleType?(styleKey: string): Promise<string | undefined>
  /** Makes a save wait for this. */
  beforeSave(work: Promise<unknown>): void
  /** Lists to choose from, loaded once for each bill screen. */
  colours?(): Promise<Row[]>
  saleTypes?(): Promise<Row[]>
  grades?(): Promise<Row[]>
  /** A key of the bill's header that its lines repeat. */
  header(field: PartyField): string
}

export interface ImportedLine {
  style: Row
  order: OrderLink
  /** A value that the import doesn't name starts as in a line that was picked. */
  values: Partial<Record<LineField, string>>
  /** Remaining quantities of a grid: FColorKey, FSizeKey, FNum. */
  cells?: Row[]
  /** The server is asked for the price all the same, and the imported list price stays. */
  askPrice?: boolean
}
