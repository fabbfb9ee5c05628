import { plainKey } from '@/saving/records'
import { stringIn } from '@/utils/rows'
import type { Tick, TickField } from './fields/ticks'
import { valueOf } from './form'
import type { Detail, RecordColumns } from './types'

interface Single {
  table: string
  /** The column of the stored record in which the row's key arrives. */
  from: string
  columns: RecordColumns
  /** The row is inserted where it is missing, and never updated. */
  insertOnly?: true
}

/** A single row of another table beside the record. If a stored record lacks it, the next save inserts it. */
export const singleRow = ({ table, from, columns, insertOnly }: Single): Detail => ({
  table,
  sorted: true,
  storedKeys: ({ row }) => {
    const key = stringIn(row, from)
    return key ? [{ id: from, key }] : []
  },
  rows: () => [{ id: from, insertOnly, columns }],
})

interface Ticked extends Pick<Detail, 'table' | 'sorted'> {
  lists: readonly { field: TickField; columns: (tick: Tick) => RecordColumns }[]
}

const idOf = (list: number, item: unknown) => `${list} ${plainKey(item)}`

/** Rows of another table, one for each tick of one or more lists. */
export const tickedRows = ({ lists, ...detail }: Ticked): Detail => ({
  ...detail,
  storedKeys: (stored) =>
    lists.flatMap(({ field }, at) =>
      field.storedTicks(stored).map(({ item, rowKey }) => ({ id: idOf(at, item), key: rowKey })),
    ),
  rows: (form) =>
    lists.flatMap(({ field, columns }, at) =>
      valueOf(form, field)
        .filter(({ place, locked }) => place === 'shown' || (place === 'left' && !locked))
        .map((tick) => ({
          id: idOf(at, tick.key),
          gone: !tick.ticked || tick.place === 'left',
          columns: columns(tick),
        })),
    ),
})
