import { query, queryPage, type Params, type Row } from '@/api/comm'
import type { Search } from '@/utils/search'
import { conditionOf, paramsOf } from './condition'
import { everySizeList } from './table/sizes'
import type {
  CardReport,
  FileSource,
  Filter,
  PageReader,
  PerQuery,
  ReadSource,
  SizeList,
  TableReport,
  Values,
} from './types'

export interface Wanted {
  /** Rows of a page. */
  size: number
  order?: string
  /** The lists of the sizes in use, asked for before the first page. */
  sizes?: () => Promise<Record<SizeList, string>>
  /** Every page is read through it. */
  through?: PageReader
  /** Totals that are rounded: a reply without them has failed, or they would read 0. An empty result has null. */
  figures?: readonly string[]
}

/** The search that the filter bar stands for at this moment. */
export function searchOf(
  { source, filters }: Pick<CardReport | TableReport, 'source' | 'filters'>,
  values: Values,
  wanted: Wanted,
): Search {
  const search =
    typeof source === 'function' ? readBy(source, { ...values }, wanted) : fromFiles(source, filters, values, wanted)
  const { through } = wanted
  return through ? { ...search, page: (index, size) => through(index, (at) => search.page(at, size)) } : search
}

function readBy(read: ReadSource, values: Values, { size }: Wanted): Search {
  let totals: Row | undefined
  return {
    size,
    async page(index, size) {
      const page = await read(values, index, size)
      if (index === 0) totals = page.totals
      return page
    },
    totals: async () => totals,
  }
}

const usualLists: FileSource['sizeLists'] = {
  rows: ['$rep_SizeList$', '$rep_TotalSizeList$'],
  totals: everySizeList,
}

function fromFiles(source: FileSource, filters: readonly Filter[], values: Values, wanted: Wanted): Search {
  const { rows, totals, prepare, sizeLists = usualLists } = source
  const [type, holder] = [perQuery(source.type), perQuery(source.condition ?? '$rep_condi$')]
  const params = perQuery<Params>(source.params ?? {})
  const [condition, beside] = [conditionOf(filters, values, source), paramsOf(filters, values)]
  const sorted: Params = wanted.order === undefined ? {} : { [source.order ?? '$rep_orderby$']: wanted.order }

  async function listsFor(step: 'prepare' | 'rows' | 'totals'): Promise<Params> {
    const lists = await wanted.sizes?.()
    return lists ? Object.fromEntries((sizeLists?.[step] ?? []).map((name) => [name, lists[name]])) : {}
  }

  const asked = (query: 'rows' | 'totals') => ({ ...beside, [holder[query]]: condition })
  const prepared = prepare && once(async () => prepare({ ...asked('rows'), ...(await listsFor('prepare')) }))
  const sent = async (query: 'rows' | 'totals') => ({
    ...params[query],
    ...(prepared ? await prepared() : asked(query)),
    ...(await listsFor(query)),
  })

  async function sum(file: string): Promise<Row | undefined> {
    const [row] = await query(file, type.totals, await sent('totals'))
    if (row && wanted.figures?.some((field) => isNaN(Number(row[field])))) throw new Error(`${file} lacks a total`)
    return row
  }

  return {
    size: wanted.size,
    page: async (index, size) => queryPage(rows, type.rows, { index, size }, { ...(await sent('rows')), ...sorted }),
    totals: totals === undefined ? undefined : () => sum(totals),
  }
}

function perQuery<Value extends string | Params>(given: Value | PerQuery<Value>): PerQuery<Value> {
  return typeof given === 'object' && 'rows' in given ? (given as PerQuery<Value>) : { rows: given, totals: given }
}

/** Keeps what the work gave; what failed is done anew the next time. */
export function once<Result>(work: () => Promise<Result>): () => Promise<Result> {
  let result: Promise<Result> | undefined
  return () =>
    (result ??= work().catch((failure: unknown) => {
      result = undefined
      throw failure
    }))
}
