import { reactive } from 'vue'
import { getNowTime, getUUID } from '@/api/comm'
import { systemParam } from '@/store/common'
import { toFixed, toNumber } from '@/utils/numbers'
import type { BillKind } from './kinds'
import type { Bill, BillData, BillDeclaration, Party, Totals } from './types'

const noParty = (): Party => ({ key: '', name: '', code: '' })

export function createBill(kind: BillKind, declared: BillDeclaration): Bill {
  const data = reactive(emptyData(declared))
  if (declared.capitalKey) data.formKey = data.formKey.toUpperCase()
  const bill = { kind, declared, data } as { -readonly [Part in keyof Bill]: Bill[Part] }
  bill.extras = declared.extras?.(bill) ?? {}
  bill.lines = declared.lines(bill)
  return bill
}

export function emptyData({ header }: BillDeclaration): BillData {
  const now = getNowTime()
  const texts: BillData['texts'] = {}
  const parties: BillData['parties'] = {}
  for (const field of header) {
    if (field.as === 'party') parties[field.id] = noParty()
    else if (field.as === 'date') texts[field.id] = now
    else if (field.as !== 'shown') texts[field.id] = ''
  }
  return {
    formKey: getUUID(),
    statusKey: getUUID(),
    code: '',
    date: now,
    approval: 0,
    stored: false,
    mode: 'editing',
    locked: false,
    incomplete: '',
    begunHere: true,
    texts,
    parties,
    storedTotals: { quantity: 0, money: 0 },
  }
}

/** Lines and partners can be changed. */
export const editable = ({ data }: Bill) => data.mode !== 'saved' && !data.locked

/** The header's texts can be changed. */
export const typable = ({ data }: Bill) => data.mode !== 'saved'

/** The totals as the lines give them. */
export function computedTotals({ lines, declared, data }: Bill): Totals {
  const { quantity, money } = lines.totals
  const added = (declared.addedMoney ?? []).reduce((sum, id) => sum + toNumber(data.texts[id]), 0)
  return { quantity, money: toFixed(money + added, systemParam(10004, 2)) }
}

/** What the bill shows: a saved one its stored totals. */
export const totals = (bill: Bill): Totals =>
  bill.data.mode === 'saved' ? bill.data.storedTotals : computedTotals(bill)

/** What doesn't agree between a stored bill and its lines, for the user; empty when all does. */
export function totalsFault(bill: Bill): string {
  const now = computedTotals(bill)
  const { quantity, money } = bill.data.storedTotals
  return [
    now.quantity !== quantity && '当前单据总数数据有误，请联系启澜软件！',
    now.money !== money && '当前单据总额数据有误，请联系启澜软件！',
  ]
    .filter(Boolean)
    .join('\n')
}
