import { toast } from '@/components/dialogs'
import { learnKeys } from './changes'
import { createForm, fieldsOf, newIdentity, setValue, valueOf } from './form'
import type { Editor, Form } from './types'

/** A new form, or that of a stored record; undefined when there is none. Nothing is given that didn't arrive whole. */
export async function openForm(editor: Editor, key: string): Promise<Form | undefined> {
  const form = createForm(editor.page, await editor.declare())
  if (!key) return form
  Object.assign(form, { record: { key, saved: true }, isNew: false, editing: !editor.page.opensReadOnly })
  if (!(await readStored(form))) return undefined
  for (const [field, value] of form.before) setValue(form, field, value)
  return form
}

/** Learns what the server holds under the form's key, and leaves what the user sees. False when it holds nothing. */
export async function readStored(form: Form): Promise<boolean> {
  const stored = await form.declared.load(form.record.key)
  if (!stored) return false
  const values = fieldsOf(form.declared).map(async (field) => [field, await field.read(stored)] as const)
  form.before = new Map(await Promise.all(values))
  form.record.saved = true
  learnKeys(form, stored)
  return true
}

export function beginNext(form: Form): void {
  for (const [field, value] of form.values) setValue(form, field, field.next ? field.next(value) : field.blank)
  Object.assign(form, newIdentity())
}

export const modify = (form: Form) => void (form.editing = true)

export function copyAsNew(form: Form): void {
  if (form.editing) return toast('请先保存')
  const { code, name } = form.declared
  for (const field of [code, name]) setValue(form, field, `${valueOf(form, field)}-1`)
  Object.assign(form, newIdentity())
}
