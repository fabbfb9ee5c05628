import { query } from '@/api/comm'
import { typedDecimals } from '@/store/common'
import { plainNumber } from '@/utils/numbers'
import { stringIn, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { priceText } from '@/utils/typedNumbers'
import type { PartyField } from '../header/types'
import { partyOf } from '../header/values'
import { perBill } from '../perBill'
import { linesOf } from '../plain'
import { isSet, numberIn, partyIn, textIn } from '../plain/cells'
import type { Line, NumberCell, TextCell } from '../plain/types'
import { priceLookups } from '../priceLookups'
import type { Bill } from '../types'
import { materialIn, unit, unitNamed } from './cells'
import { stockPriceOf, usePriceOf } from './formulas'

/** The two units of a line by the piece, its price in each, and the ratio that ties them. */

export const useUnit = unit('FuseUnit')

export const stockUnit: TextCell = {
  as: 'text',
  id: 'stockUnit',
  label: '单位#',
  required: true,
  from: 'FMUnit',
  fixed: true,
}

/** While the server is asked for a line's prices: what the user has typed since, and the texts that it had before. */
interface Awaited {
  typed?: NumberCell
  ratioTyped?: true
  former?: Line['texts']
}

const awaited = new WeakMap<Line, Awaited>()

function follow(line: Line, leading: NumberCell): void {
  const [other, priceOf] = leading === usePrice ? [stockPrice, stockPriceOf] : [usePrice, usePriceOf]
  line.texts[other.id] = plainNumber(priceOf(numberIn(line, leading), numberIn(line, ratio)))
}

function price(declared: Pick<NumberCell, 'id' | 'label' | 'from'>): NumberCell {
  const cell: NumberCell = {
    ...declared,
    as: 'number',
    required: true,
    unsigned: true,
    decimals: typedDecimals,
    typed(line) {
      // The phone's own keyboard may have a minus.
      line.texts[cell.id] = priceText(textIn(line, cell))
      awaited.set(line, { ratioTyped: awaited.get(line)?.ratioTyped, ...(isSet(line, cell) && { typed: cell }) })
      follow(line, cell)
    },
  }
  return cell
}

export const usePrice = price({ id: 'usePrice', label: '单价', from: 'FusePrice' })
export const stockPrice = price({ id: 'stockPrice', label: '单价#', from: 'FPrice' })

export const ratio: NumberCell = {
  as: 'number',
  id: 'ratio',
  label: '换算率',
  required: true,
  from: 'FExRatio',
  initial: '1',
  typed(line) {
    const waiting = awaited.get(line)
    if (waiting) waiting.ratioTyped = true
    follow(line, usePrice)
  },
}

const lookupsOf = perBill((bill) => priceLookups<Line>('货品', () => linesOf(bill)))

export const pricesAreThere = (bill: Bill) => lookupsOf(bill).pricesAreThere()

/** Removes the prices of the former material. */
export function forgetPrices(line: Line): void {
  awaited.delete(line)
  Object.assign(line.texts, { [usePrice.id]: '', [stockPrice.id]: '', [ratio.id]: ratio.initial })
}

/** Asks a price file what the partner pays, or is paid, for the materials of lines. */
export const priceFile = (file: string, partner: PartyField) => (bill: Bill, lines: readonly Line[]) =>
  void lookupsOf(bill).ask(
    lines.filter((line) => materialIn(line).key),
    {
      keys: (line) => ({
        $rep_OrganKey$: quoted(partyOf(bill, partner).key),
        $rep_MaterialKey$: quoted(materialIn(line).key),
      }),
      read: (keys) => query(file, 'IPHONE_Bill', keys, { signal: bill.signal }),
      // Units and ratio are needed even if the price has been typed.
      waits: () => true,
      begin,
    },
  )

/** What the user has entered while the answer was on its way stays, and the rest is worked out from it. */
function begin(line: Line) {
  const { texts, parties } = line
  const prices = (use: string, stock: string) => ({ [usePrice.id]: use, [stockPrice.id]: stock })
  const former = awaited.get(line)?.former ?? prices(textIn(line, usePrice), textIn(line, stockPrice))
  awaited.set(line, { former })
  Object.assign(texts, prices('', ''))
  const unitBefore = partyIn(line, useUnit).name

  return (row: Row | undefined): void => {
    console.log(`获取款号${materialIn(line).name}单价: `, row)
    const { typed, ratioTyped } = awaited.get(line)!
    awaited.delete(line)
    if (row) {
      texts[stockUnit.id] = stringIn(row, 'FMUnit')
      if (partyIn(line, useUnit).name === unitBefore) parties[useUnit.id] = unitNamed(row.FUseUnit)
      if (!ratioTyped) texts[ratio.id] = plainNumber(row.FExRatio)
    }
    if (!typed) Object.assign(texts, row ? prices(plainNumber(row.FUsePrice), plainNumber(row.FPrice)) : former)
    if (typed || ratioTyped) follow(line, typed ?? usePrice)
  }
}
