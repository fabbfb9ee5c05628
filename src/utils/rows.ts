import type { Row } from '@/api/comm'
import { plainNumber } from './numbers'

/** A column's name as the server spells it; as it should be where a reply didn't bring it. */
function spelledIn(row: Row, column: string): string {
  if (column in row) return column
  for (const name in row) {
    if (name.length === column.length && name.toLowerCase() === column.toLowerCase()) return name
  }
  return column
}

/** Asked only for what a row doesn't have under the very name. */
const anyCase = new Proxy<object>(
  {},
  {
    get(own, column, row: Row) {
      if (typeof column === 'symbol' || column in own) return Reflect.get(own, column) as unknown
      const name = spelledIn(row, column)
      return name === column ? undefined : row[name]
    },
  },
)

/** A reply's row, which gives its columns under the names that this app has for them: `row.FName` for "fname", too. */
export const inAnyCase = <Of extends Row>(row: Of) => Object.setPrototypeOf(row, anyCase) as Of

/** A copy of such a row with other columns. */
export const withColumns = <Columns extends Row>(row: Row, columns: Columns): Row & Columns =>
  inAnyCase({ ...row, ...columns })

/** What any row has in a column, in whatever case its name is spelled; undefined where it isn't there. */
export const valueIn = (row: Row, column: string): unknown => row[spelledIn(row, column)]

/** The same for many rows of one reply, which spell their columns alike. */
export function readerOf(rows: readonly Row[]): (row: Row, column: string) => unknown {
  const names = new Map<string, string>()
  return (row, column) => {
    const name = names.get(column) ?? spelledIn(rows[0]!, column)
    names.set(column, name)
    return row[name]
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

/** A flag, which is true, "True", 1 or "1"; all else is no. */
export const flagIn = (row: Row, column: string) => /^(1|true)$/i.test(stringIn(row, column))
