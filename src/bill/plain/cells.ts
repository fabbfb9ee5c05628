import { query, type Row } from '@/api/comm'
import { plainNumber } from '@/utils/numbers'
import { quoted } from '@/utils/sql'
import { finished } from '@/utils/typedNumbers'
import type { Named, PartyField } from '../header/types'
import { namedIn, partyOf, storedParty } from '../header/values'
import type { Bill } from '../types'
import type { Cell, ChosenCell, Line, NumberCell, Values } from './types'

function held<Value>(values: Record<string, Value>, { id }: Cell): Value {
  if (!(id in values)) throw new Error(`The lines have no cell "${id}"`)
  return values[id]!
}

/** Of a computed cell, what is stored. */
export const textIn = (line: Values, cell: Exclude<Cell, ChosenCell>): string => held(line.texts, cell) ?? ''

export const partyIn = (line: Values, cell: ChosenCell): Named => held(line.parties, cell)

export const numberIn = (line: Values, cell: NumberCell): number => Number(finished(textIn(line, cell)))

/** A lone "-" or "." is no number, and a party whose name isn't known no choice. */
export function isSet(line: Values, cell: Cell): boolean {
  if (cell.as === 'chosen') return partyIn(line, cell).name !== ''
  return (cell.as === 'number' ? finished(textIn(line, cell)) : textIn(line, cell)) !== ''
}

/** What columns hold besides cells. `FKey` stands last, unless `lineKey` gives it a place among them. */
export const lineKey = ({ key }: Line) => key
export const billKey = (_: Line, { data }: Bill) => data.formKey
export const keyOfParty = (field: PartyField) => (_: Line, bill: Bill) => partyOf(bill, field).key
export const nameIn = (cell: ChosenCell) => (line: Line) => partyIn(line, cell).name

export const linesIn = (file: string) => (formKey: string, signal: AbortSignal) =>
  query(file, 'IPHONE_Bill', { $rep_key$: quoted(formKey) }, signal)

/** A line as a stored row has it; of an empty row, a new one. */
export function valuesOf(bill: Bill, cells: readonly Cell[], row: Row): Values {
  const values: Values = { texts: {}, parties: {} }
  for (const cell of cells) {
    if (cell.as === 'chosen') {
      const party = storedParty(cell.from, row)
      values.parties[cell.id] = 'list' in cell && !cell.from.name ? namedIn(cell.list(bill), party) : party
    } else values.texts[cell.id] = storedText(row[cell.from], cell)
  }
  return values
}

function storedText(value: unknown, cell: Cell): string | null {
  if (value === undefined) return (cell.as === 'number' && cell.initial) || ''
  return value === null ? null : typeof value === 'number' ? plainNumber(value) : String(value)
}
