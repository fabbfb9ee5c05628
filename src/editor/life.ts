import { toast } from '@/components/dialogs'
import { learnKeys } from './changes'
import { createForm, fieldsOf, newIdentity, setValue, valueOf } from './form'
import type { Editor, Form, Stored, Values } from './types'

/** A new form, or that of a stored record; undefined when there is none. Nothing is given that didn't arrive whole. */
export async function openForm(editor: Editor, key: string): Promise<Form | undefined> {
  const form = createForm(editor.page, await editor.declare())
  if (!key) return form
  Object.assign(form, { record: { key, saved: true }, isNew: false, editing: !editor.page.opensReadOnly })
  const found = await readRecord(form)
  if (!found) return undefined
  learn(form, found)
  for (const [field, value] of found.values) setValue(form, field, value)
  return form
}

interface Found {
  stored: Stored
  values: Values
}

/** What the server holds under the form's key. */
export async function readRecord({ declared, record }: Form): Promise<Found | undefined> {
  const stored = await declared.load(record.key)
  if (!stored) return undefined
  const values = fieldsOf(declared).map(async (field) => [field, await field.read(stored)] as const)
  return { stored, values: new Map(await Promise.all(values)) }
}

/** The next save builds on this. What the user sees stays. */
export function learn(form: Form, { stored, values }: Found): void {
  form.before = values
  form.record.saved = true
  learnKeys(form, stored)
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
