import { envelopeOf, makeCode, query, run, setCommData, type Params } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { toNumber } from '@/utils/numbers'
import { finished } from '@/utils/typedNumbers'
import { isEmpty, sameIn, setValue, storedValueOf, valueOf } from './form'
import { typedNumber, type TextField } from './fields/texts'
import type { TickField } from './fields/ticks'
import type { Check, ColumnField, Declaration } from './types'

export const need =
  (field: ColumnField, text: string): Check =>
  (form) =>
    isEmpty(form, field) ? text : undefined

/**
 * Stored ticks count though their list no longer offers them, but not in place of those of another list. `tell` shows
 * the text, where the page's own message isn't the right one.
 */
export const needTick =
  (field: TickField, text: string, tell?: (text: string) => unknown): Check =>
  (form) => {
    const list = field.after?.field
    const isStoredList = !list || sameIn(list, valueOf(form, list), storedValueOf(form, list))
    const counts = isStoredList ? ['shown', 'unseen'] : ['shown']
    if (valueOf(form, field).some(({ ticked, place }) => ticked && counts.includes(place))) return undefined
    return tell ? () => tell(text) : text
  }

/** The fields may be empty, but a text that isn't a number would be saved as 0. */
export const needNumbers =
  (fields: readonly TextField[]): Check =>
  (form) => {
    const wrong = fields.find((field) => {
      const text = typedNumber(valueOf(form, field))
      return text && !finished(text)
    })
    return wrong && `请输入正确的${wrong.label}`
  }

/** A code is typed, or made by its rule. Once made it stays in its field, even if the save then fails. */
export const needCode =
  (text: string): Check =>
  async (form) => {
    const { code } = form.declared
    if (!isEmpty(form, code)) return undefined
    if (!code.rule) return text
    const taken = await makeCode(code.rule)
    if ('refusal' in taken) return () => alert(taken.refusal)
    return setValue(form, code, taken.code)
  }

/** The server's SQL files tell of a duplicate in three ways, so there are three checks. */
type DuplicateCheck = (file: string, params?: Params) => Declaration['isFree']

export const countsNone: DuplicateCheck = (file, params) => async (record) => {
  const [found] = await query(file, 'IPHONE_Comm', { ...record, ...params })
  return !found || !toNumber(found.FCount)
}

export const answersZero: DuplicateCheck = (file, params) => async (record) =>
  String((await run(file, 'IPHONE_Comm', { ...record, ...params })).main) === '0'

/** The server refuses a duplicate and tells the user in its own words. */
export const isNotRefused =
  (file: string, params?: Params, action_type?: 'exec'): Declaration['isFree'] =>
  async (record) => {
    await setCommData(envelopeOf({ file, type: 'IPHONE_Comm', action_type, rep_params: { ...record, ...params } }))
    return true
  }
