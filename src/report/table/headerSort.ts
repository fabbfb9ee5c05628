import { useTableSort } from '@/store/tableSort'
import { orderBy } from '@/utils/sql'

/** The order of a table that is sorted by its headers: that of the user, or else the table's own. */
export function orderOf(table: string, fields: readonly string[]): string {
  const sort = useTableSort().table[table]
  return orderBy(sort?.value, fields, sort?.default ?? '')
}

/** A tap on a header sorts up, the next one down, the third gives the table its own order back. */
export function sortBy(table: string, field: string): void {
  const store = useTableSort()
  const [current, direction] = (store.table[table]?.value ?? '').split(' ')
  const next = current !== field ? `${field} ASC` : direction === 'ASC' ? `${field} DESC` : ''
  store.SetTableSort([table, next])
}
