import { pick } from '@/picker/answer'
import { approvalStates } from '@/utils/approval'
import { totals } from '../bill'
import { namedOf } from '../goods/line'
import type { Bill, Check, Field, Party } from '../types'

type PartyField = Extract<Field, { as: 'party' }>
type Options = Pick<PartyField, 'column' | 'from' | 'names'> &
  Partial<PartyField> & { picker: string; event: string; params?: Record<string, unknown> }

/** A partner or warehouse, chosen on a list. */
export function party(id: string, label: Field['label'], { picker, event, params, ...options }: Options): Field {
  return {
    id,
    label,
    as: 'party',
    required: true,
    hint: '请输入',
    choose: () => pickParty(picker, event, params),
    ...options,
  }
}

export async function pickParty(
  route: string,
  eventName: string,
  option: Record<string, unknown> = {},
): Promise<Party | undefined> {
  const selectOption = { eventName, ...option }
  const picked = await pick(route, { select: 'true', multiple: 'false', selectOption })
  const row = picked?.data[0]
  return row && namedOf(row)
}

export const state = (): Field => ({
  id: 'state',
  label: '单据状态',
  as: 'shown',
  show: ({ data }) => approvalStates[data.approval].text,
  tone: ({ data }) => `var(--${approvalStates[data.approval].tone})`,
})

export const number = (): Field => ({
  id: 'code',
  label: '单号',
  as: 'shown',
  wide: true,
  show: ({ data }) => data.code || '自动生成',
})

export const quantity = (): Field => ({
  id: 'quantity',
  label: '单据总数',
  as: 'shown',
  show: (bill) => totals(bill).quantity,
})

export const money = (): Field => ({
  id: 'money',
  label: '单据金额',
  as: 'shown',
  show: (bill) => totals(bill).money,
})

export const date = (): Field => ({ id: 'date', label: '单据日期', as: 'date', required: true, column: 'FFormDate' })

export const remark = (more?: true): Field => ({
  id: 'remark',
  label: '整单备注',
  as: 'text',
  column: 'FRemark',
  wide: true,
  more,
})

/** A partner that must be chosen first. */
export const need =
  (id: string, text: string): Check =>
  ({ data }) =>
    data.parties[id]?.key ? undefined : text

/** Two partners that must not be the same. */
export const differ =
  (one: string, other: string, text: string): Check =>
  ({ data: { parties } }) =>
    parties[one]?.key && parties[one].key === parties[other]?.key ? text : undefined

export const labelOf = (field: Field, bill: Bill) => (typeof field.label === 'string' ? field.label : field.label(bill))
