import { getUUID, type ChangeRow, type ChangeSet, type Holder } from '@/api/comm'
import { changeSet, sortedSet, write } from '@/saving/changeSets'
import { changeTypeOf, keyHolder, type StoredKey } from '@/saving/records'
import { columnValue, isLeftOut } from './columns'
import { changeLog } from './log'
import type { Detail, DetailRow, Form, RecordColumns, StoredRecord } from './types'

/** Everything that a save writes. What the server holds decides whether a row goes as insert, update or delete. */
export function changesOf(form: Form): ChangeSet[] {
  const { table, columns, details = [] } = form.declared
  return [
    changeSet(table, [rowToSend(form, form.record, columns)]),
    ...details.flatMap((detail) => {
      const rows = detail.rows(form).flatMap((row) => changeOf(form, detail, row) ?? [])
      return rows.length ? (detail.sorted ? sortedSet : changeSet)(detail.table, rows) : []
    }),
    ...(form.isNew ? [] : [changeLog(form)]),
  ]
}

function changeOf(form: Form, detail: Detail, row: DetailRow): ChangeRow | undefined {
  const keys = keysOf(form, detail)
  const known = keys.get(row.id) ?? { key: row.key ?? getUUID(), saved: false }
  if (row.gone) return known.saved ? { ...rowToSend(form, known, row.columns), __type: 'delete' } : undefined
  // A new row keeps its key from save to save, so that an insert that arrives late can't leave a second row.
  keys.set(row.id, known)
  return row.insertOnly && known.saved ? undefined : rowToSend(form, known, row.columns)
}

function rowToSend(form: Form, key: StoredKey, columns: RecordColumns): ChangeRow {
  const row: Record<string, Holder> = { FKey: keyHolder(key) }
  for (const [name, column] of Object.entries(columns)) {
    const value = key.saved && isLeftOut(form, column) ? undefined : columnValue(form, column)
    if (value !== undefined) row[name] = write(value)
  }
  return { ...row, __type: changeTypeOf(key) }
}

/** Notes that the server has taken the changes. */
export function markSaved(form: Form): void {
  form.record.saved = true
  for (const [detail, keys] of form.rowKeys) {
    for (const { id, gone } of detail.rows(form)) {
      if (gone) keys.delete(id)
      else keys.get(id)!.saved = true
    }
  }
}

/** Notes which rows the server holds. */
export function learnKeys(form: Form, stored: StoredRecord): void {
  for (const detail of form.declared.details ?? []) {
    const keys = keysOf(form, detail)
    for (const known of keys.values()) known.saved = false
    for (const { id, key } of detail.storedKeys(stored)) keys.set(id, { key, saved: true })
  }
}

/** The key of a detail that has a single row, once the record is saved. */
export const rowKeyOf = (form: Form, detail: Detail) => [...keysOf(form, detail).values()][0]!.key

function keysOf({ rowKeys }: Form, detail: Detail): Map<string, StoredKey> {
  if (!rowKeys.has(detail)) rowKeys.set(detail, new Map())
  return rowKeys.get(detail)!
}
