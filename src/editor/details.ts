import { plainKey } from '@/saving/records'
import { stringIn } from '@/utils/rows'
import type { Tick, TickField } from './fields/ticks'
import { valueOf } from './form'
import type { RecordColumns, Detail } from './types'

interface Single {
  table: string
  /** The column of the stored record that has the row's key. */
  from: string
  columns: RecordColumns
  /** Once stored it is never written again. */
  once?: true
}

/** One row beside the record; a record that lacks it gets it with its next save. */
export const single = ({ table, from, columns, once }: Single): Detail => ({
  table,
  sorted: true,
  held: ({ row }) => {
    const key = stringIn(row, from)
    return key ? [{ id: from, key }] : []
  },
  rows: () => [{ id: from, once, columns }],
})

interface Ticked extends Pick<Detail, 'table' | 'sorted'> {
  lists: readonly { field: TickField; columns: (tick: Tick) => RecordColumns }[]
}

const idOf = (list: number, item: unknown) => `${list} ${plainKey(item)}`

/** A row for each tick of one or more lists. */
export const ticked = ({ lists, ...detail }: Ticked): Detail => ({
  ...detail,
  held: (stored) =>
    lists.flatMap(({ field }, at) =>
      field.held(stored).map(({ item, rowKey }) => ({ id: idOf(at, item), key: rowKey })),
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
