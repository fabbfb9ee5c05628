import { query, queryPage, type Params } from '@/api/comm'
import type { Search } from '@/utils/search'
import { conditionOf, paramsOf, type Values } from './condition'
import type { SizeLists } from './table/sizes'
import type { CardReport, TableReport } from './types'

export interface Wanted {
  /** Rows of a page. */
  size: number
  order?: string
  /** Asked for before the first page. */
  sizes?: () => Promise<SizeLists>
}

/** The search that the filter bar stands for at this moment. */
export function searchOf(
  { source, filters }: CardReport | TableReport,
  values: Values,
  { size, order, sizes }: Wanted,
): Search {
  const condition = conditionOf(filters, values)
  const [ofRows, ofTotals] = source.condition ?? ['$rep_condi$', '$rep_condi$']
  const [rowsOnly, totalsOnly] = source.params instanceof Array ? source.params : [source.params, source.params]
  const days = paramsOf(filters, values)
  const sorted: Params = order === undefined ? {} : { [source.order ?? '$rep_orderby$']: order }
  const rowParams = { ...rowsOnly, ...days, [ofRows]: condition, ...sorted }
  const totalParams = { ...totalsOnly, ...days, [ofTotals]: condition }
  const { rows, totals, type } = source
  return {
    size,
    page: async (index, size) => queryPage(rows, type, { index, size }, { ...rowParams, ...(await sizes?.())?.rows }),
    totals:
      totals === undefined
        ? undefined
        : async () => (await query(totals, type, { ...totalParams, ...(await sizes?.())?.totals }))[0],
  }
}
