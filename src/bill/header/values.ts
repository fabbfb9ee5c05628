import type { Row } from '@/api/comm'
import { sameKey } from '@/saving/records'
import type { Choices } from '@/utils/choices'
import { formatDate } from '@/utils/dates'
import { finished } from '@/utils/typedNumbers'
import type { Bill, BillData } from '../types'
import type { DateField, Field, Named, PartyField, TextField } from './types'

export const namedOf = (row: Row): Named => ({
  key: String(row.FKey ?? ''),
  code: String(row.FCode ?? ''),
  name: String(row.FName ?? ''),
})

export function storedParty({ key, name, code }: Partial<Named>, row: Row): Named {
  const text = (column: string | undefined) => (column ? String(row[column] ?? '') : '')
  return { key: text(key), name: text(name), code: text(code) }
}

/** With the name that a list has for its key, which may come there without braces. */
export const namedIn = ({ items }: Choices<Named>, party: Named): Named => ({
  ...party,
  name: (party.key && items.value.find(({ key }) => sameKey(key, party.key))?.name) || '',
})

function held<Value>(values: Record<string, Value>, { id }: Field): Value {
  if (!(id in values)) throw new Error(`The header has no field "${id}"`)
  return values[id]!
}

export const partyOf = ({ data }: Bill, field: PartyField) => held(data.parties, field)

/** Null where a stored bill has none, which is how it goes back. */
export const textOf = ({ data }: Bill, field: TextField | DateField) =>
  field.as === 'date' && !field.free ? data.date : held(data.texts, field)

export const labelOf = (field: Field, bill: Bill) => (typeof field.label === 'string' ? field.label : field.label(bill))

export type HeaderValues = Pick<BillData, 'date' | 'texts' | 'parties'>

export function emptyValues(header: readonly Field[], now: string): HeaderValues {
  const values: HeaderValues = { date: now, texts: {}, parties: {} }
  for (const field of header) {
    if (field.as === 'party') values.parties[field.id] = storedParty(field.from, {})
    else if (field.as === 'date') values.texts[field.id] = now
    else if (field.as === 'text' || field.as === 'amount') values.texts[field.id] = ''
  }
  return values
}

/** The fields as the header of a stored bill has them. */
export function storedValues(header: readonly Field[], row: Row): HeaderValues {
  const values = emptyValues(header, '')
  const text = (column: string | undefined) => (column ? String(row[column] ?? '') : '')
  for (const field of header) {
    if (field.as === 'party') {
      values.parties[field.id] = storedParty(field.from, row)
    } else if (field.as === 'date') {
      if (field.free) values.texts[field.id] = formatDate(text(field.from)) || null
      else values.date = formatDate(text(field.from))
    } else if (field.as === 'amount') {
      values.texts[field.id] = text(field.from) || '0'
    } else if ('from' in field && field.from) {
      values.texts[field.id] = row[field.from] === null ? null : text(field.from)
    }
  }
  return values
}

export function finishText(bill: Bill, field: TextField): void {
  const text = textOf(bill, field)
  if (field.as === 'amount') bill.data.texts[field.id] = finished(text ?? '')
  else if (field.trimmed && text) bill.data.texts[field.id] = text.trim()
}

/** What was typed stays on the screen as it is saved. */
export function finishTexts(bill: Bill): void {
  for (const field of bill.declared.header) if (field.as === 'amount' || field.as === 'text') finishText(bill, field)
}
