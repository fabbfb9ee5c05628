import { getNowTime, type ChangeRow } from '@/api/comm'
import { writtenColumns } from '@/saving/changeSets'
import { changeTypeOf, keyHolder } from '@/saving/records'
import { globalData } from '@/store/login'
import { plainNumber } from '@/utils/numbers'
import type { Bill } from '../types'
import { computedTotal } from './totals'
import type { HeaderSource, PartyField } from './types'
import { heldIn, textOf } from './values'

/** What the columns of the header record can hold besides fields. */
export const billNumber = ({ data }: Bill) => data.code
export const kindNumber = ({ kind }: Bill) => kind.kind
export const nameOf = (field: PartyField) => (bill: Bill) => heldIn(bill.data.parties, field).name
export const codeOf = (field: PartyField) => (bill: Bill) => heldIn(bill.data.parties, field).code

/** Who saves the bill, and when. Some kinds send an address between them. */
export const author = (FUpbuildIP?: string) => ({
  FUpbuilderKey: () => globalData.userInfo.FKey,
  FUpbuilder: () => globalData.userInfo.FName,
  ...(FUpbuildIP !== undefined && { FUpbuildIP }),
  FUpbuildTime: () => getNowTime(),
})

/** `__type` stands last, unless a bill gives it a place among its columns. */
export const changeType = ({ data }: Bill) => changeTypeOf({ saved: data.stored })

export function headerRow(bill: Bill): ChangeRow {
  const { data, declared } = bill
  const FFormKey = keyHolder({ key: data.formKey, saved: data.stored })
  return { FFormKey, ...writtenColumns(declared.columns, (held) => valueOf(bill, held)), __type: changeType(bill) }
}

function valueOf(bill: Bill, held: HeaderSource): string | null | undefined {
  if (typeof held === 'string') return held
  if (typeof held === 'function') return held(bill)
  if (held.as === 'party') return heldIn(bill.data.parties, held).key
  if (held.as === 'total') return plainNumber(computedTotal(bill, held))
  const text = textOf(bill, held)
  if (held.as !== 'amount' || text === undefined) return text
  return text && !held.asNumber ? text : plainNumber(text)
}
