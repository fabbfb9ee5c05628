import type { Asker } from '@/api/comm'
import { endingWith } from '@/utils/waiting'
import { isFound, learnStored, readRecord, showKept } from './reading'
import type { Form } from './types'
import { isKept } from './versions'

/** Reads behind the user's back, until a save reads for itself. */
function readInBackground(form: Form, read: (asker: Asker) => Promise<void>): void {
  form.learning.abort()
  form.learning = new AbortController()
  read({ signal: endingWith(form.signal, form.learning.signal), quiet: true }).catch(() => {})
}

/** After an opening: whether its list finds the record, which isn't so for every one that is there. */
export const learnListing = (form: Form) =>
  readInBackground(form, async (asker) => void (form.record.listed = await isFound(form, asker)))

/** After a good save: what the server has made of it. What differs later was changed by another phone. */
export function learnKept(form: Form): void {
  const { record, storedValues: sent } = form
  record.unread = true
  record.listed = undefined
  readInBackground(form, async (asker) => {
    const found = await readRecord(form, asker)
    if (form.record !== record) return
    record.unread = false
    if (!found || !isKept(sent, found.values)) return
    // Pictures that may still be on their way aren't known.
    const values = new Map([...found.values].filter(([field]) => sent.has(field)))
    learnStored(form, { ...found, values })
    showKept(form, sent, values)
    record.listed = await isFound(form, asker)
  })
}
