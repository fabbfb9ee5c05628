/*
 * Describes the lines of a cloth order as one `PlainLines` value, from cells and columns to
 * totals, checks and print. The cells made at module level are shared by all callers of
 * `orderLines`, while a caller brings its partner, file, table and width columns. Money is never
 * typed: the cell, the stored column, the total and the print all go back to `worth`.
 */
import { exactly, roundedTo } from '@/utils/numbers'
import type { PartyField } from '../header/types'
import { billKey, linesIn, nameIn, numberIn, partyIn, textIn } from '../plain/cells'
import type { LineFigure, NumberCell, PlainLines } from '../plain/types'
import {
  clothLines,
  colour,
  colourCode,
  colourColumns,
  figure,
  materialCells,
  needsMaterial,
  needsNumber,
  note,
  printedCloth,
  unit,
  width,
} from './cells'

const typed = (id: string, label: string, from: string): NumberCell => ({
  as: 'number',
  id,
  label,
  from,
  required: true,
})

const pieces = typed('pieces', '匹数', 'FPieceNum')
const quantity = typed('quantity', '数量', 'FNum')
const price = typed('price', '单价', 'FPrice')
const orderUnit = unit('FMUnit')

/**
 * Left unrounded, because the total adds up these products. Three lines of 1.3 × 1.11 are worth
 * 1.443 each: they show 1.44, which makes 4.32, but the total of 4.329 rounds to 4.33.
 */
const worth: LineFigure = (line, { product } = exactly) =>
  Number(product([numberIn(line, quantity), numberIn(line, price)]))

const money = figure({ id: 'money', label: '金额', from: 'FMoney' }, (line, by) => roundedTo(worth(line, by), 2))

interface OrderLines {
  partner: PartyField
  file: string
  table: string
  /** The column of the width, as it is read and as it is written. */
  width: { from: string; to: string }
}

/** Lines of ordered cloth: pieces, quantity and price are all typed. */
export function orderLines({ partner, file, table, ...declared }: OrderLines): PlainLines {
  // The callback empties the price, so that one typed for another material can't stay;
  // `needsNumber(price)` then asks for it again.
  const [code, material] = materialCells(partner, ({ texts }) => void (texts[price.id] = ''))
  // Differs from `width` in the column that it reads, not in its id, so the written column below
  // can name plain `width`.
  const ownWidth = { ...width, from: declared.width.from }
  return {
    ...clothLines,
    cells: [
      code,
      material,
      colourCode,
      colour,
      ownWidth,
      pieces,
      quantity,
      orderUnit,
      price,
      money,
      { ...note, span: 5 },
    ],
    buttons: [],
    steps: { zeroes: 'whole line' },
    read: linesIn(file),
    table,
    columns: {
      FFormKey: billKey,
      FMaterialKey: material,
      [declared.width.to]: width,
      ...colourColumns,
      FNum: quantity,
      FPieceNum: pieces,
      FPrice: price,
      FMUnit: nameIn(orderUnit),
      FMoney: money,
      FRemark: note,
    },
    deletesByKey: true,
    totals: {
      quantity: (line) => numberIn(line, quantity),
      pieces: (line) => numberIn(line, pieces),
      // Rounded once, in the total: it may differ from the sum of what the lines show.
      money: worth,
    },
    lineChecks: [needsMaterial, needsNumber(quantity), needsNumber(pieces), needsNumber(price)],
    printed: (line) => ({
      ...printedCloth(line),
      FPieceNum: textIn(line, pieces),
      FNum: textIn(line, quantity),
      FuseUnit: partyIn(line, orderUnit).name,
      FPrice: textIn(line, price),
      FMoney: textIn(line, money),
      FRemark: textIn(line, note),
    }),
  }
}
