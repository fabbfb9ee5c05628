import { shallowReactive } from 'vue'
import { getUUID } from '@/api/comm'
import type { ColumnField, Declaration, Editor, Field, FieldValues, Form } from './types'

export const fieldsOf = ({ sections }: Declaration) => sections.flatMap(({ fields }) => fields)

type Identity = Pick<Form, 'record' | 'rowKeys' | 'storedValues' | 'copiedFrom' | 'unanswered' | 'isNew' | 'editing'>

/** Everything in a form that belongs to one record alone. The next record and a copy start with a new one of these. */
export const newIdentity = (copiedFrom: FieldValues = new Map()): Identity => ({
  record: { key: getUUID(), saved: false },
  rowKeys: new Map(),
  storedValues: new Map(),
  copiedFrom,
  unanswered: [],
  isNew: true,
  editing: true,
})

export async function createForm({ page, declare }: Editor, signal: AbortSignal): Promise<Form> {
  const optionsAsker = { signal, refused: new Set<string>() }
  const declared = await declare(optionsAsker)
  const values = shallowReactive(new Map(fieldsOf(declared).map((field) => [field, field.blank])))
  const idle = { saving: false, learning: new AbortController() }
  return shallowReactive({ page, declared, signal, optionsAsker, values, ...idle, ...newIdentity() })
}

export function valueOf<Value>({ values }: Form, field: Field<Value>): Value {
  if (!values.has(field)) throw new Error(`The form has no field "${field.label}"`)
  return values.get(field) as Value
}

export const setValue = <Value>({ values }: Form, field: Field<Value>, value: Value) => void values.set(field, value)

/** The value that the server holds in a field. */
export const storedValueOf = <Value>({ storedValues }: Form, field: Field<Value>) =>
  storedValues.has(field) ? (storedValues.get(field) as Value) : field.blank

/** No reply has said what the server has in this field, and the user hasn't typed there, so a save leaves it alone. */
export const isUnseen = (form: Form, field: Field) =>
  form.record.saved && !form.storedValues.has(field) && valueOf(form, field) === field.blank

export const sameIn = (field: Field, one: unknown, other: unknown) =>
  JSON.stringify(field.plain(one)) === JSON.stringify(field.plain(other))

/** Whether a field had this value before. */
export const isUnchanged = (field: Field, value: unknown, before: FieldValues | undefined) =>
  before !== undefined && before.has(field) && sameIn(field, value, before.get(field))

/** The field keeps a figure as the server gave it, and the user hasn't typed there since. */
export const isAsRead = (form: Form, field: Field, read = form.record.saved ? form.storedValues : form.copiedFrom) =>
  Boolean(field.staysAsRead) && read.get(field) === valueOf(form, field)

/** The value as a save sends it and then shows it, without blanks at its ends, for example. */
export function settledOf<Value>(form: Form, field: Field<Value>): Value {
  const value = valueOf(form, field)
  return field.settled && !isAsRead(form, field) ? field.settled(value) : value
}

export const sentOf = (form: Form, field: ColumnField) => field.sent(settledOf(form, field))

/** A text of blanks alone counts as empty. */
export const isEmpty = (form: Form, field: ColumnField) => !String(sentOf(form, field) ?? '').trim()

export const isOpen = ({ editing, saving }: Form, { fixed }: Field) => editing && !saving && !fixed

export const hintOf = ({ editing }: Form, field: Field) => (editing ? field.hint : field.readOnlyHint)
