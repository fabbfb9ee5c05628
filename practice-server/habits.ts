import type { SqlValue } from 'sql.js'
import { hasCode } from '../src/printing/gbk'
import type { Row } from './encoder'
import type { ColumnType } from './schema'

/** A record on its way into a table; an update names some columns only. Column names are in small letters. */
export interface Written {
  isNew: boolean
  values: Map<string, SqlValue>
  /** All columns of the table. */
  columns: ReadonlyMap<string, ColumnType>
}

/** One way in which a company's server departs from the practice company. */
export interface Habit {
  /** Changes what is stored of a record. */
  keeps?: (record: Written) => void
  /** Changes a parameter before its file reads it. */
  reads?: (sql: string) => string
  /** Changes the rows that a file gives. */
  gives?: (rows: Row[], file: string) => Row[]
  /** It has no such file. */
  lacks?: (file: string) => boolean
  /** Its replies have all columns that its tables have, not only those that clients rely on. */
  tellsMore?: boolean
}

const isKey = /^\{?[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}\}?$/i

/** Each text that is written, as the server keeps it. */
const keepTexts = (kept: (text: string, column: string) => string): Habit => ({
  keeps({ values, columns }) {
    for (const [column, value] of values) {
      const isText = columns.get(column) === 'text' && !isKey.test(String(value))
      if (isText && value) values.set(column, kept(String(value), column))
    }
  },
})

/** Each value of a reply, as the server gives it. */
const giveValues = (given: (value: Row[string], column: string) => Row[string]): Habit => ({
  gives: (rows) =>
    rows.map((row) => Object.fromEntries(Object.entries(row).map(([name, value]) => [name, given(value, name)]))),
})

const matching = <Of>(all: Record<string, Of>) => {
  const named = new Map(Object.entries(all).map(([column, one]) => [column.toLowerCase(), one]))
  return (column: string) => named.get(column.toLowerCase())
}

/** What GBK lacks becomes "?": an emoji, which has two halves, "??". */
const inGbk = (text: string) => text.replace(/[^\0-\x7f]/g, (unit) => (hasCode(unit) ? unit : '?'))

/** SQL texts lose what GBK lacks, though the tables may hold it: nobody finds a code like "A•1". */
export const sqlInGbk: Habit = { reads: inGbk }

/** Tables and SQL texts hold GBK only. */
export const allInGbk: Habit = { ...sqlInGbk, ...keepTexts(inGbk) }

/** Cuts texts to the length of their column: `cut({ FRemark: 10 })`. */
export function cut(lengths: Record<string, number>): Habit {
  const lengthOf = matching(lengths)
  return keepTexts((text, column) => text.slice(0, lengthOf(column)))
}

/** Fills what is left empty: `filled({ FRemark: '无', FPyName: (record) => record.get('fname') })`. */
export const filled = (
  defaults: Record<string, SqlValue | ((values: Written['values']) => SqlValue | undefined)>,
): Habit => ({
  keeps({ isNew, values, columns }) {
    for (const [name, value] of Object.entries(defaults)) {
      const column = name.toLowerCase()
      const isEmpty = columns.has(column) && !values.get(column) && (isNew || values.has(column))
      if (isEmpty) values.set(column, typeof value === 'function' ? (value(values) ?? null) : value)
    }
  },
})

/** Keeps codes in capitals. */
export const capitals = (...columns: string[]): Habit => {
  const isCode = matching(Object.fromEntries(columns.map((column) => [column, true])))
  return keepTexts((text, column) => (isCode(column) ? text.toUpperCase() : text))
}

/** Columns of a fixed width end in blanks, and an empty one is nothing else: `padded({ FMUnit: 10 })`. */
export function padded(widths: Record<string, number>): Habit {
  const widthOf = matching(widths)
  return giveValues((value, column) => {
    const width = widthOf(column)
    return width === undefined ? value : String(value ?? '').padEnd(width)
  })
}

/** Gives a column otherwise than it was written, such as a picture's name. */
export const given = (column: string, change: (text: string) => string): Habit =>
  giveValues((value, name) => (name.toLowerCase() === column.toLowerCase() && value ? change(String(value)) : value))

/** Keys come in small letters, without braces. */
export const bareKeys: Habit = giveValues((value) =>
  typeof value === 'string'
    ? value.replace(/\{([\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12})\}/gi, (_, digits: string) => digits.toLowerCase())
    : value,
)

/** Quantities, prices and amounts are texts like "12.5000". */
export const fourDecimals: Habit = giveValues((value, column) =>
  typeof value === 'number' && /(Num|Money|Price|Discount|Ratio|Limit|Stock|^FSIZE_)/i.test(column)
    ? value.toFixed(4)
    : value,
)

/** The files that open a record. */
const opening = /Edit|_KH/

/** A record's rows come in another order than they were written. */
const unsorted: Habit = { gives: (rows, file) => (opening.test(file) ? [...rows].reverse() : rows) }

/** An older version gives no such columns. */
export function lackingColumns(...names: string[]): Habit {
  const isMissing = matching(Object.fromEntries(names.map((name) => [name, true])))
  return {
    gives: (rows) => rows.map((row) => Object.fromEntries(Object.entries(row).filter(([name]) => !isMissing(name)))),
  }
}

/** Replies have more columns than clients rely on. */
export const tellingMore: Habit = { tellsMore: true }

/** An older version lacks these files. */
export const lackingFiles = (...files: string[]): Habit => ({
  lacks: (file) => files.some((one) => one.toLowerCase() === file.toLowerCase()),
})

/** Columns are named in small letters, and so are those of lists that stand as a text in a column. */
export const smallLetters: Habit = {
  gives: (rows) =>
    rows.map((row) =>
      Object.fromEntries(Object.entries(row).map(([name, value]) => [name.toLowerCase(), smallNames(value)])),
    ),
}

const smallNames = <Value>(value: Value) =>
  typeof value === 'string' && /^(\[|\{")/.test(value)
    ? value.replace(/"(\w+)":/g, (name: string) => name.toLowerCase())
    : value

/** The rows of these files only: `only(/_MainEdit/, smallLetters)`. */
export const only = (files: RegExp, { gives }: Habit): Habit => ({
  gives: (rows, file) => (gives && files.test(file) ? gives(rows, file) : rows),
})

/** Flags that are numbers here. An order's FClosed is none: it can be 2. */
const isFlag = matching({ FClosed: true, FSupplierControl: true, FOrderBillFlag: true })

/** Flags are texts: `flagsAs('True', 'False')`. */
export const flagsAs = (yes: string, no: string): Habit =>
  only(
    /^(?!CustomerOrder)/,
    giveValues((value, column) =>
      typeof value === 'boolean' || (isFlag(column) && value !== null) ? (value ? yes : no) : value,
    ),
  )

/** A company that departs in all of this at once. */
export const inItsOwnWay = (): Habit[] => [
  allInGbk,
  cut({ FRemark: 20 }),
  filled({ FRemark: '无' }),
  padded({ FMUnit: 10, FKey: 40, FMaterialKey: 40 }),
  bareKeys,
  fourDecimals,
  flagsAs('1', '0'),
  unsorted,
  only(opening, lackingColumns('FFax', 'FLinkMan', 'FText04')),
  smallLetters,
]
