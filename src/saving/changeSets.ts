import type { ChangeRow, ChangeSet, Holder } from '@/api/comm'

/** A value to write into a column. */
export const write = (newValue: unknown): Holder => ({ newValue })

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
