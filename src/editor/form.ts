import { shallowReactive } from 'vue'
import { getUUID } from '@/api/comm'
import type { ColumnField, Declaration, Field, Form, Page } from './types'

export const fieldsOf = ({ sections }: Declaration) => sections.flatMap(({ fields }) => fields)

/** What a record has of its own, and shares neither with the one before it nor with its copy. */
export const newIdentity = (): Pick<Form, 'record' | 'rowKeys' | 'before' | 'unanswered' | 'isNew' | 'editing'> => ({
  record: { key: getUUID(), saved: false },
  rowKeys: new Map(),
  before: new Map(),
  unanswered: [],
  isNew: true,
  editing: true,
})

export function createForm(page: Page, declared: Declaration): Form {
  const values = shallowReactive(new Map(fieldsOf(declared).map((field) => [field, field.blank])))
  return shallowReactive({ page, declared, values, saving: false, ...newIdentity() })
}

export function valueOf<Value>({ values }: Form, field: Field<Value>): Value {
  if (!values.has(field)) throw new Error(`The form has no field "${field.label}"`)
  return values.get(field) as Value
}

export const setValue = <Value>({ values }: Form, field: Field<Value>, value: Value) => void values.set(field, value)

/** The value that the server holds. */
export const storedValueOf = <Value>({ before }: Form, field: Field<Value>) =>
  before.has(field) ? (before.get(field) as Value) : field.blank

export const sentOf = (form: Form, field: ColumnField) => field.sent(valueOf(form, field))

/** Blanks alone count as nothing. */
export const isEmpty = (form: Form, field: ColumnField) => !String(sentOf(form, field)).trim()

export const isOpen = ({ editing, saving }: Form, { fixed }: Field) => editing && !saving && !fixed

export const hintOf = ({ editing }: Form, field: Field) => (editing ? field.hint : field.readOnlyHint)
