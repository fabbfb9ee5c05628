import { dropStoredTable } from '@/api/tempTables'

/** Temporary tables that reports of an earlier run left on the server, each under the key of its report. */
const keys = ['Khmxdz', 'GYSmxdz', 'Material2StoreSp']

export function dropTempTables(): void {
  for (const key of keys) dropStoredTable(key).catch(() => {})
}
