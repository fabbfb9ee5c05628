import { storage } from '@/platform/storage'
import { isTempTable, quoted } from '@/utils/sql'
import { run, type Asker } from './comm'

export const dropTable = (name: string, asker?: Asker) =>
  run('DeleteTmpTable.sql', 'IPHONE_Comm', { $Rep_TempTable$: quoted(name) }, asker)

/** Drops the temporary table that a report left on the server; its name is forgotten however that ends. */
export async function dropStoredTable(key: string, asker?: Asker): Promise<void> {
  const name = storage.get(key)
  if (!name) return
  storage.remove(key)
  if (isTempTable(name)) await dropTable(name, asker)
}

let lastDigits = Math.floor(Math.random() * 1000)

/** A new name: the prefix, the phone's date and time, three random digits that differ from the last. */
export function getTempTable(prefix: string): string {
  const now = new Date()
  const moment = [now.getMonth() + 1, now.getDate(), now.getHours(), now.getMinutes(), now.getSeconds()]
  lastDigits = (lastDigits + 1 + Math.floor(Math.random() * 999)) % 1000
  const digits = String(lastDigits).padStart(3, '0')
  return `${prefix}_${now.getFullYear()}${moment.map((part) => String(part).padStart(2, '0')).join('')}${digits}`
}
