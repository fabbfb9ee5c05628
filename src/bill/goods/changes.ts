import { toRaw } from 'vue'
import { getUUID, keyOf, type ChangeRow, type Holder } from '@/api/comm'
import { write } from '@/saving/changeSets'
import { changeTypeOf, deletion, keyHolder, type StoredKey } from '@/saving/records'
import { plainNumber, toNumber } from '@/utils/numbers'
import type { Changes } from '../lines'
import { cell } from './columns'
import { isField, lineFields, type LineField } from './lineFields'
import { amountOf, cellAt, noKey, quantityOf, reductionOf, type CellRecord, type Line } from './line'
import { sourceOf, type LineColumn, type LineColumns, type LineSpec, type Source } from './lineSpec'
import { forgetChanged, isUnchanged } from './original'
import type { LineHost } from './types'

type Header = LineHost['header']

/** Columns that are sent with each cell or row, also with deleted ones. */
type Everywhere = Readonly<Record<string, Holder>>

/** What a bill's save writes for its lines. */
export function changeSets(
  spec: LineSpec,
  lines: readonly Line[],
  formKey: string,
  header: Header,
  everywhere: Everywhere = {},
): Changes {
  for (const line of lines) {
    line.sent = true
    line.linked = line.order
    forgetChanged(line)
  }
  // Read past Vue, which takes its time for each of the thousands of cells.
  const all = lines.map(toRaw).map((line): Written => [line, valuesOf(spec, line, formKey, header)])
  if ('rows' in spec.columns) {
    const { rows } = spec.columns
    return { rows: all.flatMap((one) => rowChange(spec, rows, one)).map((row) => ({ ...row, ...everywhere })) }
  }
  if (!lines.length) return {}
  const { cells, styles } = spec.columns
  return {
    cells: all.flatMap((one) => cellChanges(cells, 'cell', one, everywhere)),
    styles: all.flatMap((one) => styleChange(spec, styles, one)),
    sizes: all.flatMap((one) => cellChanges(sizeColumns, 'size', one)),
  }
}

/** A line and what its columns hold. */
type Written = [line: Line, valueOf: Reader]

const sizeColumns: LineColumns = { ...cell, FKey: 'key' }

/** A row without a quantity isn't saved. */
function rowChange(spec: LineSpec, columns: LineColumns, [line, valueOf]: Written): ChangeRow[] {
  if (line.deleted || !quantityOf(spec, line)) return line.saved ? [deletion(line.key)] : []
  return [change(columns, line, withSums(line, valueOf))]
}

function styleChange(spec: LineSpec, columns: LineColumns, [line, valueOf]: Written): ChangeRow[] {
  if (!line.deleted) return [change(columns, line, withSums(line, valueOf))]
  if (!line.saved) return []
  if (!spec.wholeDeletes) return [deletion(line.key)]
  return [{ ...change(columns, { key: line.key, saved: false }, valueOf), ...deletion(line.key) }]
}

function cellChanges(
  columns: LineColumns,
  kind: keyof CellRecord,
  [line, valueOf]: Written,
  everywhere: Everywhere = {},
): ChangeRow[] {
  const { style, cells, records, deleted } = line
  const price = toNumber(line.values.price)
  // The columns that all cells of a line share are made once, because a long bill has thousands of cells.
  const common: Partial<Record<string, ChangeRow>> = {}
  const colourKeys = style.colours.map(({ key }) => write(key))
  const rows: ChangeRow[] = []
  style.sizes.forEach(({ key }, s) => {
    const sizeKey = write(key)
    style.colours.forEach((_, c) => {
      const at = cellAt(style, c, s)
      const quantity = toNumber(cells[at])
      const record = records[at]![kind]
      if (!quantity || deleted) {
        if (record.saved) rows.push({ ...deletion(record.key), ...everywhere })
        return
      }
      record.key ||= getUUID()
      const row: ChangeRow = {
        ...(common[changeTypeOf(record)] ??= { ...change(columns, record, valueOf), ...everywhere }),
        FColorKey: colourKeys[c]!,
        FSizeKey: sizeKey,
        FKey: keyHolder(record),
      }
      if ('FNum' in row) row.FNum = write(plainNumber(quantity))
      // The server has always been given this product unrounded.
      if ('FMoney' in row) row.FMoney = write(plainNumber(quantity * price))
      rows.push(row)
    })
  })
  return rows
}

