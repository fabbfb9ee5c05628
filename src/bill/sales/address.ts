import { query } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import { sameKey } from '@/saving/records'
import { Failure, tellFailure } from '@/utils/failure'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { endingWithAny, unlessAbandoned, useTurns } from '@/utils/waiting'
import type { TextField } from '../header/types'
import { perBill } from '../perBill'
import { changeFields } from '../perCustomer'
import { inHand } from '../state'
import type { Bill, Extra } from '../types'
import { customer, customerOf } from './customer'

export const address: TextField = {
  as: 'text',
  id: 'address',
  label: '送货地址',
  more: true,
  wide: true,
  from: 'FDeliveryAddr',
  printedAs: 'FDeliveryAddr',
  async pick(bill) {
    const { key } = customerOf(bill)
    if (!key) return alert('请选择客户')
    const picked = await pick('/pages-devovi/select/selectAddress', { customer: key })
    if (picked) fill(bill, picked.data[0], [address, contact, phone])
  },
}

export const contact: TextField = {
  as: 'text',
  id: 'contact',
  label: '联系人',
  more: true,
  from: 'FLinkMan',
  printedAs: 'FLinkMan',
}

export const phone: TextField = {
  as: 'text',
  id: 'phone',
  label: '电话',
  keys: 'tel',
  more: true,
  from: 'FTel',
  printedAs: 'FTel',
}

/** The columns in which a row of the customer's addresses has them. */
const columns = { [address.id]: 'FAddr', [contact.id]: 'FLinkMan', [phone.id]: 'FTel' }

function fill({ data }: Bill, row: Row | undefined, fields: readonly TextField[]): void {
  for (const { id } of fields) data.texts[id] = String(row?.[columns[id]!] ?? '')
}

/** An empty text can be filled. One that a stored bill's reply didn't bring is unknown. */
const emptyOnes = ({ data }: Bill, fields: readonly TextField[]) =>
  fields.filter(({ id }) => data.texts[id] === '' || data.texts[id] === null)

/** If a customer has one address, it is filled in at once. If he has several, the user picks one. */
export const addressOfCustomer = (fields = [address, contact, phone]): Extra => ({
  chosen(bill, { id }, former) {
    if (id !== customer.id) return
    const change = { left: former.key, chosen: customerOf(bill).key }
    if (!sameKey(change.left, change.chosen)) {
      // The former customer's address goes with him, also while it is still asked for.
      turnsOf(bill).next()
      changeFields(bill, change, former.key ? [address, contact, phone] : fields)
    }
    // An address that stands there stays, with what stands beside it.
    return emptyOnes(bill, [address]).length ? fillAddress(bill, fields) : undefined
  },
})

/** Each question ends the one before, because that customer is no longer chosen. */
const turnsOf = perBill(() => ({ next: useTurns() }))

const unread = '客户地址读取失败，请在“拓展”中选择或填写'

async function fillAddress(bill: Bill, fields: readonly TextField[]): Promise<void> {
  const signal = endingWithAny(bill.signal, turnsOf(bill).next())
  const params = { $rep_Organkey$: quoted(customerOf(bill).key) }
  const reading = query('SelCustomerDeGoodsAddr.sql', 'IPHONE_Comm', params, { signal })
  const rows = await unlessAbandoned(signal, reading).catch((failure: unknown) => {
    // The user has typed all that it would have filled in.
    if (signal.aborted || !emptyOnes(bill, fields).length) return []
    // If a save waits for this, it tells the user both that and that nothing was saved.
    if (bill.data.saving) throw new Failure(unread)
    tellFailure(failure, unread)
    return []
  })
  if (rows.length !== 1 || !inHand(bill)) return
  // What the user has typed meanwhile stays.
  fill(bill, rows[0], emptyOnes(bill, fields))
}
