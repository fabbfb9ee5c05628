import { computed } from 'vue'
import type { Row } from '@/api/comm'
import { toast, whileLoading } from '@/components/dialogs'
import { chooseOne } from '@/components/sheets'
import { pick } from '@/picker/answer'
import { useScreen } from '@/screens/useScreen'
import { rememberedSort } from '@/utils/rememberedSort'
import { useSearch } from '@/utils/search'
import type { Value } from './condition'
import { useFilters } from './filters'
import { searchOf, type Wanted } from './query'
import { refuseSlips } from './slips'
import type { CardReport, PickFilter, TableReport, WheelFilter } from './types'

/** What a report does, however it is drawn. */
export function useReport<Declaration extends CardReport | TableReport>(
  declaration: Declaration,
  page: () => Wanted,
  { clearsSort = false } = {},
) {
  refuseSlips(declaration)
  const { route, param, setTitle } = useScreen()
  setTitle(declaration.title, declaration.module)

  const filters = useFilters(declaration.filters)
  const { fields = {}, initial = '' } = declaration.sort ?? {}
  const order = rememberedSort(fields, initial, declaration.sort && route, param('kind'))
  const chosenOrder = () => {
    const { orderBy } = order.sort.value
    return declaration.sort && !(declaration.sort.onlyChosen && orderBy === initial) ? orderBy : undefined
  }
  const results = useSearch(() => searchOf(declaration, filters.values, { order: chosenOrder(), ...page() }))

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
    /** What the user chooses for a filter; undefined when he goes back. */
    choose: (filter: PickFilter | WheelFilter) =>
      filter.kind === 'pick' ? pickRows(filter) : turnWheel(filter, String(filters.values[filter.label]!.list)),
  }
}

async function pickRows({ picker, params, take }: PickFilter): Promise<Value | undefined> {
  const picked = await pick<Row>(picker, { select: true, multiple: true, ...params })
  if (!picked) return undefined
  // Some pickers ask by which column their rows are meant.
  const column = typeof picked.option.column === 'string' ? picked.option.column : take
  return { list: picked.data.map((row) => String(row[column] ?? '')), fuzzy: picked.option.fuzzy }
}

async function turnWheel({ label, options }: WheelFilter, current: string): Promise<Value | undefined> {
  const names = await whileLoading('加载中...', options).catch(() => undefined)
  if (!names) return void toast(`${label}加载失败，请重试`)
  const at = await chooseOne(names, { title: label, current })
  return at === undefined ? undefined : { list: [names[at]!] }
}

export type Report = ReturnType<typeof useReport>
