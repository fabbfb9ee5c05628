import { query, queryPage, type Params, type Row } from '@/api/comm'
import type { Page } from '@/utils/paged'
import type { SortFields } from '@/utils/rememberedSort'
import { anyOf, contains } from '@/utils/sql'
import type { Source } from './types'

export const byCodeAndName = (subject = '', code = '编号', name = '名称'): SortFields => ({
  [subject + code]: 'FCode',
  [subject + name]: 'FName',
})

export const firstOrder = 'FCode DESC'

function condition({ terms = ['1=1'], search = ['FCode', 'FName', 'FPyName'] }: Source, text: string): string {
  const found = text && search.length ? [anyOf(...search.map((column) => contains(column, text)))] : []
  return `and ${[...terms, ...found].join(' and ')}`
}

export async function loadRows(
  source: Source,
  text: string,
  orderBy: string,
  index: number,
  size: number,
): Promise<Page<Row>> {
  const { file, type = 'IPHONE_Comm', params, read = (row) => row } = source
  if (source.whole) return { rows: (await query(file, type, params)).map(read) }
  const rep_params: Params = { ...params, $rep_condi$: condition(source, text) }
  if (source.sort !== null) rep_params.$rep_orderby$ = orderBy
  const page = await queryPage(file, type, { index, size }, rep_params)
  return { rows: page.rows.map(read), count: page.count }
}

/** Totals over the same rows. */
export async function loadTotals(source: Source, file: string, text: string): Promise<Row> {
  const { type = 'IPHONE_Comm', params } = source
  const [sum = {}] = await query(file, type, { ...params, $rep_condi$: condition(source, text) })
  return sum
}

/** A list that the opener handed over is searched as it stands, case and width as typed. */
export function findRows(rows: readonly Row[], text: string): Page<Row> {
  const found = rows.filter((row) => [row.FName, row.FCode].some((value) => String(value ?? '').includes(text)))
  return { rows: found, count: found.length }
}
