import type { Row } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { chooseDate, chooseOne } from '@/components/sheets'
import { plainKey, sameKey } from '@/saving/records'
import { getAgoMonth } from '@/utils/dates'
import { isTold } from '@/utils/request'
import { isEmpty, setValue, valueOf } from '../form'
import type { ColumnField, FieldLook, Form } from '../types'
import ChoiceLine from './ChoiceLine.vue'
import RadioList from './RadioList.vue'

/** Its key goes back as the server gave it, number or text. */
export interface Option {
  key: string | number
  name: string
}

export const none: Option = { key: '', name: '' }

export const optionOf = (row: Row, key = 'FKey', name = 'FName'): Option => ({
  key: typeof row[key] === 'number' ? row[key] : String(row[key] ?? ''),
  name: String(row[name] ?? ''),
})

export const optionsOf = (rows: readonly Row[] = [], key?: string, name?: string) =>
  rows.map((row) => optionOf(row, key, name))

/** Entries of the server's catalogue of types. */
export const typesOf = (rows: readonly Row[]) => optionsOf(rows, 'FTypeIndex', 'FCaption')

interface Choosing {
  /** Offers nothing until this field is filled, and says so. */
  after?: { field: ChoiceField; text: string }
  /** What follows from a choice; if that fails, the choice isn't taken. */
  chosen?(form: Form, option: Option): Promise<void>
}

/** Chosen on a sheet; its column holds the key. */
export interface ChoiceField extends ColumnField<Option>, Choosing {
  ask(form: Form): Promise<Option | undefined>
}

/** A stored key is named by the list, and is no choice if it isn't there; or the record brings the name along. */
type Source =
  | { from: string; options: readonly Option[] }
  | { from: { key: string; name: string }; options: readonly Option[] | ((form: Form) => Promise<readonly Option[]>) }

const chosenOnSheet = {
  view: ChoiceLine,
  hint: '请选择',
  sent: ({ key }: Option) => key,
  // Where nothing is chosen, the server may give a key of zeros.
  plain: ({ key, name }: Option) => (name ? plainKey(key) : plainKey(key).replace(/^[0-]+$/, '')),
}

export function choice(declared: FieldLook & Choosing & Source): ChoiceField {
  const { from, options, ...look } = declared
  const field: ChoiceField = {
    ...chosenOnSheet,
    blank: none,
    read({ row }) {
      if (typeof from !== 'string') return optionOf(row, from.key, from.name)
      return (options as readonly Option[]).find(({ key }) => sameKey(key, row[from])) ?? none
    },
    async ask(form) {
      const offered = typeof options === 'function' ? await options(form) : options
      const names = offered.map(({ name }) => name)
      const at = await chooseOne(names, { title: look.label, current: valueOf(form, field).name, loaded: true })
      return at === undefined ? undefined : offered[at]
    },
    ...look,
  }
  return field
}

/** A day, from sixty years back to two ahead. */
export function day({ from, preset, ...look }: FieldLook & { from: string; preset: () => string }): ChoiceField {
  const dayOf = (text: string): Option => ({ key: text, name: text })
  // A form that stands past midnight doesn't see a missing day change.
  const blank = dayOf(preset())
  const field: ChoiceField = {
    ...chosenOnSheet,
    blank,
    next: () => dayOf(preset()),
    read({ row }) {
      const [stored] = String(row[from] ?? '').split(' ')
      return stored ? dayOf(stored) : blank
    },
    plain: ({ key }) => String(key).split(/\D+/, 3).map(Number),
    async ask(form) {
      const days = { title: look.label, min: getAgoMonth(60 * 12), max: getAgoMonth(-2 * 12) }
      const chosen = await chooseDate(valueOf(form, field).name, days)
      return chosen ? dayOf(chosen) : undefined
    },
    ...look,
  }
  return field
}

export const nameOf = (field: ChoiceField) => (form: Form) => valueOf(form, field).name

/** Why the field offers nothing yet. */
export const waitingOf = (form: Form, { after }: ChoiceField) => (after && isEmpty(form, after.field) ? after.text : '')

/** A tap on the field. */
export async function choose(form: Form, field: ChoiceField): Promise<void> {
  const waiting = waitingOf(form, field)
  if (waiting) return toast(waiting)
  try {
    const option = await field.ask(form)
    if (option) await take(form, field, option)
  } catch (failure) {
    if (!isTold(failure)) toast('读取失败，请检查网络后重试')
  }
}

export async function take(form: Form, field: ChoiceField, option: Option): Promise<void> {
  await field.chosen?.(form, option)
  setValue(form, field, option)
}

/** One of a few, all in sight; its value is the key as text. */
export interface RadioField extends ColumnField<string> {
  options: readonly Option[]
}

/** `preset` is the name of the option that a record has until it says otherwise. */
export function radios({
  from,
  preset,
  ...field
}: FieldLook & Pick<RadioField, 'options'> & { from: string; preset: string }): RadioField {
  const blank = String(field.options.find(({ name }) => name === preset)?.key ?? '')
  const same = (key: string) => key
  return { view: RadioList, blank, read: ({ row }) => String(row[from] ?? blank), sent: same, plain: same, ...field }
}
