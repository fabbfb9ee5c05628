import { date, money, need, number, party, quantity, remark, state } from '../header/fields'
import type { Bill, BillDeclaration, Extras, Field } from '../types'
import { addressField, contactField, fillAddress, phoneField } from './address'
import { oddMoney, oddMoneyIsNegative, otherMoney } from './amounts'
import { customerBalance } from '../header/balance'
import { customerField } from './customer'
import { staffFields } from '../header/staff'

interface Sales {
  /** Columns of the header's reply and record that differ between orders and shipments. */
  customerName: string
  customer?: readonly string[]
  tracer: { column: string; from: string }
  /** The kind under which the balance is asked, where it isn't the bill's own. */
  balanceKind?: string
  /** What a customer's only address fills. */
  fills?: Parameters<typeof fillAddress>[1]
}

/** What all bills with a customer share: balance, address, salesman and handler. */
export function sales({ customerName, customer, tracer, balanceKind, fills }: Sales) {
  const balance = customerBalance(balanceKind)
  const staff = staffFields(tracer)

  const customerBox = customerField(customerName, (bill) => {
    void balance.refresh(bill)
    void fillAddress(bill, fills)
  })
  if (customer) customerBox.column = customer

  const extras = (bill: Bill): Extras => ({
    refresh: () => void balance.refresh(bill),
    begun: (why) => void (why === 'new' && staff.preset(bill)),
  })

  const printed = ({ data }: Bill): ReturnType<BillDeclaration['print']> => ({
    FClientName: data.parties.customer!.name,
    store: data.parties.store!.name,
    FTracer: data.parties.tracer!.name,
    FLinkMan: data.texts.contact ?? '',
    FTel: data.texts.phone ?? '',
    FDeliveryAddr: data.texts.address ?? '',
    OtherMoney: data.texts.otherMoney ?? '',
    ...balance.printed(),
  })

  const [tracerField, handlerField] = staff.fields as [Field, Field]
  return {
    fields: {
      customer: customerBox,
      balance: balance.fields,
      tracer: tracerField,
      handler: handlerField,
      phone: phoneField,
      contact: contactField,
      address: addressField,
      otherMoney,
      oddMoney,
    },
    extras,
    printed,
  }
}

/** The first pane is alike on all of them; the second is theirs. */
export const salesHeader = ({ customer, balance }: Fields, store: Field, more: readonly Field[]): Field[] => [
  customer,
  state(),
  store,
  number(),
  quantity(),
  money(),
  date(),
  ...balance,
  ...more,
  remark(true),
]

export const salesChecks = [need('customer', '请选择客户'), need('store', '请选择仓库'), oddMoneyIsNegative]

type Fields = ReturnType<typeof sales>['fields']

/** The warehouse of a sales bill. */
export const salesStore = (options: Pick<Extract<Field, { as: 'party' }>, 'from' | 'names' | 'column' | 'standard'>) =>
  party('store', '仓库', { picker: '/pages-devovi/base/store', event: 'storeData', ...options })
