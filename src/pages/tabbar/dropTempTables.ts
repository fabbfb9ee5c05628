import { dropStoredTable } from '@/api/tempTables'

/** Temporary tables that reports of an earlier run left on the server, each under the key of its report. */
const keys = ['Khmxdz', 'GYSmxdz', 'Material2StoreSp']

/** Drops them in the background, without telling of failures: after a restart the server no longer has such tables. */
export function dropTempTables(): void {
  for (const key of keys) dropStoredTable(key, { quiet: true }).catch(() => {})
}
