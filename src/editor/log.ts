/*
 * Compares what the server holds in a form with what a save is about to send, and turns the
 * differences into rows of the operation log. `changeLog` has to run while `storedValues` still
 * hold the state before the save, or old and new would be equal. Texts are compared as they are
 * sent, prices as numbers.
 */
import type { ChangeSet } from '@/api/comm'
import { logSet, type LogEntry } from '@/saving/log'
import { toNumber } from '@/utils/numbers'
import { typedNumber, type TextField } from './fields/texts'
import { sentOf, storedValueOf, valueOf } from './form'
import type { Form, Trait } from './types'

const hasChanged = ({ old, now }: Trait) => old !== now

/** The operation log of a save that changes a stored record: a row for each change worth naming, or a single "修改". */
export function changeLog(form: Form): ChangeSet {
  const { log } = form.declared
  const textTrait = (label: string, field: TextField) => ({
    label,
    old: storedValueOf(form, field),
    now: String(sentOf(form, field)),
  })
  const code = textTrait('编号', form.declared.code)
  const name = textTrait('名称', form.declared.name)
  const more = log.traits?.(form) ?? []
  const facts = [code, name, ...more].map((one) => `${one.label}: ${one.old}${hasChanged(one) ? ` -> ${one.now}` : ''}`)
  const text = `${log.heading}${facts.join('  ')};`

  const entries: LogEntry[] = [name, code, ...more]
    .filter(hasChanged)
    .map(({ label }) => ({ type: `${label}修改`, text }))
  const prices = priceChanges(form)
  if (prices) entries.push({ type: '价格变动', text: text + prices })
  const logged = { key: form.record.key, code: code.now, module: String(log.module) }
  return logSet(logged, entries.length ? entries : [{ type: '修改', text: '' }])
}

/**
 * Takes a price as it was typed, not as it is sent: 3.456 is logged, though the row gets 3.46. An
 * emptied price counts as 0.
 */
const priceChanges = (form: Form) =>
  (form.declared.log.prices ?? [])
    .map((field) => ({
      label: field.label,
      old: toNumber(storedValueOf(form, field)),
      now: toNumber(typedNumber(valueOf(form, field))),
    }))
    .filter(hasChanged)
    .map(({ label, old, now }) => `\n【${label}】${old} -> ${now};`)
    .join('')
