import type { Row } from '@/api/comm'

/** What a reply has in a column, in whatever case the server spells its name; undefined where it didn't bring it. */
export function valueIn(row: Row, column: string): unknown {
  if (column in row) return row[column]
  for (const name in row) {
    if (name.length === column.length && name.toLowerCase() === column.toLowerCase()) return row[name]
  }
  return undefined
}

/** The same as a text; what is empty or didn't come gives an empty one. */
export const stringIn = (row: Row, column: string) => String(valueIn(row, column) ?? '')
