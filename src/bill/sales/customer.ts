/*
 * Ties the priced customer to bills of goods: a change of customer first moves the lines' orders
 * from the former key to the new one, then starts repricing without waiting for it.
 */
import { goodsOf } from '../goods'
import { partyOf } from '../header/values'
import type { Bill } from '../types'
import { pricedCustomer } from './pricedCustomer'

/** The customer of a sales bill of goods. */
export const customer = pricedCustomer({
  from: { key: 'FOrganKey', name: 'FKHName' },
  asks: ({ data, lines }) => data.madeHere && lines.count > 0,
  changed(bill, reloads, former) {
    const lines = goodsOf(bill)
    lines.changeOrders({ left: former.key, chosen: customerOf(bill).key })
    if (reloads) void lines.reprice()
  },
})

export const customerOf = (bill: Bill) => partyOf(bill, customer)
