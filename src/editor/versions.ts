import { isListed } from '@/picker/source'
import { valueOf } from './form'
import { learn, readRecord } from './life'
import type { Field, Form, Values } from './types'

const sameIn = (field: Field, one: unknown, other: unknown) =>
  JSON.stringify(field.plain(one)) === JSON.stringify(field.plain(other))

const same = (one: Values, other: Values) =>
  [...one].every(([field, value]) => !other.has(field) || sameIn(field, value, other.get(field)))

const isKnown = ({ record, before, unanswered }: Form, values: Values) =>
  [...(record.saved ? [before] : []), ...unanswered].some((known) => same(known, values))

/** Before a save: why it mustn't be sent. Else the form has learned what the server holds by now. */
export async function obstacleTo(form: Form): Promise<string | undefined> {
  const { declared, record, before, unanswered } = form
  if (!record.saved && !unanswered.length) return undefined
  const codes = [before, ...unanswered].map((known) => String(known.get(declared.code)))
  const [found, listed] = await Promise.all([
    readRecord(form),
    record.saved && isListed(declared.list, record.key, codes),
  ])
  if (found && !isKnown(form, found.values)) return '当前资料已被其他人修改，请重新打开'
  if (record.saved && (!found || listed === false)) return '当前资料已被其他人删除，无法保存'
  if (!found) return undefined
  learn(form, found)
  for (const [field, value] of found.values) field.catchUp?.(form, value)
  return undefined
}

/** What the server holds once a save has arrived. Pictures are linked after it. */
export function valuesAfterSave({ declared, values, before }: Form): Values {
  const photos = declared.pictures?.field
  const saved = [...values].filter(([field]) => field !== photos)
  const kept = [...before].filter(([field]) => field === photos)
  return new Map([...saved.map(([field, value]) => [field, field.settled?.(value) ?? value] as const), ...kept])
}

/** After a save without an answer: whether it has arrived, where that can be told. */
export async function hasArrived(form: Form, sent: Values): Promise<boolean | undefined> {
  const found = await readRecord(form)
  if (!found) return form.record.saved ? undefined : false
  // Nobody else can have put a new record there.
  if (same(sent, found.values) || (!form.record.saved && !form.unanswered.length)) return true
  return isKnown(form, found.values) ? false : undefined
}

/** Whether the server has what the form shows in a field. */
export async function holds(form: Form, field: Field): Promise<boolean> {
  const found = await readRecord(form)
  return found !== undefined && sameIn(field, found.values.get(field), valueOf(form, field))
}
