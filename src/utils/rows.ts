import { plainNumber, toNumber } from './numbers'

/** A row of a reply, by column. */
export type Row = Record<string, unknown>

/**
 * The rows of one reply. Each gives its columns however the server spells them: `row.FName` finds "fname", too. That
 * holds for reading a column by its name. `Object.keys(row)`, `'FName' in row` and `{ ...row }` know only the server's
 * spelling, so copies are made by `withColumns()`.
 */
export function inAnyCase<Of extends Row>(rows: readonly Of[]): Of[] {
  let spelled: Map<string, string> | undefined
  // The prototype of all rows. It is asked only for a column that a row lacks under the app's own name. A proxy around
  // each row would be asked for every column, which slows down a long bill with its thousands of rows.
  const otherSpellings = new Proxy<object>(
    {},
    {
      get(own, column, row: Row) {
        if (typeof column === 'symbol' || column in own) return Reflect.get(own, column) as unknown
        spelled ??= spellingsIn(rows)
        const name = spelled.get(column.toLowerCase())
        return name === undefined || name === column ? undefined : row[name]
      },
    },
  )
  return rows.map((row) => Object.setPrototypeOf(row, otherSpellings) as Of)
}

function spellingsIn(rows: readonly Row[]): Map<string, string> {
  const names = new Set<string>()
  for (const row of rows) for (const name of Object.keys(row)) names.add(name)
  return new Map([...names].map((name) => [name.toLowerCase(), name]))
}

/** A copy of a row with further or other columns. */
export const withColumns = <Columns extends Row>(row: Row, columns: Columns): Row & Columns =>
  inAnyCase([{ ...row, ...columns }])[0]!

/** Reads a JSON text. Its rows are like those of a reply, also where they stand inside of others. */
const parsed = (text: string): unknown =>
  JSON.parse(text, (_, value: unknown) =>
    Array.isArray(value) && value.every((one) => one instanceof Object) ? inAnyCase(value as Row[]) : value,
  )

/** The rows that a column holds as a text; undefined where that can't be read. */
export function rowsIn(text: unknown): Row[] | undefined {
  try {
    const rows = parsed(String(text))
    return Array.isArray(rows) ? (rows as Row[]) : undefined
  } catch {
    return undefined
  }
}

/** The lists of rows that a column holds as a text, by their names. */
export function listsIn(row: Row, column: string): Partial<Record<string, Row[]>> {
  const lists = Object.entries(parsed(stringIn(row, column) || '{}') as Record<string, Row[] | null>)
  return inAnyCase([Object.fromEntries(lists.map(([name, rows]) => [name, rows ?? []]))])[0]!
}

/** The text in a column: null if it is empty, undefined if the server sent no such column. */
export function storedText(row: Row, column: string): string | null | undefined {
  const value = row[column]
  if (value === undefined || value === null) return value
  return typeof value === 'number' ? plainNumber(value) : String(value)
}

/** The same for a number, which some servers send as "12.5000". */
export function storedFigure(row: Row, column: string): string | null | undefined {
  const text = storedText(row, column)
  return text && Number.isFinite(Number(text)) ? plainNumber(Number(text)) : text
}

/** The text in a column, '' if it is empty or the server sent no such column. */
export const stringIn = (row: Row, column: string) => storedText(row, column) ?? ''

/** Whether a flag of a reply is set: it may be true, "True", 1 or "1". One that is missing, 0 or "False" isn't. */
export const isFlagSet = (value: unknown) => /^\s*true\s*$/i.test(String(value)) || toNumber(value) !== 0

export const flagIn = (row: Row, column: string) => isFlagSet(row[column])
