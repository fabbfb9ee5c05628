import type { StoredRecord } from '../types'

/** Reads a field from its column; gives undefined when the reply lacks the column. */
export const fromColumn =
  <Value>(column: string, as: (stored: unknown) => Value) =>
  ({ row }: StoredRecord): Value | undefined => {
    const stored = row[column]
    return stored === undefined ? undefined : as(stored)
  }
