import { getNowTime, type ChangeRow } from '@/api/comm'
import { write } from '@/saving/changeSets'
import { changeTypeOf, keyHolder } from '@/saving/records'
import { globalData } from '@/store/login'
import { plainNumber } from '@/utils/numbers'
import type { Bill } from '../types'
import { computedTotal } from './totals'
import type { Held, PartyField } from './types'
import { partyOf, textOf } from './values'

/** What columns of the header record hold besides fields. */
export const billNumber = ({ data }: Bill) => data.code
export const kindNumber = ({ kind }: Bill) => kind.kind
export const nameOf = (field: PartyField) => (bill: Bill) => partyOf(bill, field).name
export const codeOf = (field: PartyField) => (bill: Bill) => partyOf(bill, field).code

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
  const row: Record<string, unknown> = { FFormKey: keyHolder({ key: data.formKey, saved: data.stored }) }
  for (const [name, column] of Object.entries(declared.columns)) {
    const value = valueOf(bill, isOptional(column) ? column.whenSet : column)
    if (value || !isOptional(column)) row[name] = write(value)
  }
  return { ...row, __type: changeType(bill) }
}

export const isOptional = <Of>(column: Of | { whenSet: Of }): column is { whenSet: Of } =>
  typeof column === 'object' && column !== null && 'whenSet' in column

function valueOf(bill: Bill, held: Held): string | null {
  if (typeof held === 'string') return held
  if (typeof held === 'function') return held(bill)
  if (held.as === 'party') return partyOf(bill, held).key
  if (held.as === 'total') return plainNumber(computedTotal(bill, held))
  const text = textOf(bill, held)
  if (held.as !== 'amount') return text
  return text && !held.asNumber ? text : plainNumber(text)
}
