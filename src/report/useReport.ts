import { computed } from 'vue'
import type { Row } from '@/api/comm'
import { pick } from '@/picker/answer'
import { useScreen } from '@/screens/useScreen'
import { rememberedSort } from '@/utils/rememberedSort'
import type { Value } from './condition'
import { useFilters } from './filters'
import { searchOf } from './query'
import { useSearch } from './search'
import type { SizeLists } from './sizes'
import type { CardReport, PickFilter, TableReport } from './types'

/** What a report does, however it is drawn. */
export function useReport<Declaration extends CardReport | TableReport>(
  declaration: Declaration,
  page: () => { size: number; sizes?: SizeLists },
  { clearsSort = false } = {},
) {
  const { route, param, setTitle } = useScreen()
  setTitle(declaration.title, declaration.module)

  const filters = useFilters(declaration.filters)
  const { fields = {}, initial = '' } = declaration.sort ?? {}
  const order = rememberedSort(fields, initial, declaration.sort && route, param('kind'))
  const results = useSearch(() => searchOf(declaration, filters.values, { ...page(), order: order.sort.value }))

  return {
    declaration,
    filters,
    results,
    sortText: computed(() => order.sort.value.orderByText),
    search: results.reload,
    async chooseSort() {
      if (await order.choose()) await results.reload()
    },
    async clear() {
      filters.clear()
      if (clearsSort) order.reset()
      await results.reload()
    },
    /** The names or codes that the user picks; undefined when he goes back. */
    async pick({ picker, params, take }: PickFilter): Promise<Value | undefined> {
      const picked = await pick<Row>(picker, { select: true, multiple: true, ...params })
      if (!picked) return undefined
      // Some pickers ask by which column their rows are meant.
      const column = typeof picked.option.column === 'string' ? picked.option.column : take
      return { list: picked.data.map((row) => String(row[column] ?? '')), fuzzy: picked.option.fuzzy }
    },
  }
}

export type Report = ReturnType<typeof useReport>
