import type { ChangeRow, ChangeSet, Holder } from '@/api/comm'

/** A value to write into a column. */
export const write = (newValue: unknown): Holder => ({ newValue })

/** Values to write, by column. An undefined one isn't sent, so the server keeps what it has. */
export const writtenValues = (values: Readonly<Record<string, unknown>>): Record<string, Holder> =>
  Object.fromEntries(
    Object.entries(values).flatMap(([column, value]) => (value === undefined ? [] : [[column, write(value)]])),
  )

/**
 * What a bill sends in a column. `onceChosen` is for what can be chosen anew but never emptied, such as a partner: it
 * isn't sent while it is empty, and the server keeps what it has. `neverNull` sends '' where the server has no text.
 */
export type SentColumn<Held> = Held | { onceChosen: Exclude<Held, Typed> } | { neverNull: Held }

/** What users type they can also empty, and the server must hear of that. */
type Typed = string | { as: 'text' | 'amount' | 'number' }

/** The columns of a record, in the order sent. */
export type SentColumns<Held> = Readonly<Record<string, SentColumn<Held>>>

export function writtenColumns<Held>(columns: SentColumns<Held>, valueOf: (held: Held) => string | null | undefined) {
  function valueIn(column: SentColumn<Held>) {
    if (typeof column !== 'object' || !column) return valueOf(column)
    if ('onceChosen' in column) return valueOf(column.onceChosen) || undefined
    if (!('neverNull' in column)) return valueOf(column)
    const value = valueOf(column.neverNull)
    return value === null ? '' : value
  }
  return writtenValues(Object.fromEntries(Object.entries(columns).map(([name, column]) => [name, valueIn(column)])))
}

export const changeSet = (table: string, list: ChangeRow[], keyColumn = 'FKey'): ChangeSet => ({
  __updateTable: table,
  __keyFields: keyColumn,
  __fieldINfo: {},
  list,
})

/** A change set for a table whose rows the server keeps in order. */
export const sortedSet = (table: string, list: ChangeRow[]): ChangeSet => ({
  ...changeSet(table, list),
  __fieldINfo: { FSorted: { type: 'int' } },
})
