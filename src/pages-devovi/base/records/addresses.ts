import { getUUID } from '@/api/comm'
import { recordKey } from '@/editor/columns'
import { setValue, valueOf } from '@/editor/form'
import type { Detail, Field, Form } from '@/editor/types'
import { plainKey, sameKey } from '@/saving/records'
import { stringIn, type Row } from '@/utils/rows'
import AddressTable from './AddressTable.vue'

export interface Address {
  key: string
  /** This and the next two are undefined where the reply lacks their column. */
  contact?: string
  phone?: string
  place?: string
  /** The user has removed the address. It is only hidden until the next save, since the server may have it. */
  removed?: true
}

const newAddress = (): Address => ({ key: getUUID(), contact: '', phone: '', place: '' })

function addressOf(row: Row): Address {
  const textIn = (column: string) => (row[column] === undefined ? undefined : stringIn(row, column))
  return { key: stringIn(row, 'FKey'), contact: textIn('FLinkMan'), phone: textIn('FTel'), place: textIn('FAddr') }
}

const textsOf = ({ contact, phone, place }: Address) => ({
  FLinkMan: contact?.trim(),
  FTel: phone?.trim(),
  FAddr: place?.trim(),
})

const isGone = (address: Address) => address.removed ?? Object.values(textsOf(address)).every((text) => text === '')

/**
 * The field for a customer's delivery addresses, and their rows. The first new customer starts with a blank address.
 */
export function deliveryAddresses(): { field: Field<readonly Address[]>; rows: Detail } {
  const field: Field<readonly Address[]> = {
    view: AddressTable,
    label: '送货地址',
    blank: [newAddress()],
    next: () => [],
    read: ({ lists }) => (lists?.get(field) ?? []).map(addressOf),
    settled: (list) => list.filter((address) => !isGone(address)),
    respelled: true,
    plain: (list) => list.map((address) => [plainKey(address.key), ...Object.values(textsOf(address))]).sort(),
  }
  const rows: Detail = {
    table: 'bas_DeliveryAddr',
    sorted: true,
    storedKeys: ({ lists }) => (lists?.get(field) ?? []).map(addressOf).map(({ key }) => ({ id: plainKey(key), key })),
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
  setValue(form, field, [...valueOf(form, field), newAddress()])

export function changeAddress(form: Form, field: Field<readonly Address[]>, key: string, change: Partial<Address>) {
  const list = valueOf(form, field).map((address) => (sameKey(address.key, key) ? { ...address, ...change } : address))
  setValue(form, field, list)
}
