import { perBill } from './perBill'
import type { Bill } from './types'

/** What fills a bill in hand by itself, such as the address of a customer just chosen, and hasn't come yet. */
const onTheWay = perBill(() => new Set<unknown>())

/** A save waits for this, and isn't sent when it fails. */
export function beforeSave(bill: Bill, work: unknown): void {
  const all = onTheWay(bill)
  all.add(work)
  const end = () => all.delete(work)
  Promise.resolve(work).then(end, end)
}

export const readyToSave = (bill: Bill) => Promise.all(onTheWay(bill))
