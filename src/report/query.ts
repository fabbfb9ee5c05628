import { query, queryPage, type Params } from '@/api/comm'
import type { Search } from '@/utils/search'
import { conditionOf, paramsOf, type Values } from './condition'
import type { SizeLists } from './table/sizes'
import type { CardReport, PerQuery, TableReport } from './types'

export interface Wanted {
  /** Rows of a page. */
  size: number
  order?: string
  /** Asked for before the first page. */
  sizes?: () => Promise<SizeLists>
}

function perQuery<Value extends string | Params>(given: Value | PerQuery<Value>): PerQuery<Value> {
  return typeof given === 'object' && 'rows' in given ? (given as PerQuery<Value>) : { rows: given, totals: given }
}

/** The search that the filter bar stands for at this moment. */
export function searchOf(
  { source, filters }: CardReport | TableReport,
  values: Values,
  { size, order, sizes }: Wanted,
): Search {
  const condition = conditionOf(filters, values)
  const holder = perQuery(source.condition ?? '$rep_condi$')
  const params = perQuery<Params>(source.params ?? {})
  const days = paramsOf(filters, values)
  const sorted: Params = order === undefined ? {} : { [source.order ?? '$rep_orderby$']: order }
  const rowParams = { ...params.rows, ...days, [holder.rows]: condition, ...sorted }
  const totalParams = { ...params.totals, ...days, [holder.totals]: condition }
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
