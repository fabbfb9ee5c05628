import { toast } from '@/components/dialogs'
import { createForm, newIdentity, setValue, valueOf } from './form'
import { learnListing } from './learning'
import { learnStored, readRecord } from './reading'
import type { Editor, Form } from './types'

/**
 * Opens the form of a stored record, or without a key an empty one. Gives undefined when the server has no such record,
 * and throws when a part of it can't be read.
 */
export async function openForm(editor: Editor, key: string, signal: AbortSignal): Promise<Form | undefined> {
  const form = await createForm(editor, signal)
  if (!key) return form
  form.record = { key, saved: true }
  form.isNew = false
  form.editing = !editor.page.opensReadOnly
  const found = await readRecord(form)
  if (!found) return undefined
  learnStored(form, found)
  for (const [field, value] of found.values) setValue(form, field, value)
  learnListing(form)
  return form
}

export function beginNext(form: Form): void {
  for (const [field, value] of form.values) setValue(form, field, field.next ? field.next(value) : field.blank)
  Object.assign(form, newIdentity())
}

export const modify = (form: Form) => void (form.editing = true)

export function copyAsNew(form: Form): void {
  if (form.editing) return toast('请先保存')
  const { code, name } = form.declared
  for (const [field, value] of form.values) if (field.copied) setValue(form, field, field.copied(value))
  for (const field of [code, name]) setValue(form, field, `${valueOf(form, field)}-1`)
  Object.assign(form, newIdentity(form.storedValues))
}
