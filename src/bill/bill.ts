/*
 * Assembles a bill from its kind and its declaration: first the reactive data, then the extras,
 * the second pane and the lines, which are given the bill itself. A rehearsal then runs the
 * totals, the checks and the save request once on the empty bill.
 */
import { markRaw, reactive } from 'vue'
import { getNowTime, getUUID } from '@/api/comm'
import { computedTotal, noTotals } from './header/totals'
import { emptyValues } from './header/values'
import type { BillKind } from './kinds'
import { saveRequest } from './saveRequest'
import type { Bill, BillData, BillDeclaration } from './types'
import { noVersion } from './versions'

export function createBill(
  kind: BillKind,
  declared: BillDeclaration,
  signal: AbortSignal = new AbortController().signal,
): Bill {
  const data = reactive(emptyData(declared))
  if (declared.page.capitalKey) data.formKey = data.formKey.toUpperCase()
  // An extra that several fields share is kept once, so `refresh` doesn't run it twice.
  const extras = [...new Set([...declared.header.flatMap(({ extra }) => extra ?? []), ...(declared.extras ?? [])])]
  // The cast hides that `lines` and `parts` are still missing: the second pane and the lines are
  // built with this unfinished bill and can't read them yet.
  const bill = { kind, signal, declared, data, extras } as Partial<Bill> as Bill
  const second = declared.secondPane?.part(bill)
  const lines = declared.lines(bill)
  Object.assign(bill, { lines, parts: second ? [lines, second] : [lines] })
  rehearse(bill)
  return bill
}

/**
 * If a declaration refers to something that the bill lacks, this fails when the screen opens, not at a clerk's first
 * save.
 */
function rehearse(bill: Bill): void {
  const { header, totals, checks = [] } = bill.declared
  const twice = header.find(({ id }, at) => header.findIndex((other) => other.id === id) !== at)
  if (twice) throw new Error(`The header has two fields "${twice.id}"`)
  // The results here and below are dropped; what counts is whether something throws.
  for (const field of [...header, ...totals]) if (field.as === 'total') computedTotal(bill, field)
  for (const check of checks) check(bill)
  saveRequest(bill, {})
}

export const emptyData = (declared: BillDeclaration, presetDate = getNowTime()): BillData => ({
  formKey: getUUID(),
  statusKey: getUUID(),
  code: '',
  approval: 0,
  stored: false,
  hidden: 0,
  mode: 'editing',
  incomplete: '',
  saving: false,
  versions: markRaw([noVersion]),
  unread: false,
  mayBeSaved: false,
  madeHere: true,
  presetDate,
  picked: [],
  ...emptyValues(declared.header, presetDate),
  storedTotals: noTotals(declared),
  theirTotals: {},
})

/** Reads the figures again that the server computes. */
export const refresh = (bill: Bill) => bill.extras.forEach((extra) => extra.refresh?.(bill))
