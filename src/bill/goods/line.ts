import Big from 'big.js'
import { reactive, markRaw, toRaw } from 'vue'
import { getUUID } from '@/api/comm'
import { plainKey, type Deletable, type StoredKey } from '@/saving/records'
import { systemParam } from '@/store/common'
import { exactSum, inFloats, toFixed, toNumber } from '@/utils/numbers'
import { rowsIn, stringIn, type Row } from '@/utils/rows'
import { finished } from '@/utils/typedNumbers'
import type { Named } from '../header/types'
import { namedOf } from '../header/values'
import { startsOf, type LineField } from './lineFields'
import type { LineSpec, PriceField } from './lineSpec'
import { hasOriginalFigures, type Original } from './original'
import type { OrderLink, Style } from './types'

/** One style of a bill, either with the cells of its grid or as a row with one quantity. */
export interface Line extends Deletable {
  folded: boolean
  style: Style
  order: OrderLink
  /** The order that the server may have for it. */
  linked: OrderLink
  /** Undefined is what a stored line's reply didn't bring. */
  values: Record<LineField, string | null | undefined>
  /** The names that are shown for those values that are keys. */
  names: Partial<Record<LineField, string>>
  /** Prices that have neither come nor been typed, each with the value that counts if the server has none. */
  missing: Partial<Record<PriceField, string>>
  /** Texts of the grid, colour by colour. */
  cells: string[]
  /** Keys of the two records that each cell has on the server. */
  records: CellRecord[]
  /** The stock on hand, for each cell or as one figure for a row. */
  stock: number[]
  /** Quantity and amount as the server has them, if its reply had them. */
  stored: { quantity?: number; money?: number }
  original: Original
  /** Its cells have prices of their own on the server, of which a grid shows one. */
  manyPrices: boolean
}

export interface CellRecord {
  cell: StoredKey
  size: StoredKey
}

export const shownOf = ({ names, values }: Line, field: LineField) => names[field] ?? values[field] ?? ''

export const noOrder = (): OrderLink => ({ formKey: '', code: '' })

export function newLine(spec: LineSpec, style: Style, values: Partial<Line['values']> = {}): Line {
  const count = spec.shape === 'grid' ? style.colours.length * style.sizes.length : 0
  return reactive({
    key: getUUID(),
    saved: false,
    sent: false,
    deleted: false,
    folded: false,
    style: markRaw(style),
    order: noOrder(),
    linked: noOrder(),
    missing: {},
    values: { ...startsOf(spec, style), ...values },
    names: {},
    cells: Array<string>(count).fill(''),
    records: markRaw(Array.from({ length: count }, noRecord)),
    stock: [],
    stored: { quantity: 0, money: 0 },
    original: markRaw(new Map()),
    manyPrices: false,
  })
}

/** Turns a line that the server may have into a new one, and gives the former one, which is to be deleted. */
export function renew(line: Line): Line {
  const { linked: order, values, cells } = line
  const former = reactive({ ...toRaw(line), order, values: { ...values }, cells: [...cells], deleted: true })
  const records = markRaw(line.records.map(noRecord))
  const unsent = { key: getUUID(), saved: false, sent: false, linked: noOrder() }
  Object.assign(line, { ...unsent, records, original: markRaw(new Map()) })
  return former
}

const noRecord = (): CellRecord => ({ cell: noKey(), size: noKey() })
export const noKey = (): StoredKey => ({ key: '', saved: false })

export const cellAt = (style: Style, colour: number, size: number) => colour * style.sizes.length + size

export const coloursCells = ({ style, cells }: Line, colour: number) =>
  cells.slice(cellAt(style, colour, 0), cellAt(style, colour + 1, 0))

export const quantityOf = (spec: LineSpec, line: Line): number =>
  spec.shape === 'grid' ? exactSum(line.cells) : toNumber(line.values.quantity)

export const moneyOf = (spec: LineSpec, line: Line): number =>
  spec.prices === 'none' ? 0 : rounded(product(quantityOf(spec, line), line.values.price), 10003)

/** The stored amount counts as long as nobody changes prices or quantities. */
export const amountOf = (spec: LineSpec, line: Line): number =>
  (hasOriginalFigures(line) && line.stored.money) || moneyOf(spec, line)

/** Quantity and amount of a line as other clients of the server work them out. */
export function figuresInFloats(spec: LineSpec, { cells, values }: Line) {
  const quantity = Number(inFloats.sum(spec.shape === 'grid' ? cells.map(toNumber) : [toNumber(values.quantity)]))
  const money = Number(inFloats.product([quantity, toNumber(values.price)]))
  return { quantity, money: spec.prices === 'none' ? 0 : rounded(money, 10003) }
}

/**
 * Whether a line can't be saved for want of a price. Where prices follow each other, each is needed. One that a stored
 * line's reply didn't bring stays as the server has it, until something is changed that it counts in.
 */
export function lacksPrice({ prices }: LineSpec, line: Line): boolean {
  const { missing, values } = line
  if ('price' in missing || (values.price === undefined && !hasOriginalFigures(line))) return true
  return prices === 'discount' && Object.keys(missing).some((field) => !finished(values[field as PriceField] ?? ''))
}

/** Whether the reply of a stored line doesn't tell what it adds to the bill's totals. */
export const lacksFigures = ({ prices }: LineSpec, { stored, values }: Line) =>
  stored.quantity === undefined ||
  (prices !== 'none' && !stored.money && (stored.money === undefined || values.price === undefined))

/** By how much the price of each piece is below the list price. A line may have no list price. */
export const reductionOf = ({ values }: Line): number =>
  values.price === undefined
    ? 0
    : toNumber(values.listPrice) && rounded(exact(values.listPrice).minus(exact(values.price)).toNumber(), 10002)

export const exact = (value: unknown) => new Big(toNumber(value))

/** Multiplies exactly: 3 × 19.9 is 59.7, which floating point misses. */
export const product = (one: unknown, other: unknown): number => exact(one).times(exact(other)).toNumber()

/** Rounds to the decimals that the company has set for prices (10002) or amounts (10003). */
export const rounded = (value: number, param: 10002 | 10003): number => toFixed(value, systemParam(param, 2))

/** A style of Material2.sql; undefined when its colours or sizes can't be read. */
export function readStyle(row: Row): Style | undefined {
  const colours = readEntries(row.FColorList)
  const sizes = readEntries(row.FSizeList)
  return colours && sizes && { ...styleOf(row), colours, sizes }
}

/** Reads a style for a row, which needs no colours and sizes. */
export const styleOf = (row: Row): Style => ({
  ...namedOf(row),
  unit: stringIn(row, 'FUnit'),
  pictures: [stringIn(row, 'FPhoto1Path'), stringIn(row, 'FPhoto2Path')].filter(Boolean),
  colours: [],
  sizes: [],
})

function readEntries(text: unknown): Named[] | undefined {
  const rows = rowsIn(text)
  // The goods data may name one twice.
  const entries = rows && new Map(rows.map(namedOf).map((entry) => [plainKey(entry.key), entry]))
  return entries && [...entries.values()].sort((a, b) => toNumber(a.code) - toNumber(b.code))
}
