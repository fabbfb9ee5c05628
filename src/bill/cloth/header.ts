import { ask } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import { sameKey } from '@/saving/records'
import { plainNumber } from '@/utils/numbers'
import { author } from '../header/columns'
import { number, party, remark } from '../header/fields'
import { salesman } from '../header/staff'
import { money, quantity, shownTotal } from '../header/totals'
import type { PartyField, ShownField, TextField, Total } from '../header/types'
import { namedOf, partyOf } from '../header/values'
import { listPage } from '../patterns'
import { changeFields } from '../perCustomer'
import type { BillPage } from '../types'

/** The fields that all cloth bills are made of. */

export const clothPage: BillPage = { ...listPage, addsMissingState: true }

export const supplierNamedIn = (name: string) =>
  party({
    picker: { route: '/pages/select/selectSuppiler' },
    id: 'supplier',
    label: '供应商',
    wide: true,
    from: { key: 'FOrganKey', name },
    standard: { type: 'supplier', stem: 'FOrgan' },
    printedAs: 'FClientName',
  })

export const buyer = (name: string): PartyField => ({ ...salesman({ name }), label: '采购员', wide: true })

export const code: ShownField = { ...number, required: true }

export const billRemark: TextField = { ...remark, more: true }

export const phone: TextField = {
  as: 'text',
  id: 'phone',
  label: '电话',
  keys: 'tel',
  more: true,
  trimmed: true,
  from: 'FTel',
  printedAs: 'FTel',
}

/**
 * One of the customer's addresses, never typed. It fills other fields from these columns of its row; another customer
 * empties them all until the former one is back.
 */
export const address = (customer: PartyField, fills: Readonly<Record<string, TextField>>): PartyField => ({
  as: 'party',
  icon: 'arrow-down',
  id: 'address',
  label: '送货地址',
  more: true,
  wide: true,
  from: { name: 'FDeliveryAddr' },
  printedAs: 'FDeliveryAddr',
  async choose(bill) {
    const { key } = partyOf(bill, customer)
    if (!key) return void ask({ text: '请先选择客户' })
    const row = (await pick('/pages-devovi/select/selectAddress', { customer: key, flag: 'true' }))?.data[0]
    if (!row) return undefined
    for (const [column, { id }] of Object.entries(fills)) bill.data.texts[id] = String(row[column] ?? '')
    // The customer was chosen anew with his address, so a default value that comes late doesn't replace him.
    bill.data.parties[customer.id] = partyOf(bill, customer)
    return namedOf({ FName: row.FAddr })
  },
  extra: {
    chosen(bill, { id }, former) {
      const change = { left: former.key, chosen: partyOf(bill, customer).key }
      if (id !== customer.id || !former.key || sameKey(change.left, change.chosen)) return
      changeFields(bill, change, [{ as: 'party', id: 'address' }, ...Object.values(fills)])
    },
  },
})

export const maker = author('127.0.0.1')

interface Totals {
  quantity: Pick<Total, 'decimals'>
  money: Pick<Total, 'decimals' | 'plus'>
  /** The column that stores the pieces, where there is one. */
  pieces?: string
}

/** Quantity, pieces and money; the first two are shown in one field. */
export function clothTotals(declared: Totals) {
  const mismatch = '当前单据总匹数数据有误，请联系启澜软件！'
  const totals = {
    quantity: { ...quantity, ...declared.quantity, printedAs: 'sumNumber' },
    pieces: {
      as: 'total',
      id: 'pieces',
      label: '总匹数',
      printedAs: 'sumPieces',
      decimals: () => 2,
      stored: declared.pieces === undefined ? undefined : { column: declared.pieces, mismatch },
    },
    money: { ...money, ...declared.money, label: '总金额' },
  } satisfies Record<string, Total>
  const counted: ShownField = {
    as: 'shown',
    id: 'counted',
    label: '总数量',
    show: (bill) =>
      `${plainNumber(shownTotal(bill, totals.quantity))} (${plainNumber(shownTotal(bill, totals.pieces))})匹`,
  }
  return { ...totals, all: Object.values<Total>(totals), fields: [counted, totals.money] }
}
