import { query, queryPage, type Params } from '@/api/comm'
import { Failure, abandoned } from '@/utils/failure'
import type { Row } from '@/utils/rows'
import type { Search } from '@/utils/search'
import { conditionOf, paramsOf } from './condition'
import { everySizeList } from './table/sizes'
import type {
  Asking,
  CardReport,
  FileSource,
  Filter,
  PageReader,
  PerQuery,
  ReadSource,
  SizeList,
  TableReport,
} from './types'

export interface Wanted {
  /** Rows of a page. */
  size: number
  order?: string
  /** The lists of the sizes in use, asked for before the first page. */
  sizes?: () => Promise<Record<SizeList, string>>
  /** Reads each page, and may change it. */
  through?: PageReader
  /** Totals that are shown rounded, where a missing one would read 0. A reply without them has failed; null is fine. */
  figures?: readonly string[]
}

/** The search that the filter bar stands for at this moment. */
export function searchOf(
  { source, filters }: Pick<CardReport | TableReport, 'source' | 'filters'>,
  asking: Asking,
  wanted: Wanted,
): Search {
  const search =
    typeof source === 'function' ? readBy(source, asking, wanted) : fromFiles(source, filters, asking, wanted)
  const { through } = wanted
  return through ? { ...search, page: (index, size) => through(index, (at) => search.page(at, size)) } : search
}

function readBy(read: ReadSource, asking: Asking, { size }: Wanted): Search {
  let totals: Row | undefined
  return {
    size,
    async page(index, size) {
      const page = await read(asking, index, size)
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

function fromFiles(source: FileSource, filters: readonly Filter[], asking: Asking, wanted: Wanted): Search {
  const { values, signal } = asking
  const { rows, totals, prepare, sizeLists = usualLists } = source
  const [type, holder] = [perQuery(source.type), perQuery(source.condition ?? '$rep_condi$')]
  const params = perQuery<Params>(source.params ?? {})
  const [condition, beside] = [conditionOf(filters, values, source), paramsOf(filters, values)]
  const sorted: Params = wanted.order === undefined ? {} : { [source.order ?? '$rep_orderby$']: wanted.order }

  async function listsFor(step: 'prepare' | 'rows' | 'totals'): Promise<Params> {
    const lists = await wanted.sizes?.()
    return lists ? Object.fromEntries((sizeLists?.[step] ?? []).map((name) => [name, lists[name]])) : {}
  }

  const filterParams = (query: 'rows' | 'totals') => ({ ...beside, [holder[query]]: condition })

  async function prepareNow(): Promise<Params> {
    const lists = await listsFor('prepare')
    // A newer search may have prepared its own by now, which this one would replace.
    if (signal.aborted) throw abandoned()
    return prepare!({ ...filterParams('rows'), ...lists }, asking)
  }
  let prepared = once(prepareNow)

  /** What was prepared can be gone when the server refuses a query; the next try prepares it again. */
  async function ask<Reply>(step: 'rows' | 'totals', send: (params: Params) => Promise<Reply>): Promise<Reply> {
    const given = prepare ? await prepared() : filterParams(step)
    return send({ ...params[step], ...given, ...(await listsFor(step)) }).catch((failure: unknown) => {
      if (Failure.of(failure).isTold) prepared = once(prepareNow)
      throw failure
    })
  }

  async function sum(file: string): Promise<Row | undefined> {
    const [row] = await ask('totals', (sent) => query(file, type.totals, sent, { signal }))
    if (row && wanted.figures?.some((field) => isNaN(Number(row[field])))) throw new Error(`${file} lacks a total`)
    return row
  }

  return {
    size: wanted.size,
    page: (index, size) =>
      ask('rows', (sent) => queryPage(rows, type.rows, { index, size }, { ...sent, ...sorted }, { signal })),
    totals: totals === undefined ? undefined : () => sum(totals),
  }
}

function perQuery<Value extends string | Params>(given: Value | PerQuery<Value>): PerQuery<Value> {
  return typeof given === 'object' && 'rows' in given ? (given as PerQuery<Value>) : { rows: given, totals: given }
}

/** Does the work at the first call and keeps its result. After a failure the next call tries again. */
export function once<Result>(work: () => Promise<Result>): () => Promise<Result> {
  let result: Promise<Result> | undefined
  return () =>
    (result ??= work().catch((failure: unknown) => {
      result = undefined
      throw failure
    }))
}
