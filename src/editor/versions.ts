import { isUnchanged, isUnseen, sameIn, settledOf, valueOf } from './form'
import { isFound, learnStored, readRecord, showKept } from './reading'
import type { Field, FieldValues, Form } from './types'

const sameValues = (one: FieldValues, other: FieldValues) =>
  [...one].every(([field, value]) => !other.has(field) || sameIn(field, value, other.get(field)))

/** A text in other letters, cut, or with "?" for signs that the server lacks. */
const isSpelling = (kept: string, sent: string) =>
  kept !== '' && kept.split('').every((sign, at) => sign === '?' || sign.toLowerCase() === sent[at]?.toLowerCase())

/**
 * Whether the server may have made this of what was sent: it keeps texts in its own way, and fills what is empty. Where
 * it isn't known to have got them, what `stood` there before must not look like another phone's change.
 */
export const isKept = (sent: FieldValues, found: FieldValues, stood?: FieldValues) =>
  [...sent].every(([field, value]) => {
    const now = found.get(field)
    if (!found.has(field) || sameIn(field, value, now) || field.plain(value) === '') return true
    if (!field.respelled || !stood?.has(field)) return field.respelled
    return !isUnchanged(field, value, stood) && isSpelling(String(field.plain(now)), String(field.plain(value)))
  })

const deleted = '当前资料已被其他人删除，无法保存'

/** Before a save: why it mustn't be sent. Else the form has learned what the server holds by now. */
export async function obstacleTo(form: Form): Promise<string | undefined> {
  const { record, storedValues, unanswered, learning, signal } = form
  learning.abort()
  if (!record.saved && !unanswered.length) return undefined
  const [found, listed] = await Promise.all([readRecord(form), record.listed ? isFound(form, { signal }) : undefined])
  if (!found) return record.saved ? deleted : undefined
  if (record.saved && sameValues(storedValues, found.values)) {
    // Some files load a deleted record all the same; then its list alone has lost it.
    if (listed === false) return deleted
  } else {
    const wasDone = record.unread && isKept(storedValues, found.values)
    const sent = wasDone ? storedValues : unanswered.filter((one) => isKept(one, found.values, storedValues)).at(-1)
    if (!sent) return '当前资料已被其他人修改，请重新打开'
    showKept(form, sent, found.values, wasDone ? undefined : storedValues)
    record.listed = undefined
  }
  record.unread = false
  learnStored(form, found)
  for (const [field, value] of found.values) field.catchUp?.(form, value)
  return undefined
}

/** What the server holds once a save has arrived. Pictures are linked after it. */
export function valuesAfterSave(form: Form): FieldValues {
  const { declared, values, storedValues } = form
  const photos = declared.pictures?.field
  const saved = [...values].filter(([field]) => field !== photos && !isUnseen(form, field))
  const kept = [...storedValues].filter(([field]) => field === photos)
  return new Map([...saved.map(([field]) => [field, settledOf(form, field)] as const), ...kept])
}

/** After a save without an answer: whether it has arrived, where that can be told. */
export async function hasArrived(form: Form, sent: FieldValues): Promise<boolean | undefined> {
  const { record, storedValues, unanswered } = form
  const found = await readRecord(form)
  if (!found) return record.saved ? undefined : false
  // Nobody else can have put a new record there.
  if (sameValues(sent, found.values) || (!record.saved && !unanswered.length)) return true
  if ([...(record.saved ? [storedValues] : []), ...unanswered].some((known) => sameValues(known, found.values)))
    return false
  return isKept(sent, found.values, storedValues) || undefined
}

/** Whether the server has what the form shows in a field, where that can be told. */
export async function serverHolds(form: Form, field: Field): Promise<boolean | undefined> {
  const found = await readRecord(form)
  if (!found) return false
  const value = found.values.get(field)
  if (sameIn(field, value, valueOf(form, field))) return true
  return form.storedValues.has(field) && !sameIn(field, value, form.storedValues.get(field)) ? undefined : false
}
