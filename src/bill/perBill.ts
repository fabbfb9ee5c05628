import type { Bill } from './types'

/** Gives each open bill something of its own, which is made when it is first asked for. */
export function perBill<Own extends object>(make: (bill: Bill) => Own): (bill: Bill) => Own {
  const made = new WeakMap<Bill, Own>()
  return (bill) => {
    const own = made.get(bill) ?? make(bill)
    made.set(bill, own)
    return own
  }
}
