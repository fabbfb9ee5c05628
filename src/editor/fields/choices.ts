import { toast } from '@/components/dialogs'
import { chooseDate, chooseOne } from '@/components/sheets'
import { plainKey, sameKey } from '@/saving/records'
import { getAgoMonth } from '@/utils/dates'
import { tellFailure } from '@/utils/failure'
import { stringIn, type Row } from '@/utils/rows'
import { isEmpty, isUnseen, setValue, valueOf } from '../form'
import type { ColumnField, FieldLook, Form } from '../types'
import ChoiceLine from './ChoiceLine.vue'
import { fromColumn } from './fromColumn'
import RadioList from './RadioList.vue'

/** The key is sent back just as the server gave it, as a number or a text. */
export interface Option {
  key: string | number
  name: string
}

export const noOption: Option = { key: '', name: '' }

export function optionOf(row: Row, keyColumn = 'FKey', nameColumn = 'FName'): Option {
  const key = row[keyColumn]
  return { key: typeof key === 'number' ? key : String(key ?? ''), name: stringIn(row, nameColumn) }
}

export const optionsOf = (rows: readonly Row[] = [], key?: string, name?: string) =>
  rows.map((row) => optionOf(row, key, name))

const optionWithKey = (options: readonly Option[], stored: unknown) => options.find(({ key }) => sameKey(key, stored))

/** Makes options of entries in the server's catalogue of types. */
export const typesOf = (rows: readonly Row[]) => optionsOf(rows, 'FTypeIndex', 'FCaption')

interface Choosing {
  /** Another field that must be filled first, and the text that says so. */
  after?: { field: ChoiceField; text: string }
  /** Runs before a choice is taken. If it fails, the field keeps its value. */
  onChosen?(form: Form, option: Option): Promise<void>
}

/** A field whose value is chosen on a sheet. Its column holds the key of the option. */
export interface ChoiceField extends ColumnField<Option>, Choosing {
  ask(form: Form): Promise<Option | undefined>
}

/** The record holds either the key alone, which stays as it is when the options lack it, or both key and name. */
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

/** A stored key that the options lack, such as that of a salesman who has left. It has no name. */
function unlistedOption(stored: unknown): Option {
  const option = { key: String(stored ?? ''), name: '' }
  return chosenOnSheet.plain(option) ? option : noOption
}

/** Reads and sends a key whose name comes from the options. */
const byKey = (column: string, options: readonly Option[]): Pick<ChoiceField, 'read' | 'sent'> => ({
  read: fromColumn(column, (stored) => optionWithKey(options, stored) ?? unlistedOption(stored)),
  sent: ({ key, name }) => (key !== '' && !name ? undefined : key),
})

const byKeyAndName = ({ key, name }: { key: string; name: string }): Pick<ChoiceField, 'read'> => ({
  read({ row }) {
    const came = [key, name].every((column) => row[column] !== undefined)
    return came ? optionOf(row, key, name) : undefined
  },
})

export function choice(declared: FieldLook & Choosing & Source): ChoiceField {
  const { from, options, ...look } = declared
  const field: ChoiceField = {
    ...chosenOnSheet,
    blank: noOption,
    ...(typeof from === 'string' ? byKey(from, options as readonly Option[]) : byKeyAndName(from)),
    async ask(form) {
      const offered = typeof options === 'function' ? await options(form) : options
      const names = offered.map(({ name }) => name)
      const at = await chooseOne(names, { title: look.label, current: valueOf(form, field).name })
      return at === undefined ? undefined : offered[at]
    },
    ...look,
  }
  return field
}

/** A field for a day, from sixty years ago to two years ahead. */
export function day({ from, preset, ...look }: FieldLook & { from: string; preset: () => string }): ChoiceField {
  const dayOf = (text: string): Option => ({ key: text, name: text })
  // Made only once: otherwise a record without a day would seem to change on a form left open past midnight.
  const blank = dayOf(preset())
  const field: ChoiceField = {
    ...chosenOnSheet,
    blank,
    next: () => dayOf(preset()),
    read: fromColumn(from, (stored) => {
      const [day = ''] = String(stored ?? '').split(' ')
      // The server gives an empty date as a day in 1899 or 1900.
      return parseInt(day) > 1900 ? dayOf(day) : blank
    }),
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

/** The name of the chosen option, for a column of its own. */
export const nameOf = (field: ChoiceField) => (form: Form) =>
  isUnseen(form, field) ? undefined : valueOf(form, field).name

/** Says why the field has nothing to choose yet; empty when it has. */
export const waitingOf = (form: Form, { after }: Choosing) => (after && isEmpty(form, after.field) ? after.text : '')

/** Runs when the user taps the field. */
export async function choose(form: Form, field: ChoiceField): Promise<void> {
  const waiting = waitingOf(form, field)
  if (waiting) return toast(waiting)
  try {
    const option = await field.ask(form)
    if (!option) return
    const { key, name } = valueOf(form, field)
    // What follows from a choice stays when the same one is tapped again, if only for its new name.
    if (name && sameKey(option.key, key)) setValue(form, field, option)
    else await takeOption(form, field, option)
  } catch (failure) {
    tellFailure(failure, '读取失败，请检查网络后重试')
  }
}

export async function takeOption(form: Form, field: ChoiceField, option: Option): Promise<void> {
  await field.onChosen?.(form, option)
  setValue(form, field, option)
}

/** A choice between a few options that are all in sight. Its value is the key as a text. */
export interface RadioField extends ColumnField<string> {
  options: readonly Option[]
}

/** `preset` names the option of a new record, and of a stored one that holds none. */
export function radios({
  from,
  preset,
  ...field
}: FieldLook & Pick<RadioField, 'options'> & { from: string; preset: string }): RadioField {
  const blank = String(field.options.find(({ name }) => name === preset)?.key ?? '')
  const asItIs = (key: string) => key
  const read = fromColumn(from, (stored) => String(optionWithKey(field.options, stored)?.key ?? stored ?? blank))
  return { view: RadioList, blank, read, sent: asItIs, plain: asItIs, ...field }
}
