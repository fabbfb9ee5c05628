import type { Asker } from '@/api/comm'
import { isListed } from '@/picker/source'
import { learnKeys } from './changes'
import { fieldsOf, isUnchanged, setValue, valueOf } from './form'
import type { FieldValues, Form, StoredRecord } from './types'

interface Found {
  stored: StoredRecord
  values: FieldValues
}

/** Reads what the server holds under the form's key. */
export async function readRecord(form: Form, asker?: Asker): Promise<Found | undefined> {
  const { declared, record, signal, optionsAsker } = form
  const stored = await declared.load(record.key, asker ?? { signal })
  if (!stored) return undefined
  const values = await Promise.all(
    fieldsOf(declared).map(async (field) => [field, await field.read(stored, asker ?? optionsAsker)] as const),
  )
  return { stored, values: new Map(values.filter(([, value]) => value !== undefined)) }
}

/** Notes what the server holds, for the next save to build on. What the user sees doesn't change. */
export function learnStored(form: Form, { stored, values }: Found): void {
  form.storedValues = values
  form.record.saved = true
  learnKeys(form, stored)
}

/**
 * Shows what the server has made of a save, except where the user has typed since. If the save may not have arrived,
 * pass what `stood` there before: the user's changes to that stay in the form, to be sent again.
 */
export function showKept(form: Form, sent: FieldValues, found: FieldValues, stood?: FieldValues): void {
  for (const [field, value] of found) {
    const typed = valueOf(form, field)
    const isNew = stood?.has(field) && !isUnchanged(field, typed, stood)
    if (isUnchanged(field, typed, sent) && !isNew) setValue(form, field, value)
  }
}

/** Whether the record's list finds it under its stored code; undefined if that can't be told. */
export const isFound = ({ declared, record, storedValues }: Form, asker: Asker) =>
  isListed(declared.list, record.key, String(storedValues.get(declared.code) ?? ''), asker)
