import { run } from '@/api/comm'
import type { LegacyReply } from '@/api/legacy'
import { dropStoredTable, dropTable, getTempTable } from '@/api/tempTables'
import { storage } from '@/platform/storage'
import { Failure } from '@/utils/failure'
import { inAnyCase } from '@/utils/rows'
import { RowsGone } from '@/utils/search'
import type { FilterValue, FilterValues, Prepare, ReadSource } from './types'

/**
 * Prepares a source with a file that builds a temporary table on the server. Its name is kept under the key, and the
 * table that was kept there before is dropped. So is a new one, when its search is over before it has been built.
 */
export const tempTable =
  (key: string, file: string, type: string): Prepare =>
  async (asked, { signal }) => {
    try {
      await dropStoredTable(key)
      const name = getTempTable(`##${key}`)
      await run(file, type, { $Rep_TempTable$: name, ...asked }, { signal })
      if (signal.aborted) await dropTable(name)
      else storage.set(key, name)
      return { $Rep_TempTable$: name }
    } catch (thrown) {
      Failure.of(thrown)
      throw new RowsGone(`${file} built no table`)
    }
  }

interface OlderCall {
  until: (signal: AbortSignal) => (page: number, size: number, ...fields: string[]) => Promise<LegacyReply>
}

/** A source on one of the older routes, which answer with rows, count and totals at once. */
export const olderRoute =
  (call: OlderCall, fields: (values: FilterValues) => string[]): ReadSource =>
  async ({ values, signal }, index, size) => {
    const { success, data, totalCount, dataSum } = await call.until(signal)(index + 1, size, ...fields(values))
    if (!success) throw new Error('the route reports no success')
    return { rows: inAnyCase(data ?? []), count: Number(totalCount ?? 0), totals: inAnyCase(dataSum ?? [])[0] ?? {} }
  }

/** What the older routes call the account set's database. */
export const dataSource = () => String(storage.get('FSaleDBInstName') ?? '')

/** A filter's texts as the older routes take them. */
export const legacyText = (value?: FilterValue) => (value?.list.length ? `1_${value.list.join(',')}` : '')
