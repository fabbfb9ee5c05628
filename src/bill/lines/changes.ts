/*
 * Turns the lines of a bill into the rows that a save sends, and afterwards takes the outcome back
 * into the lines. A spec with `rows` gives one row for a line; otherwise a line gives a style row,
 * and its grid gives cell rows and size rows. Insert, update or delete is chosen by the `saved`
 * flag of the line or of the cell's record. `takeBack` moves these flags on from the same sets, so
 * it may run only once the server has accepted them, or the next save would update rows that don't
 * exist.
 */
import { getUUID, type ChangeRow, type Holder } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import {
  cellAt,
  moneyOf,
  noKey,
  quantityOf,
  reductionOf,
  type CellRecord,
  type Line,
  type StoredKey,
} from './line'
import type { Columns, LineSpec, Source } from './spec'
import type { LineHost, LineSets } from './types'

type Header = LineHost['header']

/** What a bill's save writes for its lines. */
export function changeSets(spec: LineSpec, lines: readonly Line[], formKey: string, header: Header): LineSets {
  // Marks the lines passed in themselves, including deleted ones and those that yield no row
  // below.
  for (const line of lines) line.sent = true
  if ('rows' in spec.columns) {
    const { rows } = spec.columns
    return { rows: lines.flatMap((line) => rowChange(spec, line, rows, { formKey, header })) }
  }
  // Without lines there are no sets at all, and `takeBack` reads an absent set as an empty one.
  if (!lines.length) return {}
  const { cells, styles } = spec.columns
  return {
    cells: lines.flatMap((line) => cellChanges(spec, line, cells, 'cell', { formKey, header })),
    styles: lines.flatMap((line) => styleChange(spec, line, styles, { formKey, header })),
    sizes: lines.flatMap((line) => cellChanges(spec, line, sizeColumns, 'size', { formKey, header })),
  }
}

const sizeColumns: Columns = {
  FFormKey: 'formKey',
  FMaterialKey: 'styleKey',
  FMasterKey: 'lineKey',
  FColorKey: 'colourKey',
  FSizeKey: 'sizeKey',
  FNum: 'quantity',
  FKey: 'key',
}

interface Bill {
  formKey: string
  header: Header
}

/** A row without a quantity is none. */
function rowChange(spec: LineSpec, line: Line, columns: Columns, bill: Bill): ChangeRow[] {
  // A stored line that is emptied to 0 becomes a deletion; one that was never stored leaves no
  // trace.
  if (line.deleted || !quantityOf(spec, line)) return line.saved ? [deletion(line.key)] : []
  return [change(columns, line, valuesOf(spec, line, bill))]
}

function styleChange(spec: LineSpec, line: Line, columns: Columns, bill: Bill): ChangeRow[] {
  // Unlike `rowChange`, this writes a line even while its quantity is 0.
  if (!line.deleted) return [change(columns, line, valuesOf(spec, line, bill))]
  if (!line.saved) return []
  if (!spec.wholeDeletes) return [deletion(line.key)]
  // The type must come after the spread, since `change` has already put 'update' there for a saved
  // line.
  return [{ ...change(columns, line, valuesOf(spec, line, bill)), __type: 'delete' }]
}

function cellChanges(
  spec: LineSpec,
  line: Line,
  columns: Columns,
  kind: keyof CellRecord,
  bill: Bill,
): ChangeRow[] {
  const ofLine = valuesOf(spec, line, bill)
  const rows: ChangeRow[] = []
  line.style.sizes.forEach((size, s) =>
    line.style.colours.forEach((colour, c) => {
      // One index serves both the typed cells and their records, so the two arrays must keep the
      // same length and order.
      const at = cellAt(line.style, c, s)
      const quantity = toNumber(line.cells[at])
      const record = line.records[at]![kind]
      if (!quantity || line.deleted) {
        if (record.saved) rows.push(deletion(record.key))
        return
      }
      // The key stays in the record, so a save repeated after a failure sends the same key, and
      // `takeBack` can find the row by it.
      record.key ||= getUUID()
      const ofCell: Values = {
        colourKey: colour.key,
        sizeKey: size.key,
        quantity: String(quantity),
        // The server has always been given the product as it comes, unrounded.
        money: String(quantity * toNumber(line.values.price)),
      }
      // The cell's own values hide those of its line: with 3 pieces at 2.5 the row gets quantity 3
      // and money 7.5, not the sums of the line.
      rows.push(change(columns, record, (source) => ofCell[source as Source] ?? ofLine(source)))
    }),
  )
  return rows
}

