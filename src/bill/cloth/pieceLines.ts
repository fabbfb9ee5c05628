/*
 * Builds what both sides of cloth by the piece have in common in their lines: up to ten lengths, a
 * sample and a deduction, from which `figuresOf` works out pieces, quantities and money. Choosing
 * a material asks the price file for units, ratio and prices, and the answer is written into the
 * same line's texts. `pieceLines` returns no finished `PlainLines` but parts, and each side lays
 * out its card and columns from them. The two lists of checks stand apart for the same reason.
 */
import { ask } from '@/components/dialogs'
import type { PartyField } from '../header/types'
import { askNumberForAll } from '../keypad/batch'
import { perLine } from '../perLine'
import { linesOf } from '../plain'
import { billKey, nameIn, numberIn, partyIn, textIn } from '../plain/cells'
import type { Line, NumberCell, PlainLines, TextCell } from '../plain/types'
import type { Bill } from '../types'
import {
  clothLines,
  colour,
  colourColumns,
  demand,
  figure,
  materialCells,
  materialIn,
  needsMaterial,
  needsNumber,
  printedCloth,
  width,
} from './cells'
import { figuresOf, type Entered, type Figures, type Side } from './formulas'
import { forgetPrices, priceFile, pricesAreThere, ratio, stockPrice, stockUnit, usePrice, useUnit } from './prices'

/**
 * The ids run from "01" to "10" and are part of the column names: the tenth cell is stored in
 * FNum_10 but printed as FNum10, without the underscore.
 */
const lengths = Array.from({ length: 10 }, (_, at): NumberCell => {
  const id = String(at + 1).padStart(2, '0')
  return { as: 'number', id, label: `<${at + 1}>`, from: `FNum_${id}`, ...(at === 0 && { required: true }) }
})

const sample: NumberCell = { as: 'number', id: 'sample', label: '小样', from: 'FNum00' }

/** A line sends the key of its colour only if it came with one. It then sends that of the colour which it has now. */
const storedColour: TextCell = { as: 'text', id: 'storedColour', label: '', from: 'FColorKey' }
/**
 * Reads the same column as `storedColour`, but its key changes when another colour is chosen.
 */
const keyedColour = { ...colour, from: { ...colour.from, key: 'FColorKey' } }
export const colourKey = (line: Line) => (textIn(line, storedColour) ? partyIn(line, colour).key : undefined)

async function enterAll(line: Line): Promise<void> {
  if (!materialIn(line).key) return void ask({ text: '请先选择货品' })
  const length = await askNumberForAll()
  // Overwrites all ten lengths, also those already typed. An empty answer becomes "0", whereas
  // undefined leaves the line as it was.
  if (length !== undefined) for (const { id } of lengths) line.texts[id] = length || '0'
}

/**
 * A length needs one right before it, which rules out gaps anywhere: 12, 8, 0 passes, but 12, 0, 8
 * fails at the third.
 */
const inOrder = (line: Line) =>
  lengths.every((cell, at) => at === 0 || !numberIn(line, cell) || numberIn(line, lengths[at - 1]!))

/** The server may give one of the units with blanks behind it. */
const oneUnit = (line: Line) => partyIn(line, useUnit).name.trim() === textIn(line, stockUnit).trim()

export const lengthChecks = [needsMaterial, needsNumber(lengths[0]!, '细码<1>'), demand(inOrder, '请按顺序输入细码')]

/**
 * Ratio and units must agree. With "米" and "米 " the units count as one, so the ratio has to be 1;
 * with "码" and "米" a ratio of 0.9144 passes and 1 is refused.
 */
export const priceChecks = [
  needsNumber(usePrice),
  needsNumber(ratio),
  demand((line) => oneUnit(line) || numberIn(line, ratio) !== 1, '换算率不能等于1'),
  demand((line) => !oneUnit(line) || numberIn(line, ratio) === 1, '换算率只能等于1'),
]

