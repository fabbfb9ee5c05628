import { getUUID, type Row } from '@/api/comm'
import { recordKey } from '@/editor/columns'
import { setValue, valueOf } from '@/editor/form'
import type { Detail, Field, Form } from '@/editor/types'
import { plainKey } from '@/saving/records'
import AddressTable from './AddressTable.vue'

export interface Address {
  key: string
  contact: string
  phone: string
  place: string
  /** Hidden until the next save: the server may have it. */
  removed?: true
}

const addressOf = (row: Row): Address => ({
  key: String(row.FKey ?? getUUID()),
  contact: String(row.FLinkMan ?? ''),
  phone: String(row.FTel ?? ''),
  place: String(row.FAddr ?? ''),
})

const textsOf = ({ contact, phone, place }: Address) => ({
  FLinkMan: contact.trim(),
  FTel: phone.trim(),
  FAddr: place.trim(),
})

const isGone = ({ removed, contact, phone, place }: Address) => removed ?? !(contact + phone + place).trim()

/** A customer's delivery addresses, and their rows. The first new customer starts with a blank one. */
export function deliveryAddresses(): { field: Field<readonly Address[]>; rows: Detail } {
  const field: Field<readonly Address[]> = {
    view: AddressTable,
    label: '送货地址',
    blank: [addressOf({})],
    next: () => [],
    read: ({ lists }) => (lists?.get(field) ?? []).map(addressOf),
    settled: (list) => list.filter((address) => !isGone(address)),
    plain: (list) => list.map((address) => [plainKey(address.key), ...Object.values(textsOf(address))]).sort(),
  }
  const rows: Detail = {
    table: 'bas_DeliveryAddr',
    sorted: true,
    held: ({ lists }) => (lists?.get(field) ?? []).map(({ FKey }) => ({ id: plainKey(FKey), key: String(FKey) })),
    rows: (form) =>
      valueOf(form, field).map((address) => ({
        id: plainKey(address.key),
        key: address.key,
        gone: isGone(address),
        columns: { FMasterKey: recordKey, ...textsOf(address) },
      })),
  }
  return { field, rows }
}

export const addAddress = (form: Form, field: Field<readonly Address[]>) =>
  setValue(form, field, [...valueOf(form, field), addressOf({})])

export function changeAddress(form: Form, field: Field<readonly Address[]>, key: string, change: Partial<Address>) {
  const list = valueOf(form, field).map((address) => (address.key === key ? { ...address, ...change } : address))
  setValue(form, field, list)
}
