import { perBill } from './perBill'
import type { Bill } from './types'

const onTheWay = perBill(() => new Set<unknown>())

/**
 * A save waits for this work, which fills the bill by itself, such as the address of a customer just chosen. If the
 * work fails, so does the save.
 */
export function beforeSave(bill: Bill, work: unknown): void {
  const all = onTheWay(bill)
  all.add(work)
  const end = () => all.delete(work)
  Promise.resolve(work).then(end, end)
}

/** Gives false when the lines aren't ready; the user has been told why. */
export async function isReady(bill: Bill): Promise<boolean> {
  if (!(await bill.lines.ready())) return false
  await Promise.all(onTheWay(bill))
  return true
}