type Values = Partial<Record<Source, string>>
type Reader = (source: Columns[string]) => string | null

function valuesOf(spec: LineSpec, line: Line, { formKey, header }: Bill): Reader {
  const { style, order, values } = line
  const known: Values = {
    formKey,
    lineKey: line.key,
    styleKey: style.key,
    styleCode: style.code,
    styleName: style.name,
    quantity: String(quantityOf(spec, line)),
    money: String(moneyOf(spec, line)),
    reduction: String(reductionOf(line)),
    orderKey: order.formKey,
    orderLineKey: order.lineKey ?? '',
    unit: values.unit || style.unit,
    listPrice: values.listPrice || '0',
    price: values.price || '0',
    discount: values.discount || '0',
  }
  return (source) => {
    if (typeof source !== 'string') return 'fixed' in source ? source.fixed : (header?.(source.header) ?? '')
    return known[source] ?? values[source as keyof typeof values] ?? null
  }
}

/** Keys that a line either names or doesn't have. */
const optional: unknown[] = ['orderKey', 'orderLineKey', 'supplierKey', 'groupKey'] satisfies Source[]

function change(columns: Columns, { key, saved }: StoredKey, valueOf: Reader): ChangeRow {
  const row: ChangeRow = { __type: saved ? 'update' : 'insert' }
  for (const [column, source] of Object.entries(columns)) {
    if (source === 'key') row[column] = saved ? { value: key } : { newValue: key }
    else {
      const newValue = valueOf(source)
      // An empty value of any other source is still sent, so that emptying a field overwrites what
      // is stored.
      if (newValue || !optional.includes(source)) row[column] = { newValue }
    }
  }
  return row
}

const deletion = (key: string): ChangeRow => ({ FKey: { value: key }, __type: 'delete' })

/**
 * Marks what the server now has, by key: the user may have typed on since the request was made. Gives the lines
 * that remain.
 */
export function takeBack(lines: readonly Line[], sets: LineSets): Line[] {
  const written = byKey(sets.rows ?? sets.styles)
  const cells = byKey(sets.cells)
  const sizes = byKey(sets.sizes)
  return lines.filter((line) => {
    const row = written.get(line.key)
    for (const record of line.records) {
      record.cell = after(record.cell, cells.get(record.cell.key))
      record.size = after(record.size, sizes.get(record.size.key))
    }
    // A line without a row in the sets keeps its flag.
    line.saved = row ? row.__type !== 'delete' : line.saved
    // Taken from the row and not from the line: if 5 was sent and 7 typed since, 5 is what is
    // stored.
    if (line.saved && row) line.stored = { quantity: numberIn(row.FNum), money: numberIn(row.FMoney) }
    // A line deleted while the request ran is now saved and deleted at once. It stays, so that the
    // next save can send its deletion.
    return line.saved || !line.deleted
  })
}

function after(record: StoredKey, row: ChangeRow | undefined): StoredKey {
  if (!row) return record
  // After a deletion the old key is given up, so a quantity typed here later is inserted as a new
  // row.
  return row.__type === 'delete' ? noKey() : { key: record.key, saved: true }
}

const byKey = (rows: ChangeRow[] = []) => new Map(rows.map((row) => [keyOf(row), row]))

export function keyOf({ FKey }: ChangeRow): unknown {
  const holder = FKey as Holder
  return 'newValue' in holder ? holder.newValue : 'value' in holder ? holder.value : undefined
}

function numberIn(holder: Holder | string | undefined): number {
  return typeof holder === 'object' && 'newValue' in holder ? toNumber(holder.newValue) : 0
}
