import { query, type Row } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import { quoted } from '@/utils/sql'
import type { Bill, Field } from '../types'

const columns = { address: 'FAddr', contact: 'FLinkMan', phone: 'FTel' }
type Part = keyof typeof columns

/** A customer with one address gets it at once; with several the user picks. */
export async function fillAddress({ data }: Bill, parts: readonly Part[] = ['address', 'contact', 'phone']) {
  const { key } = data.parties.customer!
  const before = { ...data.texts }
  const rows = await query('SelCustomerDeGoodsAddr.sql', 'IPHONE_Comm', { $rep_Organkey$: quoted(key) }).catch(
    () => undefined,
  )
  if (!rows || key !== data.parties.customer!.key) return
  // What was typed meanwhile stays.
  const untouched = parts.filter((part) => data.texts[part] === before[part])
  fill({ data }, rows.length === 1 ? rows[0] : undefined, untouched)
}

function fill({ data }: Pick<Bill, 'data'>, row: Row | undefined, parts: readonly Part[]): void {
  for (const part of parts) data.texts[part] = String(row?.[columns[part]] ?? '')
}

export const addressField: Field = {
  id: 'address',
  label: '送货地址',
  as: 'text',
  more: true,
  wide: true,
  column: 'FDeliveryAddr',
  async pick(bill) {
    const customer = bill.data.parties.customer!.key
    if (!customer) return alert('请选择客户')
    const picked = await pick('/pages-devovi/select/selectAddress', { customer })
    if (picked) fill(bill, picked.data[0], ['address', 'contact', 'phone'])
  },
}

export const phoneField: Field = { id: 'phone', label: '电话', as: 'text', keys: 'tel', more: true, column: 'FTel' }
export const contactField: Field = { id: 'contact', label: '联系人', as: 'text', more: true, column: 'FLinkMan' }
