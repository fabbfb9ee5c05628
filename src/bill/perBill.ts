import type { Bill } from './types'

/** Something that each open bill has its own of, made when it is first asked for. */
export function perBill<Own extends object>(make: (bill: Bill) => Own): (bill: Bill) => Own {
  const made = new WeakMap<Bill, Own>()
  return (bill) => {
    const own = made.get(bill) ?? make(bill)
    made.set(bill, own)
    return own
  }
}
