import type { Row } from '@/api/comm'
import { plainNumber, toNumber } from './numbers'

/**
 * The rows of one reply, which give their columns under the names that this app has for them, however the server spells
 * them: `row.FName` for "fname", too.
 */
export function inAnyCase<Of extends Row>(rows: Of[]): Of[] {
  let spelled: Map<string, string> | undefined
  // Asked only for what a row doesn't have under the very name.
  const anyCase = new Proxy<object>(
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
  for (const row of rows) Object.setPrototypeOf(row, anyCase)
  return rows
}

function spellingsIn(rows: readonly Row[]): Map<string, string> {
  const names = new Set<string>()
  for (const row of rows) for (const name of Object.keys(row)) names.add(name)
  return new Map([...names].map((name) => [name.toLowerCase(), name]))
}

/** A copy of such a row with other columns. */
export const withColumns = <Columns extends Row>(row: Row, columns: Columns): Row & Columns =>
  inAnyCase([{ ...row, ...columns }])[0]!

const spelledIn = (row: Row, column: string) =>
  Object.keys(row).find((name) => name.toLowerCase() === column.toLowerCase())

/** What any row has in a column, in whatever case its name is spelled; undefined where it isn't there. */
export function valueIn(row: Row, column: string): unknown {
  if (column in row || Object.getPrototypeOf(row) !== Object.prototype) return row[column]
  const name = spelledIn(row, column)
  return name && row[name]
}

/** The same for the thousands of rows that a reply can have, which spell their columns alike. */
export function readerOf(rows: readonly Row[]): (row: Row, column: string) => unknown {
  const names = new Map<string, string>()
  return (row, column) => {
    let name = names.get(column)
    if (name === undefined) names.set(column, (name = spelledIn(rows[0]!, column) ?? column))
    // Asking for what it lacks would look it up once more.
    return Object.prototype.hasOwnProperty.call(row, name) ? row[name] : undefined
  }
}

/** The same as a text; null where it is empty. */
export function storedText(row: Row, column: string): string | null | undefined {
  const value = valueIn(row, column)
  if (value === undefined || value === null) return value
  return typeof value === 'number' ? plainNumber(value) : String(value)
}

/** The same of a number, which some servers write as "12.5000". */
export function storedFigure(row: Row, column: string): string | null | undefined {
  const text = storedText(row, column)
  return text && Number.isFinite(Number(text)) ? plainNumber(Number(text)) : text
}

/** A text where it makes no difference whether it is empty or didn't come. */
export const stringIn = (row: Row, column: string) => storedText(row, column) ?? ''

/** A flag of a reply, which is true, "True", 1 or "1", as the server has it. Nothing, 0 and "False" are no. */
export const isFlagSet = (value: unknown) => /^\s*true\s*$/i.test(String(value)) || toNumber(value) !== 0

export const flagIn = (row: Row, column: string) => isFlagSet(valueIn(row, column))
