import { query, type Asker } from '@/api/comm'
import { storedFigure, storedText, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { finished } from '@/utils/typedNumbers'
import type { Named, PartyField, TextsAndParties } from '../header/types'
import { heldIn, namedIn, partyOf, storedParty, wholeParty } from '../header/values'
import type { Bill } from '../types'
import type { Cell, ChosenCell, Line, NumberCell } from './types'

/** Of a computed cell, this gives what is stored. */
export const textIn = ({ texts }: TextsAndParties, cell: Exclude<Cell, ChosenCell>): string => heldIn(texts, cell) ?? ''
export const partyIn = ({ parties }: TextsAndParties, cell: ChosenCell): Named => wholeParty(heldIn(parties, cell))

export const numberIn = (line: TextsAndParties, cell: NumberCell): number => Number(finished(textIn(line, cell)))

/** A lone "-" or "." doesn't count as a number, nor a party without a name as a choice. */
export function isSet(line: TextsAndParties, cell: Cell): boolean {
  if (cell.as === 'chosen') return partyIn(line, cell).name !== ''
  return (cell.as === 'number' ? finished(textIn(line, cell)) : textIn(line, cell)) !== ''
}

/** What columns hold besides cells. `FKey` stands last, unless `lineKey` gives it a place among them. */
export const lineKey = ({ key }: Line) => key
export const billKey = (_: Line, { data }: Bill) => data.formKey
export const keyOfParty = (field: PartyField) => (_: Line, bill: Bill) => partyOf(bill, field).key
export const nameIn = (cell: ChosenCell) => (line: Line) => heldIn(line.parties, cell).name

export const linesIn = (file: string) => (formKey: string, asker: Asker) =>
  query(file, 'IPHONE_Bill', { $rep_key$: quoted(formKey) }, asker)

export function newCells(cells: readonly Cell[]): TextsAndParties {
  const values: TextsAndParties = { texts: {}, parties: {} }
  for (const cell of cells) {
    if (cell.as === 'chosen') values.parties[cell.id] = wholeParty({})
    else values.texts[cell.id] = (cell.as === 'number' && cell.initial) || ''
  }
  return values
}

/** A line as a stored row has it. */
export function storedCells(bill: Bill, cells: readonly Cell[], row: Row): TextsAndParties {
  const values: TextsAndParties = { texts: {}, parties: {} }
  for (const cell of cells) {
    if (cell.as === 'chosen') {
      const party = storedParty(cell.from, row)
      values.parties[cell.id] = 'list' in cell && !cell.from.name ? namedIn(cell.list(bill), party) : party
    } else values.texts[cell.id] = (cell.as === 'text' ? storedText : storedFigure)(row, cell.from)
  }
  return values
}
