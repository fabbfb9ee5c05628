import type { StoredRecord } from '../types'

/** Reads a field from its column; undefined where the reply lacks that. */
export const fromColumn =
  <Value>(column: string, as: (stored: unknown) => Value) =>
  ({ row }: StoredRecord): Value | undefined => {
    const stored = row[column]
    return stored === undefined ? undefined : as(stored)
  }
