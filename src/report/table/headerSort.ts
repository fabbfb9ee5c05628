import { useTableSort } from '@/store/tableSort'
import { orderBy } from '@/utils/sql'

/** Sorting a table by a tap on one of these columns' headers. */
export function useHeaderSort(table: string, order: string, fields: readonly string[]) {
  const store = useTableSort()
  store.declare(table, order)
  const chosen = () => store.table[table]?.value ?? ''

  /** A tap on a header sorts up, the next one down, the third gives the table its own order back. */
  function sortBy(field: string): void {
    const [current, direction] = chosen().split(' ')
    const next = current !== field ? `${field} ASC` : direction === 'ASC' ? `${field} DESC` : ''
    store.SetTableSort([table, next])
  }

  return { order: () => orderBy(chosen(), fields, order), sortBy }
}
