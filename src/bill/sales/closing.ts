/*
 * Offers to close a customer order or to reopen it, whichever fits the closed flag kept for each
 * bill. The flag comes from the header when a bill is loaded and is false when one is begun. The
 * update itself goes through runOnBill, with checks that read the header again from the server.
 */
import { runUpdate } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { attempt } from '../actions'
import { perBill } from '../perBill'
import { runOnBill } from '../procedures'
import { readHeader } from '../recheck'
import type { Bill, Extra } from '../types'

const orderOf = perBill(() => ({ closed: false }))

const closing = { action: '结案', file: 'CustomerOrder_Close.Sql', wanted: true }
const reopening = { action: '反结案', file: 'CustomerOrder_AntiClose.Sql', wanted: false }

async function closeOrReopen(bill: Bill, { action, file, wanted }: typeof closing): Promise<void> {
  const write = () => runUpdate(file, 'IPHONE_Bill', { $rep_key$: quoted(bill.data.formKey) })
  const isDone = async () => isClosed(await readHeader(bill)) === wanted
  // Another phone may have done it meanwhile.
  async function obstacle(): Promise<string | undefined> {
    if (!(await isDone())) return undefined
    // Nothing is written in this case, but the flag has to follow the server, so that the sheet
    // offers the opposite action next.
    orderOf(bill).closed = wanted
    return `当前单据已${action}`
  }
  // The flag changes only after a truthy result; otherwise the sheet keeps offering the same
  // action.
  if (await runOnBill(action, write, { obstacle, isDone })) orderOf(bill).closed = wanted
}

const isClosed = (header: Row | undefined) => header !== undefined && toNumber(header.FClosed) === 1

/** 结案 and 反结案 of customer orders. */
export const orderClosing: Extra = {
  sheet(bill) {
    const step = orderOf(bill).closed ? reopening : closing
    return [{ label: step.action, run: () => attempt(bill, 'close', () => closeOrReopen(bill, step)) }]
  },
  loaded: (bill, header) => (orderOf(bill).closed = isClosed(header)),
  begun: (bill) => (orderOf(bill).closed = false),
}