type Values = Partial<Record<Source, string>>
/** Gives undefined for what isn't sent: what nobody has changed in a saved record, and what its reply didn't bring. */
type Reader = (column: LineColumn, saved: boolean) => string | null | undefined

function valuesOf(spec: LineSpec, line: Line, formKey: string, header: Header): Reader {
  const { style, order, values } = line
  const known: Values = {
    formKey,
    lineKey: line.key,
    styleKey: style.key,
    styleCode: style.code,
    styleName: style.name,
    quantity: plainNumber(quantityOf(spec, line)),
    money: plainNumber(amountOf(spec, line)),
    reduction: plainNumber(reductionOf(line)),
    orderKey: order.formKey,
    orderLineKey: order.lineKey ?? '',
    unit: values.unit || style.unit,
  }
  const filled = (field: LineField) => values[field] || (lineFields[field].empty ?? values[field] ?? null)
  return (column, saved) => {
    if (typeof column === 'object' && 'fixed' in column)
      return saved && isUnchanged(line, 'money') ? undefined : column.fixed
    if (typeof column === 'object' && 'header' in column) return header(column.header)
    const source = sourceOf(column)!
    const needed = source === 'reduction' ? 'listPrice' : source
    if (line.saved && isField(needed) && values[needed] === undefined) return undefined
    if (saved && isUnchanged(line, source)) return undefined
    const value = known[source] ?? (isField(source) ? filled(source) : null)
    return typeof column === 'object' && 'asNumber' in column ? plainNumber(value) : value
  }
}

/**
 * What a line adds to the bill's totals is written where the server has another figure, though nobody has changed the
 * line. Its cells stay as they are: they may have prices of their own.
 */
function withSums({ stored }: Line, valueOf: Reader): Reader {
  return (column, saved) => {
    const value = valueOf(column, saved)
    if (value !== undefined || (column !== 'quantity' && column !== 'money')) return value
    const sum = valueOf(column, false)
    return stored[column] === undefined || toNumber(sum) === stored[column] ? undefined : sum
  }
}

function change(columns: LineColumns, record: StoredKey, valueOf: Reader): ChangeRow {
  const row: ChangeRow = { __type: changeTypeOf(record) }
  for (const [column, source] of Object.entries(columns)) {
    if (source === 'key') row[column] = keyHolder(record)
    else {
      const newValue = valueOf(source, record.saved)
      const goes = newValue !== undefined && (typeof source === 'string' || !('onceChosen' in source))
      if (newValue || goes) row[column] = { newValue }
    }
  }
  return row
}

/**
 * Marks what the server now has, by key: the user may have typed on since the request was made. Gives the lines
 * that remain.
 */
export function takeBack(lines: readonly Line[], sets: Changes): Line[] {
  const written = byKey(sets.rows ?? sets.styles)
  const cells = byKey(sets.cells)
  const sizes = byKey(sets.sizes)
  return lines.filter((line) => {
    const row = written.get(line.key)
    for (const record of line.records) {
      record.cell = after(record.cell, cells.get(record.cell.key))
      record.size = after(record.size, sizes.get(record.size.key))
    }
    line.saved = row ? row.__type !== 'delete' : line.saved
    const { quantity, money } = line.stored
    if (row) line.stored = { quantity: numberIn(row.FNum) ?? quantity, money: numberIn(row.FMoney) ?? money }
    return line.saved || !line.deleted
  })
}

function after(record: StoredKey, row: ChangeRow | undefined): StoredKey {
  if (!row) return record
  return row.__type === 'delete' ? noKey() : { key: record.key, saved: true }
}

const byKey = (rows: ChangeRow[] = []) => new Map(rows.map((row) => [keyOf(row), row]))

const numberIn = (holder: Holder | string | undefined) =>
  typeof holder === 'object' && 'newValue' in holder ? toNumber(holder.newValue) : undefined
