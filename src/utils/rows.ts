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

/** What a reply has in a column, in whatever case the server spells its name; undefined where it didn't bring it. */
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
