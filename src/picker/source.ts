import { query, queryPage, type Asker, type Params } from '@/api/comm'
import { sameKey } from '@/saving/records'
import type { SortFields } from '@/utils/rememberedSort'
import type { Row } from '@/utils/rows'
import type { ResultPage, Search } from '@/utils/search'
import { anyOf, contains, oneOf } from '@/utils/sql'
import type { ListSource } from './types'

export const byCodeAndName = (subject = '', code = '编号', name = '名称'): SortFields => ({
  [subject + code]: 'FCode',
  [subject + name]: 'FName',
})

export const firstOrder = 'FCode DESC'

function condition({ terms = ['1=1'], search = ['FCode', 'FName', 'FPyName'] }: ListSource, text: string): string {
  const found = text && search.length ? [anyOf(...search.map((column) => contains(column, text)))] : []
  return `and ${[...terms, ...found].join(' and ')}`
}

/** The search for a text, with totals over the same rows where the list has a file for them. */
export function searchFor(
  source: ListSource,
  signal: AbortSignal,
  text: string,
  orderBy: string,
  size = 20,
  totals?: string,
): Search {
  const { file, type = 'IPHONE_Comm', params, read = (row) => row } = source
  if (source.whole) {
    return { size: Infinity, page: async () => ({ rows: (await query(file, type, params, { signal })).map(read) }) }
  }
  const found: Params = { ...params, $rep_condi$: condition(source, text) }
  const sorted = source.sort === null ? found : { ...found, $rep_orderby$: orderBy }
  return {
    size,
    async page(index, size) {
      const { rows, count } = await queryPage(file, type, { index, size }, sorted, { signal })
      return { rows: rows.map(read), count }
    },
    totals: totals === undefined ? undefined : async () => (await query(totals, type, found, { signal }))[0] ?? {},
  }
}

/** The row's code, whose column isn't called the same in all lists. */
export const codeOf = (source: ListSource, row: Row) => String(row[codeColumn(source)] ?? '')

const codeColumn = ({ search }: ListSource) => search?.find((column) => column.endsWith('Code')) ?? 'FCode'

/**
 * Whether the list finds a record; undefined if that can't be told. It is searched by code, since few SQL files take a
 * key in their condition. A record that isn't found may exist all the same: it may be stopped, or its code may have
 * characters that get lost in SQL texts.
 */
export async function isListed(
  source: ListSource,
  key: string,
  code: string,
  asker?: Asker,
): Promise<boolean | undefined> {
  if (!code) return undefined
  const { file, type = 'IPHONE_Comm', params, order = firstOrder } = source
  const terms = ['1=1', oneOf(codeColumn(source), [code])]
  const found = { ...params, $rep_condi$: condition({ file, terms }, ''), $rep_orderby$: order }
  const { rows } = await queryPage(file, type, { index: 0, size: 100 }, found, asker)
  return rows.some((row) => sameKey(row.FKey, key))
}

/** Searches a list that the opener handed over. A text is found only in the case and width in which it is typed. */
export function findRows(rows: readonly Row[], text: string): ResultPage<Row> {
  const found = rows.filter((row) => [row.FName, row.FCode].some((value) => String(value ?? '').includes(text)))
  return { rows: found, count: found.length }
}
