import { chooseOne } from '@/components/sheets'
import { pick } from '@/picker/answer'
import { sameKey } from '@/saving/records'
import { readToShow } from '@/screens/reading'
import type { KnownRoute } from '@/screens/routes'
import { approvalStates } from '@/utils/approval'
import type { Choices } from '@/utils/choices'
import { tellFailure } from '@/utils/failure'
import { takesPresets } from '../state'
import type { Bill, Check } from '../types'
import type { DateField, Named, PartyField, ShownField, TextField } from './types'
import { labelOf, namedIn, namedOf, partyOf } from './values'

type Choosable = Omit<PartyField, 'as' | 'choose' | 'icon'>

interface PartyPicker {
  route: KnownRoute
  /** Name and further members of its `selectOption`; a picker that is made for nothing else has none. */
  event?: string
  option?: Record<string, unknown>
}

export interface Party extends Choosable {
  picker: PartyPicker
}

/** A partner or warehouse, chosen on a screen of its own. */
export const party = ({ picker, ...field }: Party): PartyField => ({
  as: 'party',
  icon: 'search',
  required: true,
  hint: picker.event && '请输入',
  choose: () => pickParty(picker),
  ...field,
})

export async function pickParty({ route, event, option }: PartyPicker): Promise<Named | undefined> {
  const selectOption = { eventName: event, ...option }
  const picked = await pick(route, event ? { select: 'true', multiple: 'false', selectOption } : { flag: 'true' })
  const row = picked?.data[0]
  return row && namedOf(row)
}

interface Listed extends Choosable {
  list: (bill: Bill) => Choices<Named>
  /** The first one of the list is preset when the screen opens on a new bill, but not with 新建. */
  presetsFirst?: true
}

/** One of a list such as the staff or the accounts, chosen on a sheet. The list names a key that is stored alone. */
export function listed({ list, presetsFirst, ...declared }: Listed): PartyField {
  const { id, from } = declared

  async function presetFirst(bill: Bill): Promise<void> {
    const { parties } = bill.data
    const { soon, items } = list(bill)
    await soon()
    const [first] = items.value
    if (first && !parties[id]!.key && takesPresets(bill)) parties[id] = first
  }

  /** Without its name the bill isn't complete: the key would be saved again, and nobody would see it. */
  async function nameStored(bill: Bill): Promise<void> {
    const { parties } = bill.data
    if (parties[id]!.key) await list(bill).loaded()
    parties[id] = namedIn(list(bill), parties[id]!)
  }

  const field: PartyField = {
    as: 'party',
    icon: 'arrow-down',
    free: true,
    choose: (bill) => chooseNamed(list(bill), labelOf(field, bill), partyOf(bill, field).name),
    extra: {
      begun: (bill, how) => presetsFirst && how === 'opened' && presetFirst(bill),
      loaded: (bill) => !from.name && nameStored(bill),
    },
    ...declared,
  }
  return field
}

/** Waits for a list that the user has asked for. Gives undefined if it is lost, or he has gone on without it. */
export const itemsOf = <One>({ loaded, items }: Choices<One>, title: string): Promise<One[] | undefined> =>
  readToShow('加载中...', loaded).then(
    () => items.value,
    (failure: unknown) => tellFailure(failure, `${title}加载失败，请重试`),
  )

export async function chooseNamed(list: Choices<Named>, title: string, current?: string) {
  const items = await itemsOf(list, title)
  if (!items) return undefined
  const names = items.map(({ name }) => name)
  const at = await chooseOne(names, { title, current })
  return at === undefined ? undefined : items[at]
}

export const state: ShownField = {
  as: 'shown',
  id: 'state',
  label: '单据状态',
  show: ({ data }) => (data.mode === 'unknown' ? '' : approvalStates[data.approval].text),
  tone: ({ data }) => `var(--${approvalStates[data.approval].tone})`,
}

export const number: ShownField = {
  as: 'shown',
  id: 'code',
  label: '单号',
  wide: true,
  show: ({ data }) => data.code || (data.stored ? '' : '自动生成'),
}

export const date: DateField = {
  as: 'date',
  id: 'date',
  label: '单据日期',
  required: true,
  from: 'FFormDate',
  printedAs: 'FFormDate',
}

export const remark: TextField = {
  as: 'text',
  id: 'remark',
  label: '整单备注',
  wide: true,
  from: 'FRemark',
  printedAs: 'remark',
}

/** The label of what changes a debt has the red of debts, not that of required fields. */
export const debtRed = () => '#dc1a1a'

/** The same field, but it refuses the party that `other` holds. */
export const otherThan = (field: PartyField, other: PartyField, refuse: () => unknown): PartyField => ({
  ...field,
  async choose(bill) {
    const chosen = await field.choose(bill)
    if (!chosen || !sameKey(chosen.key, partyOf(bill, other).key)) return chosen
    refuse()
    return undefined
  },
})

/** A party that must be chosen first. */
export const need =
  (field: PartyField, text: string): Check =>
  (bill) =>
    partyOf(bill, field).key ? undefined : text

/** A bill that isn't saved without lines, and says so. */
export const needLines =
  (text: string): Check =>
  ({ lines }) =>
    lines.count ? undefined : text

/** Two parties that must not be the same. */
export const differ =
  (one: PartyField, other: PartyField, text: string): Check =>
  (bill) => {
    const { key } = partyOf(bill, one)
    return key && sameKey(key, partyOf(bill, other).key) ? text : undefined
  }
