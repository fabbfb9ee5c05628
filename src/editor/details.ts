import { plainKey } from '@/saving/records'
import { stringIn } from '@/utils/rows'
import type { Tick, TickField } from './fields/ticks'
import { valueOf } from './form'
import type { Detail, RecordColumns } from './types'

interface Single {
  table: string
  /** The column of the stored record that has the row's key. */
  from: string
  columns: RecordColumns
  /** Once stored it is never written again. */
  insertOnly?: true
}

/** One row beside the record; a record that lacks it gets it with its next save. */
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

/** A row for each tick of one or more lists. */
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
