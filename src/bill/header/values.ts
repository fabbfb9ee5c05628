import { sameKey } from '@/saving/records'
import type { Choices } from '@/utils/choices'
import { formatDate } from '@/utils/dates'
import { storedFigure, storedText, stringIn, type Row } from '@/utils/rows'
import { finishTyped } from '../finishTyped'
import type { Bill, BillData } from '../types'
import type { DateField, HeaderField, Named, PartyField, TextField, TextsAndParties } from './types'

export const namedOf = (row: Row): Named => wholeParty(storedParty({ key: 'FKey', code: 'FCode', name: 'FName' }, row))

/** Reads a party from a reply's row. A part whose column didn't come is left out. */
export function storedParty(columns: Partial<Named>, row: Row): Partial<Named> {
  const party: Partial<Named> = {}
  for (const part of ['key', 'code', 'name'] as const) {
    const text = columns[part] ? storedText(row, columns[part]) : ''
    if (text !== undefined) party[part] = text ?? ''
  }
  return party
}

export const wholeParty = ({ key = '', code = '', name = '' }: Partial<Named>): Named => ({ key, code, name })

/** Adds the name that a list has for the party's key. */
export const namedIn = ({ items }: Choices<Named>, party: Partial<Named>): Partial<Named> => ({
  ...party,
  name: (party.key && items.value.find(({ key }) => sameKey(key, party.key))?.name) || '',
})

/** A text or party of the header or of a line; undefined is what a stored one's reply didn't bring. */
export function heldIn<Value>(values: Readonly<Record<string, Value>>, { id }: { id: string }): Value {
  if (!(id in values)) throw new Error(`The bill has no field "${id}"`)
  return values[id]!
}

export const partyOf = ({ data }: Bill, field: PartyField): Named => wholeParty(heldIn(data.parties, field))

/**
 * Gives null where a stored bill has no text, which is sent back like that, and undefined where its reply didn't bring
 * the column.
 */
export const textOf = ({ data }: Bill, field: TextField | DateField) =>
  field.as === 'date' && !field.free ? data.date || undefined : heldIn(data.texts, field)

export const labelOf = (field: HeaderField, bill: Bill) =>
  typeof field.label === 'string' ? field.label : field.label(bill)

type HeaderValues = TextsAndParties & Pick<BillData, 'date'>

export function emptyValues(header: readonly HeaderField[], now: string): HeaderValues {
  const values: HeaderValues = { date: now, texts: {}, parties: {} }
  for (const field of header) {
    if (field.as === 'party') values.parties[field.id] = wholeParty({})
    else if (field.as === 'date') values.texts[field.id] = now
    else if (field.as === 'text' || field.as === 'amount') values.texts[field.id] = ''
  }
  return values
}

/** The fields as the header of a stored bill has them. */
export function storedValues(header: readonly HeaderField[], row: Row): HeaderValues {
  const values = emptyValues(header, '')
  for (const field of header) {
    if (field.as === 'party') values.parties[field.id] = storedParty(field.from, row)
    else if (field.as === 'date' && !field.free) values.date = formatDate(stringIn(row, field.from))
    else if (field.as !== 'shown' && field.as !== 'total' && field.from)
      values.texts[field.id] = storedValue(field, field.from, row)
  }
  return values
}

function storedValue({ as }: TextField | DateField, column: string, row: Row): string | null | undefined {
  if (as === 'text' || row[column] === undefined) return storedText(row, column)
  return as === 'date' ? formatDate(row[column]) || null : storedFigure(row, column) || '0'
}

export function finishText(bill: Bill, field: TextField): void {
  const text = textOf(bill, field)
  if (field.as === 'amount' && text !== undefined) bill.data.texts[field.id] = finishTyped(text ?? '')
  else if (field.trimmed && text) bill.data.texts[field.id] = text.trim()
}

/** The screen shows each text as it is saved. */
export function finishTexts(bill: Bill): void {
  for (const field of bill.declared.header) if (field.as === 'amount' || field.as === 'text') finishText(bill, field)
}
