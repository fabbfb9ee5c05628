import type Big from 'big.js'
import { systemParam } from '@/store/common'
import { exactSum, inFloats, roundedTo, toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { inHand } from '../state'
import type { Bill, BillData, BillDeclaration } from '../types'
import type { Total } from './types'
import { textOf } from './values'

/** The totals that most bills have; another rounding or label is `{ ...money, decimals }`. */
export const quantity: Total = {
  as: 'total',
  id: 'quantity',
  label: '单据总数',
  printedAs: 'sumNum',
  stored: { column: 'FTotalNum', mismatch: '当前单据总数数据有误，请联系启澜软件！' },
}

export const money: Total = {
  as: 'total',
  id: 'money',
  label: '单据金额',
  printedAs: 'sumMoney',
  decimals: () => systemParam(10004, 2),
  stored: { column: 'FTotalMoney', mismatch: '当前单据总额数据有误，请联系启澜软件！' },
}

/** The total as it follows from the lines, whatever the bill's state. */
export function computedTotal(bill: Bill, total: Total): number {
  const { id, plus, decimals } = total
  const { storedTotals, theirTotals } = bill.data
  if (!bill.declared.totals.some((one) => one.id === id && one.plus === plus && one.decimals === decimals))
    throw new Error(`The bill doesn't declare this total "${id}"`)
  const ofLines = bill.lines.totals[id]
  if (ofLines === undefined) throw new Error(`The lines have no total "${id}"`)
  const exact = roundedSum(total, exactSum([ofLines, ...ofHeader(bill, total)]))
  const theirs = theirTotals[id]
  // A total that another client has worked out stays while the lines give it in both ways and no save has written
  // another. The exact sum alone leaves out stored lines without an amount: they could go, and it would stay.
  const stands =
    theirs?.exact === exact && theirs.stored === storedTotals[id] && theirs.stored === inTheirWay(bill, total)
  return stands ? theirs.stored : exact
}

const inTheirWay = (bill: Bill, total: Total) =>
  roundedSum(total, inFloats.sum([bill.lines.totalsInFloats()[total.id]!, ...ofHeader(bill, total)]))

const ofHeader = (bill: Bill, { plus = [] }: Total) => plus.map((field) => toNumber(textOf(bill, field)))

const roundedSum = ({ decimals }: Total, sum: Big.BigSource) => (decimals ? roundedTo(sum, decimals()) : Number(sum))

export const computedTotals = (bill: Bill) => byId(bill.declared, (total) => computedTotal(bill, total))

/** While a bill isn't being changed, its stored total is shown, if the reply had one. */
export const shownTotal = (bill: Bill, total: Total): number =>
  (total.stored && !inHand(bill) ? bill.data.storedTotals[total.id] : undefined) ?? computedTotal(bill, total)

export const noTotals = (declared: BillDeclaration) => byId(declared, () => 0)

export const storedTotals = (declared: BillDeclaration, header: Row) =>
  byId(declared, ({ stored }) => {
    const value = stored && header[stored.column]
    return value === undefined ? undefined : Number(value)
  })

const byId = <Of>({ totals }: BillDeclaration, valueOf: (total: Total) => Of): Record<string, Of> =>
  Object.fromEntries(totals.map((total) => [total.id, valueOf(total)]))

/** Whether a stored bill came without a number that counts in its totals. */
export const lacksFigures = (bill: Bill): boolean =>
  Boolean(bill.lines.lacksFigures) ||
  bill.declared.totals.some(({ plus = [] }) => plus.some((field) => textOf(bill, field) === undefined))

/** The totals of a bill just loaded that another client has worked out in floating point. */
export function theirTotals(bill: Bill): BillData['theirTotals'] {
  const theirs = bill.declared.totals.flatMap((total) => {
    const stored = bill.data.storedTotals[total.id]
    const exact = computedTotal(bill, total)
    return stored !== exact && stored === inTheirWay(bill, total) ? [[total.id, { stored, exact }] as const] : []
  })
  return Object.fromEntries(theirs)
}

/** What doesn't agree between a stored bill and its lines, for the user. */
export const wrongTotals = (bill: Bill): string[] =>
  bill.declared.totals.flatMap((total) => {
    const held = bill.data.storedTotals[total.id]
    return !total.stored || held === undefined || held === computedTotal(bill, total) ? [] : total.stored.mismatch
  })
