import { useTableSort } from '@/store/tableSort'
import { orderBy } from '@/utils/sql'
import type { HeaderSort } from '../types'

/** Sorting by a tap on one of these columns' headers. */
export function useHeaderSort({ key, order }: HeaderSort, fields: readonly string[]) {
  const store = useTableSort()
  store.declare(key, order)
  const chosen = () => store.table[key]?.value ?? ''

  /** A tap on a header sorts up, the next one down, the third gives the table its own order back. */
  function sortBy(field: string): void {
    const [current, direction] = chosen().split(' ')
    const next = current !== field ? `${field} ASC` : direction === 'ASC' ? `${field} DESC` : ''
    store.SetTableSort([key, next])
  }

  return { order: () => orderBy(chosen(), fields, order), sortBy }
}
