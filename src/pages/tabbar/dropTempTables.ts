import { dropStoredTable } from '@/api/tempTables'

/** Temporary tables that reports of an earlier run left on the server, each under the key of its report. */
const keys = ['Khmxdz', 'GYSmxdz', 'Material2StoreSp']

/** Nobody waits for it or hears of its failures: a server that was restarted has no such tables any more. */
export function dropTempTables(): void {
  for (const key of keys) dropStoredTable(key, { quiet: true }).catch(() => {})
}
