import type { Asker } from '@/api/comm'
import { isListed } from '@/picker/source'
import { learnKeys } from './changes'
import { fieldsOf, isUnchanged, setValue, valueOf } from './form'
import type { FieldValues, Form, StoredRecord } from './types'

interface Found {
  stored: StoredRecord
  values: FieldValues
}

/** What the server holds under the form's key. */
export async function readRecord(form: Form, asker?: Asker): Promise<Found | undefined> {
  const { declared, record, signal, optionsAsker } = form
  const stored = await declared.load(record.key, asker ?? { signal })
  if (!stored) return undefined
  const values = await Promise.all(
    fieldsOf(declared).map(async (field) => [field, await field.read(stored, asker ?? optionsAsker)] as const),
  )
  return { stored, values: new Map(values.filter(([, value]) => value !== undefined)) }
}

/** The next save builds on this. What the user sees stays. */
export function learnStored(form: Form, { stored, values }: Found): void {
  form.storedValues = values
  form.record.saved = true
  learnKeys(form, stored)
}

/**
 * What the server has made of a save, wherever the user hasn't typed since. Where it may not have got that, what differs
 * from what `stood` there before will be sent again.
 */
export function showKept(form: Form, sent: FieldValues, found: FieldValues, stood?: FieldValues): void {
  for (const [field, value] of found) {
    const typed = valueOf(form, field)
    const isNew = stood?.has(field) && !isUnchanged(field, typed, stood)
    if (isUnchanged(field, typed, sent) && !isNew) setValue(form, field, value)
  }
}

/** Whether the record's list finds it under its stored code, where that can be told. */
export const isFound = ({ declared, record, storedValues }: Form, asker: Asker) =>
  isListed(declared.list, record.key, String(storedValues.get(declared.code) ?? ''), asker)
