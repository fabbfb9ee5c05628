import { isUnchanged, isUnseen, sameIn, settledOf, valueOf } from './form'
import { isFound, learnStored, readRecord, showKept } from './reading'
import type { Field, FieldValues, Form } from './types'

const sameValues = (one: FieldValues, other: FieldValues) =>
  [...one].every(([field, value]) => !other.has(field) || sameIn(field, value, other.get(field)))

/**
 * Whether the server may have stored `sent` as `kept`: in capitals, cut short, or with "?" for characters that it
 * lacks.
 */
const isSpelling = (kept: string, sent: string) =>
  kept !== '' && kept.split('').every((sign, at) => sign === '?' || sign.toLowerCase() === sent[at]?.toLowerCase())

/**
 * Whether the server may have made `found` of what was sent: it stores texts in its own way, and fills in what is
 * empty. Where the save may not have arrived, pass what `stood` there before. Then another text is accepted only if the
 * save changed that field and the text can be made of the sent one; otherwise another phone has written it.
 */
export const isKept = (sent: FieldValues, found: FieldValues, stood?: FieldValues) =>
  [...sent].every(([field, value]) => {
    const now = found.get(field)
    if (!found.has(field) || sameIn(field, value, now) || field.plain(value) === '') return true
    if (!field.respelled || !stood?.has(field)) return field.respelled
    return !isUnchanged(field, value, stood) && isSpelling(String(field.plain(now)), String(field.plain(value)))
  })

const deleted = '当前资料已被其他人删除，无法保存'

/**
 * Called before a save. Gives the reason why it mustn't be sent; without one, the form now knows what the server holds.
 */
export async function obstacleTo(form: Form): Promise<string | undefined> {
  const { record, storedValues, unanswered, learning, signal } = form
  learning.abort()
  if (!record.saved && !unanswered.length) return undefined
  const [found, listed] = await Promise.all([readRecord(form), record.listed ? isFound(form, { signal }) : undefined])
  if (!found) return record.saved ? deleted : undefined
  if (record.saved && sameValues(storedValues, found.values)) {
    // Some SQL files still load a deleted record. Then only its list shows that it is gone.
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

/** What the server holds once a save has arrived. The pictures stay as they were, since they are linked later. */
export function valuesAfterSave(form: Form): FieldValues {
  const { declared, values, storedValues } = form
  const photos = declared.pictures?.field
  const saved = [...values].filter(([field]) => field !== photos && !isUnseen(form, field))
  const kept = [...storedValues].filter(([field]) => field === photos)
  return new Map([...saved.map(([field]) => [field, settledOf(form, field)] as const), ...kept])
}

/** Called after a save without an answer. Tells whether it has arrived; undefined if that can't be told. */
export async function hasArrived(form: Form, sent: FieldValues): Promise<boolean | undefined> {
  const { record, storedValues, unanswered } = form
  const found = await readRecord(form)
  if (!found) return record.saved ? undefined : false
  // Nobody else knows the key of a new record, so what is found under it was sent from here.
  if (sameValues(sent, found.values) || (!record.saved && !unanswered.length)) return true
  if ([...(record.saved ? [storedValues] : []), ...unanswered].some((known) => sameValues(known, found.values)))
    return false
  return isKept(sent, found.values, storedValues) || undefined
}

/** Whether the server holds what the form shows in a field; undefined if that can't be told. */
export async function serverHolds(form: Form, field: Field): Promise<boolean | undefined> {
  const found = await readRecord(form)
  if (!found) return false
  const value = found.values.get(field)
  if (sameIn(field, value, valueOf(form, field))) return true
  return form.storedValues.has(field) && !sameIn(field, value, form.storedValues.get(field)) ? undefined : false
}
