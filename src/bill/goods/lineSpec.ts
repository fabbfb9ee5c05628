import type { PartyField } from '../header/types'
import { lineFields, type LineField } from './lineFields'

/** How the lines of one kind of goods bill differ from those of the others. */
export interface LineSpec {
  /** A colour × size grid for each style, or one row for each style. */
  shape: 'grid' | 'rows'
  /** discount: list price, discount and price follow each other. two: both are typed on their own. */
  prices: 'none' | 'one' | 'two' | 'discount'
  labels?: Partial<Record<LineField, string>>
  /** What a line holds besides style, unit, prices, quantity and remark, in this order. */
  details?: readonly Exclude<LineField, PriceField | 'quantity' | 'unit' | 'remark'>[]
  /** The label of a field behind the prices that the ERP fills and the phone leaves empty. */
  emptyField?: string
  /** Lines can be taken from a customer order or from a shipment, and name it. */
  orderLink?: '订单' | '发单'
  /** 新增款号 where lines can also be imported, else 新增. */
  addLabel?: '新增款号'
  /** The stock on hand stands under the quantities. */
  stock: boolean
  /** A row whose stock is 0 or less shows that in red, because goods that aren't there can't be returned. */
  noStock?: 'bad'
  /** Grids can be folded to their totals. */
  fold?: boolean
  /** The keypad's "-" turns the sign of a quantity. */
  keypadMinus: boolean
  /** filled: one cell with a quantity, or one stored before, is enough. */
  quantityRule?: 'total' | 'filled'
  /** The quantity that a new row starts with. */
  newQuantity?: string
  /** A colour's short form in print is its name's first letter alone; else its code stands before that. */
  initialOnly?: boolean
  columns: { cells: LineColumns; styles: LineColumns } | { rows: LineColumns }
  /** The price of a stored grid, of those that its style line and its first cell have; the line's first when absent. */
  storedPrice?: (prices: Record<'line' | 'cell', string>) => string
  /** The style line of a deleted style is sent whole, not its key alone. */
  wholeDeletes?: boolean
  /** By the column keys of the print schemes. */
  print: Readonly<Record<string, Source | { fixed: string }>>
}

/** Server columns in the order sent, by what they hold. Read from the stored rows, too. */
export type LineColumns = Readonly<Record<string, LineColumn>>

/**
 * `onceChosen` is for what can be chosen anew but never emptied: it isn't sent while it is empty, and the server keeps
 * what it has. `asNumber` sends 12.5 for 12.50, `header` the key of a party of the bill.
 */
export type LineColumn =
  | Source
  | { onceChosen: 'supplier' | 'group' | 'orderKey' | 'orderLineKey' }
  | { asNumber: Source }
  | { fixed: string }
  | { header: PartyField }

export function sourceOf(column: LineColumn): Source | undefined {
  if (typeof column === 'string') return column
  return 'onceChosen' in column ? column.onceChosen : 'asNumber' in column ? column.asNumber : undefined
}

export type Source =
  | LineField
  | 'formKey'
  | 'key'
  | 'lineKey'
  | 'styleKey'
  | 'styleCode'
  | 'styleName'
  | 'colourKey'
  | 'sizeKey'
  | 'reduction'
  | 'money'
  | 'orderKey'
  | 'orderLineKey'

export type PriceField = 'listPrice' | 'price' | 'discount'

/** In the order in which the keypad walks through them. */
export const priceFields: Record<LineSpec['prices'], readonly PriceField[]> = {
  none: [],
  one: ['price'],
  two: ['listPrice', 'price'],
  discount: ['listPrice', 'price', 'discount'],
}

export const fieldLabel = (spec: LineSpec, field: LineField) => spec.labels?.[field] ?? lineFields[field].label
