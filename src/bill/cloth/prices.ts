import { query, type Row } from '@/api/comm'
import { typedDecimals } from '@/store/common'
import { plainNumber } from '@/utils/numbers'
import { quoted } from '@/utils/sql'
import { priceText } from '@/utils/typedNumbers'
import type { PartyField } from '../header/types'
import { partyOf } from '../header/values'
import { perBill } from '../perBill'
import { linesOf } from '../plain'
import { numberIn, partyIn, textIn } from '../plain/cells'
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

/** Which price of a line the user has typed since the server was last asked. */
const typedPrice = new WeakMap<Line, NumberCell>()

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
      typedPrice.set(line, cell)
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
  typed: (line) => follow(line, usePrice),
}

const lookupsOf = perBill((bill) => priceLookups<Line>('货品', () => linesOf(bill)))

export const pricesAreThere = (bill: Bill) => lookupsOf(bill).priced()

/** Asks a price file what the partner pays, or is paid, for the materials of lines. */
export function priceFile(file: string, partner: PartyField) {
  async function readPrice(bill: Bill, line: Line): Promise<void> {
    const asked = () => ({
      $rep_OrganKey$: quoted(partyOf(bill, partner).key),
      $rep_MaterialKey$: quoted(materialIn(line).key),
    })
    const params = asked()
    const before = { unit: partyIn(line, useUnit).name, ratio: textIn(line, ratio) }
    const [row] = await query(file, 'IPHONE_Bill', params, bill.signal)
    console.log(`获取款号${materialIn(line).name}单价: `, row)
    if (row && JSON.stringify(params) === JSON.stringify(asked())) take(line, row, before)
  }

  return (bill: Bill, lines: readonly Line[]): void => {
    const wanted = lines.filter((line) => materialIn(line).key)
    for (const line of wanted) typedPrice.delete(line)
    void lookupsOf(bill).ask(wanted, (line) => readPrice(bill, line))
  }
}

/** What the user has entered while the answer was on its way stays, and the rest is made to fit. */
function take(line: Line, row: Row, before: { unit: string; ratio: string }): void {
  const { texts, parties } = line
  const ratioTyped = textIn(line, ratio) !== before.ratio
  const leading = typedPrice.get(line)
  texts[stockUnit.id] = String(row.FMUnit ?? '')
  if (partyIn(line, useUnit).name === before.unit) parties[useUnit.id] = unitNamed(row.FUseUnit)
  if (!ratioTyped) texts[ratio.id] = plainNumber(row.FExRatio)
  if (!leading)
    Object.assign(texts, { [usePrice.id]: plainNumber(row.FUsePrice), [stockPrice.id]: plainNumber(row.FPrice) })
  if (leading || ratioTyped) follow(line, leading ?? usePrice)
}
