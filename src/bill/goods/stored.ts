import { markRaw } from 'vue'
import { plainKey, sameKey } from '@/saving/records'
import { exactSum, toNumber } from '@/utils/numbers'
import { storedFigure, stringIn, type Row } from '@/utils/rows'
import type { Named } from '../header/types'
import { isField, readField, textsFrom } from './lineFields'
import { moneyOf, newLine, noOrder, type Line } from './line'
import { priceFields, sourceOf, type LineColumn, type LineColumns, type LineSpec } from './lineSpec'
import { originalOf } from './original'
import type { OrderLink, Style } from './types'

/** Lines from what the server has stored. A copy takes everything but the keys. */

export function storedRow(spec: LineSpec, style: Style, row: Row, copying: boolean): Line {
  const columns = 'rows' in spec.columns ? spec.columns.rows : {}
  const brought = values(columns, row)
  const line = newLine(spec, style, brought)
  line.names = textsFrom(row, 'partner')
  showDiscount(line, brought)
  if (spec.orderLink) line.order = orderOf(row)
  return copying ? asCopy(spec, line, brought) : asStored(line, row, [columns], brought)
}

interface StoredCells {
  cells: Row[]
  sizes: Row[]
}

export function storedGrid(spec: LineSpec, style: Style, row: Row, stored: StoredCells, copying: boolean): Line {
  const columns = 'cells' in spec.columns ? spec.columns : { cells: {}, styles: {} }
  const first = stored.cells[0]
  const ofLine = texts(values(columns.styles, row))
  const ofCells: Values = first ? texts(values(columns.cells, first)) : emptied(ofLine, style)
  const brought = { ...ofLine, ...ofCells }
  const line = newLine(spec, style, brought)
  line.names = textsFrom(row, 'partner')
  const { storedPrice = ({ line, cell }) => line || cell } = spec
  const price = storedPrice({ line: ofLine.price ?? '', cell: ofCells.price ?? '' })
  // If all cells of a style were emptied, its line may say nothing of the price.
  if (!first && !toNumber(price) && spec.prices !== 'none') line.missing.price = ''
  line.values.price = 'price' in line.missing ? '' : price || '0'
  line.values.remark = ofLine.remark ?? line.values.remark
  showDiscount(line, brought)
  if (spec.orderLink) line.order = orderOf(first ?? row)
  const cells = byCell(style, stored.cells)
  line.cells = cells.map(quantityIn)
  line.manyPrices =
    hasManyPrices(columns.cells, stored.cells) ||
    ('price' in brought && isOff(toNumber(row.FMoney), moneyOf(spec, line)))
  if (copying) return asCopy(spec, line, brought)
  const sizes = byCell(style, stored.sizes)
  line.records = markRaw(cells.map((cell, at) => ({ cell: storedKey(cell), size: storedKey(sizes[at]) })))
  return asStored(line, row, first ? [columns.cells, columns.styles] : [], brought)
}

/**
 * A stored discount of 0 is kept only for gifts. Anywhere else, the next list price typed would make the goods free.
 */
function showDiscount({ values, missing }: Line, brought: Values): void {
  const hasPrice = brought.price !== undefined && !('price' in missing)
  const isGift = hasPrice && !toNumber(values.price) && toNumber(values.listPrice) !== 0
  if (!toNumber(values.discount) && !isGift) values.discount = '10'
}

/** A copy is a new line. If its source came without a price, the server is asked for one. */
function asCopy(spec: LineSpec, line: Line, brought: Values): Line {
  if (brought.price !== undefined) return line
  for (const field of priceFields[spec.prices]) {
    if (field === 'discount' || brought[field] !== undefined) continue
    line.values[field] = ''
    line.missing[field] = ''
  }
  return line
}

function hasManyPrices(columns: LineColumns, [first, ...others]: Row[]): boolean {
  const names = Object.keys(columns).filter((name) =>
    priceFields.discount.some((field) => field === sourceOf(columns[name]!)),
  )
  return names.some((name) => {
    const price = first?.[name]
    return others.some((row) => row[name] !== price && toNumber(row[name]) !== toNumber(price))
  })
}

/** Whether they differ by more than rounding explains. */
const isOff = (stored: number, money: number) => stored !== 0 && Math.abs(stored - money) >= 1

/** A style without cells takes unit and prices from its own record. */
const emptied = ({ unit, listPrice, price }: Values, style: Style): Values => ({
  unit: unit || style.unit,
  listPrice: listPrice || price,
})

export function fillCells(line: Line, rows: readonly Row[]): void {
  line.cells = byCell(line.style, rows).map(quantityIn)
}

const quantityIn = (row: Row | undefined) => (row && storedFigure(row, 'FNum')) ?? ''

/** The stock figure of each cell, or that of the whole style. */
export function stockOf(spec: LineSpec, style: Style, rows: readonly Row[]): number[] {
  if (spec.shape === 'rows') return [exactSum(rows.map(quantityIn))]
  return byCell(style, rows).map((row) => toNumber(quantityIn(row)))
}

/** The row of each cell; those of colours and sizes that the style no longer has stay out. */
export function byCell({ colours, sizes }: Style, rows: readonly Row[]): (Row | undefined)[] {
  const found = new Map<string, Row>()
  for (const row of rows) {
    const place = placeOf(row.FColorKey, row.FSizeKey)
    if (!found.has(place)) found.set(place, row)
  }
  return colours.flatMap((colour) => sizes.map((size) => found.get(placeOf(colour.key, size.key))))
}

/** Names a cell as the grid does. Gives undefined when the style has lost its colour or size. */
export function nameOfCell({ colours, sizes }: Style, row: Row): string | undefined {
  const named = (all: Named[], column: string) => all.find(({ key }) => sameKey(key, row[column]))?.name
  const [colour, size] = [named(colours, 'FColorKey'), named(sizes, 'FSizeKey')]
  return colour && size && `${colour} ${size}`
}

const placeOf = (colour: unknown, size: unknown) => `${plainKey(colour)} ${plainKey(size)}`

/**
 * Marks the line as stored under the row's key. Values that didn't come are unknown, and the server keeps them as they
 * are.
 */
function asStored(line: Line, row: Row, read: readonly LineColumns[], brought: Values): Line {
  line.key = stringIn(row, 'FKey')
  line.saved = true
  line.linked = line.order
  line.stored = { quantity: numberIn(row, 'FNum'), money: numberIn(row, 'FMoney') }
  for (const column of read.flatMap(Object.values<LineColumn>)) {
    const field = sourceOf(column)
    if (isField(field) && !(field in brought)) line.values[field] = undefined
  }
  line.original = markRaw(originalOf(line))
  return line
}

function numberIn(row: Row, column: string): number | undefined {
  const value = row[column]
  return value === undefined ? undefined : toNumber(value)
}

const storedKey = (row: Row | undefined) => ({ key: row ? stringIn(row, 'FKey') : '', saved: row !== undefined })

type Values = Partial<Line['values']>

function values(columns: LineColumns, row: Row): Values {
  const found: Values = {}
  for (const [name, column] of Object.entries(columns)) {
    const field = sourceOf(column)
    if (!isField(field)) continue
    const value = readField(field, row, name)
    if (value !== undefined) found[field] = value
  }
  return found
}

const texts = (found: Values): Values =>
  Object.fromEntries(Object.entries(found).map(([field, value]) => [field, value ?? '']))

function orderOf(row: Row): OrderLink {
  const formKey = row.FSoFormKey
  return formKey ? { formKey: String(formKey), code: stringIn(row, 'FSoFormCode') } : noOrder()
}
