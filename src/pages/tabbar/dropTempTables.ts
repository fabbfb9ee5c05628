import { run } from '@/api/comm'
import { storage } from '@/platform/storage'
import { isTempTable, quoted } from '@/utils/sql'

/** Temporary tables that reports of an earlier run left on the server, each under the key of its report. */
const keys = ['Khmxdz', 'GYSmxdz', 'Material2StoreSp']

export function dropTempTables(): void {
  for (const key of keys) {
    const name = storage.get(key)
    if (!name) continue
    storage.remove(key)
    if (!isTempTable(name)) continue
    run('DeleteTmpTable.sql', 'IPHONE_Comm', { $Rep_TempTable$: quoted(name) }).catch(() => {})
  }
}
