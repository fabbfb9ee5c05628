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

/**
 * Gives false when the lines aren't ready; the user has been told why, and isn't kept waiting for the rest. All is
 * awaited from the start, so that nothing is lost unheard while the lines still wait.
 */
export function isReady(bill: Bill): Promise<boolean> {
  const lines = bill.lines.ready()
  const all = Promise.all(onTheWay(bill)).then(() => lines)
  return Promise.race([all, lines.then((areReady) => areReady && all)])
}
