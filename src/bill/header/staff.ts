/*
 * Builds the header fields that name a member of staff, either as a party or as plain text. They
 * share the staff list held for the bill, and a bill begun other than by copying gets the
 * signed-in user as handler after waiting for that list.
 */
import { loadStaff } from '@/api/records'
import { sameKey } from '@/saving/records'
import { globalData } from '@/store/login'
import { choices } from '@/utils/choices'
import { perBill } from '../perBill'
import { may, takesPresets } from '../state'
import type { Bill } from '../types'
import { chooseNamed, listed } from './fields'
import type { PartyField, TextField } from './types'
import { namedOf, partyOf } from './values'

const staffOf = perBill(({ signal }) => choices(async () => (await loadStaff(undefined, { signal })).map(namedOf)))

/** The salesman. Most bills store only his name. */
export const salesman = (from: PartyField['from'], more?: { presetsFirst: true }) =>
  listed({ id: 'salesman', label: '业务员', more: true, list: staffOf, from, printedAs: 'FTracer', ...more })

/** A name that is typed, or taken from the staff. */
export const staffName = (field: { id: string; label: string; from: string }): TextField => ({
  as: 'text',
  more: true,
  trimmed: true,
  async pick(bill) {
    const chosen = await chooseNamed(staffOf(bill), field.label, bill.data.texts[field.id] ?? undefined)
    // The bill can change state while the sheet is open, so permission is checked after the
    // choice. Only the name is stored, without its key.
    if (chosen && may(bill, 'note')) bill.data.texts[field.id] = chosen.name
  },
  ...field,
})

export const handler = listed({
  id: 'handler',
  label: '经手人',
  more: true,
  kept: true,
  list: staffOf,
  from: { key: 'FHandlerKey', name: 'FHandlerName' },
  extra: { begun: (bill, how) => how !== 'copy' && presetHandler(bill) },
})

/** A new bill is handled by its user, if he is on the staff. */
async function presetHandler(bill: Bill): Promise<void> {
  const { FStaffKey: key, FStaffName: name } = globalData.userInfo
  if (!key || !name) return
  const { soon, items } = staffOf(bill)
  await soon()
  // These conditions are tested after the wait, since a handler may have been chosen meanwhile;
  // one that is already there stays.
  if (takesPresets(bill) && items.value.some((one) => sameKey(one.key, key)) && !partyOf(bill, handler).key) {
    bill.data.parties[handler.id] = { key, name, code: '' }
  }
}