interface PieceLines {
  side: Side
  partner: PartyField
  prices: string
  deduction: Pick<NumberCell, 'label' | 'tip' | 'from'>
}

/** Lines of cloth by the piece: all that the sides share, and the cells from which each lays out its card. */
export function pieceLines({ side, partner, prices, ...declared }: PieceLines) {
  const deduction: NumberCell = { as: 'number', id: 'deduction', initial: '0', ...declared.deduction }
  const askPrices = priceFile(prices, partner)
  // Until the price file answers, the stock unit equals the unit in use. With the ratio of 1 that
  // `forgetPrices` sets, the line still meets the checks on units if the file has no row for the
  // material.
  const [code, material] = materialCells(partner, forgetPrices, (line, bill) => {
    line.texts[stockUnit.id] = partyIn(line, useUnit).name
    askPrices(bill, [line])
  })

  const enteredIn = (line: Line): Entered => ({
    lengths: lengths.map((cell) => numberIn(line, cell)),
    sample: numberIn(line, sample),
    deduction: numberIn(line, deduction),
    usePrice: numberIn(line, usePrice),
    ratio: numberIn(line, ratio),
  })
  const figures = perLine((line: Line) => figuresOf(side, enteredIn(line)))
  // The id is also the key in `Figures`, so it must be one of its names. Without `by` the value is
  // taken from `figures`; with it the formulas run again in that arithmetic.
  const counted = (id: keyof Figures, label: string, from: string) =>
    figure({ id, label, from }, (line, by) => (by ? figuresOf(side, enteredIn(line), by) : figures(line))[id])
  const pieces = counted('pieces', '匹数', 'FNum02')
  const measured = counted('measured', '数量', 'FuseNum')
  const quantity = counted('quantity', '数量#', 'FNum')
  const money = counted('money', '金额#', 'FMoney')

  // The totals add up `quantity`, which stands beside the stock unit, and not `measured`, which
  // stands beside the unit in use.
  const shared = {
    ...clothLines,
    unseen: [storedColour],
    buttons: [{ label: '批量输入', run: enterAll }],
    steps: { zeroes: 'last cell' },
    ready: pricesAreThere,
    table: 'sto_StockList',
    totals: { quantity: quantity.of, pieces: pieces.of, money: money.of },
    // Unit, price and quantity are printed as they are in the stock unit.
    printed: (line) => ({
      ...printedCloth(line),
      ...Object.fromEntries(lengths.map((cell) => [`FNum${cell.id}`, textIn(line, cell)])),
      FMUnit: textIn(line, stockUnit),
      FPrice: textIn(line, stockPrice),
      FNum: textIn(line, quantity),
      FMoney: textIn(line, money),
    }),
  } satisfies Partial<PlainLines>

  return {
    shared,
    counted,
    deduction,
    quantity,
    money,
    /** Runs of cells, and of columns, that stand alike on both sides. */
    rows: {
      cloth: [code, material, deduction, keyedColour],
      measures: [...lengths, sample, pieces, useUnit, measured, usePrice],
      converted: [ratio, stockUnit, quantity, stockPrice],
    },
    columns: {
      cloth: {
        FFormKey: billKey,
        FMaterialKey: material,
        Fspec: width,
        ...colourColumns,
      },
      measures: {
        ...Object.fromEntries(lengths.map((cell) => [cell.from, cell])),
        FNum00: sample,
        FNum02: pieces,
        FUsePrice: usePrice,
        FPrice: stockPrice,
        FuseNum: measured,
      },
      converted: { FExRatio: ratio, FuseUnit: nameIn(useUnit), FMUnit: stockUnit, FMoney: money },
    },
    // Asks for all lines that the bill has at the time of the call; `priceFile` skips those
    // without a material. Where no row comes back, a line gets its former prices again, unless one
    // was typed meanwhile.
    reprice: (bill: Bill) => askPrices(bill, linesOf(bill)),
  }
}
