import { query, type Row } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import { quoted } from '@/utils/sql'
import type { TextField } from '../header/types'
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

/** Where a row of the customer's addresses has them. */
const columns = { [address.id]: 'FAddr', [contact.id]: 'FLinkMan', [phone.id]: 'FTel' }

function fill({ data }: Bill, row: Row | undefined, fields: readonly TextField[]): void {
  for (const { id } of fields) data.texts[id] = String(row?.[columns[id]!] ?? '')
}

/** A customer with one address gets it at once; with several the user picks. */
export const addressOfCustomer = (fields = [address, contact, phone]): Extra => ({
  chosen: (bill, { id }) => void (id === customer.id && fillAddress(bill, fields)),
})

async function fillAddress(bill: Bill, fields: readonly TextField[]): Promise<void> {
  const { key } = customerOf(bill)
  const before = { ...bill.data.texts }
  const rows = await query('SelCustomerDeGoodsAddr.sql', 'IPHONE_Comm', { $rep_Organkey$: quoted(key) }).catch(
    () => undefined,
  )
  if (!rows || key !== customerOf(bill).key) return
  // What was typed meanwhile stays.
  const untouched = fields.filter(({ id }) => bill.data.texts[id] === before[id])
  fill(bill, rows.length === 1 ? rows[0] : undefined, untouched)
}
