import { query, queryPage, type Params } from '@/api/comm'
import type { Sort } from '@/utils/rememberedSort'
import { conditionOf, paramsOf, type Values } from './condition'
import type { Search } from './search'
import type { SizeLists } from './sizes'
import type { CardReport, TableReport } from './types'

/** The search that the filter bar stands for at this moment. */
export function searchOf(
  { source, filters, sort }: CardReport | TableReport,
  values: Values,
  { size, order, sizes }: { size: number; order: Sort; sizes?: SizeLists },
): Search {
  const condition = conditionOf(filters, values)
  const [ofRows, ofTotals] = source.condition ?? ['$rep_condi$', '$rep_condi$']
  const [rowsOnly, totalsOnly] = source.params instanceof Array ? source.params : [source.params, source.params]
  const days = paramsOf(filters, values)
  const sorted: Params =
    sort && !(sort.onlyChosen && order.orderBy === sort.initial)
      ? { [source.order ?? '$rep_orderby$']: order.orderBy }
      : {}
  const rowParams = { ...rowsOnly, ...days, ...sizes?.rows, [ofRows]: condition, ...sorted }
  const totalParams = { ...totalsOnly, ...days, ...sizes?.totals, [ofTotals]: condition }
  const { rows, totals, type } = source
  return {
    size,
    page: (index, size) => queryPage(rows, type, { index, size }, rowParams),
    totals: totals === undefined ? undefined : async () => (await query(totals, type, totalParams))[0],
  }
}
