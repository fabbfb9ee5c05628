import type { ChangeRow, ChangeSet, Holder } from '@/api/comm'

/** A value to write into a column. */
export const write = (newValue: unknown): Holder => ({ newValue })

/** Values to write, by column. One that isn't known isn't sent, and the server keeps its own. */
export const written = (values: Readonly<Record<string, unknown>>): Record<string, Holder> =>
  Object.fromEntries(
    Object.entries(values).flatMap(([column, value]) => (value === undefined ? [] : [[column, write(value)]])),
  )

export const changeSet = (table: string, list: ChangeRow[], keyColumn = 'FKey'): ChangeSet => ({
  __updateTable: table,
  __keyFields: keyColumn,
  __fieldINfo: {},
  list,
})

/** The same for a table whose rows the server keeps in order. */
export const sortedSet = (table: string, list: ChangeRow[]): ChangeSet => ({
  ...changeSet(table, list),
  __fieldINfo: { FSorted: { type: 'int' } },
})
