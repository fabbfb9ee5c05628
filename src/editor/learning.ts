import type { Asker } from '@/api/comm'
import { endingWithAny } from '@/utils/waiting'
import { valueOf } from './form'
import { isFound, learnStored, readRecord, showKept } from './reading'
import type { Form } from './types'
import { isKept } from './versions'

/** Reads without a wait or a message. It ends when the next reading begins, or a save, which reads for itself. */
function readInBackground(form: Form, read: (asker: Asker) => Promise<void>): void {
  form.learning.abort()
  form.learning = new AbortController()
  read({ signal: endingWithAny(form.signal, form.learning.signal), quiet: true }).catch(() => {})
}

/** Called after a stored record has opened. Notes whether its list finds it, since lists don't find every record. */
export const learnListing = (form: Form) =>
  readInBackground(form, async (asker) => void (form.record.listed = await isFound(form, asker)))

/**
 * Called after a successful save. Reads what the server has made of it, so that a later difference is known to be
 * another phone's change.
 */
export function learnKept(form: Form): void {
  const { record, storedValues: sent } = form
  const shown = new Map(form.values)
  record.unread = true
  record.listed = undefined
  readInBackground(form, async (asker) => {
    const found = await readRecord(form, asker)
    if (form.record !== record) return
    record.unread = false
    if (!found || !isKept(sent, found.values)) return
    // Pictures that may still be on their way to the server stay unknown.
    const values = new Map([...found.values].filter(([field]) => sent.has(field)))
    learnStored(form, { ...found, values })
    // Who types 89.5 into a field of 89 has "89." there for a moment, which counts as the same figure.
    const untouched = new Map([...values].filter(([field]) => valueOf(form, field) === shown.get(field)))
    showKept(form, sent, untouched)
    record.listed = await isFound(form, asker)
  })
}
