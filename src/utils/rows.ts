import { plainNumber, toNumber } from './numbers'

/** A row of a reply, by column. */
export type Row = Record<string, unknown>

/**
 * The rows of one reply, which give their columns under the names that this app has for them, however the server spells
 * them: `row.FName` for "fname", too.
 */
export function inAnyCase<Of extends Row>(rows: readonly Of[]): Of[] {
  let spelled: Map<string, string> | undefined
  const reader: ProxyHandler<Of> = {
    get(row, column) {
      if (typeof column === 'symbol' || column in row) return Reflect.get(row, column) as unknown
      // Looked for only now: most servers spell their columns as the app does.
      spelled ??= spellingsIn(rows)
      const name = spelled.get(column.toLowerCase())
      return name === undefined ? undefined : row[name]
    },
  }
  return rows.map((row) => new Proxy(row, reader))
}

function spellingsIn(rows: readonly Row[]): Map<string, string> {
  const names = new Set<string>()
  for (const row of rows) for (const name of Object.keys(row)) names.add(name)
  return new Map([...names].map((name) => [name.toLowerCase(), name]))
}

/** A copy of such a row with other columns. Spread into an object, it would have them as the server spells them. */
export const withColumns = <Columns extends Row>(row: Row, columns: Columns): Row & Columns =>
  inAnyCase([{ ...row, ...columns }])[0]!

/** The rows that a column holds as a text; undefined where that can't be read. */
export function rowsIn(text: unknown): Row[] | undefined {
  try {
    const rows: unknown = JSON.parse(String(text))
    return Array.isArray(rows) ? inAnyCase(rows as Row[]) : undefined
  } catch {
    return undefined
  }
}

/** The lists of rows that a column holds as a text, by their names. */
export const listsIn = (row: Row, column: string): Partial<Record<string, Row[]>> =>
  Object.fromEntries(
    Object.entries(JSON.parse(stringIn(row, column) || '{}') as Record<string, Row[] | null>).map(([name, rows]) => [
      name,
      inAnyCase(rows ?? []),
    ]),
  )

/** What a row has in a column, as a text: null where it is empty, undefined where the column didn't come. */
export function storedText(row: Row, column: string): string | null | undefined {
  const value = row[column]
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

export const flagIn = (row: Row, column: string) => isFlagSet(row[column])
