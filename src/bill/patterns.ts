import { alert, ask } from '@/components/dialogs'
import { applyDefaults } from './header/defaults'
import { mayForget, startAgain } from './life'
import { loadBill } from './loading'
import type { BillPage } from './types'

/** Bills whose lines are tables of goods: sales, transfers, receipts of goods, stock. */
export const tablePage: BillPage = {
  params: [10004, 13201, 13602],
  auditsAfterSave: true,
  ignoresEmpty: true,
  newIsAdded: false,
  capitalKey: false,
  badge: false,
  addsMissingState: true,
  rewritesStateKey: false,
  cloudPrintsWhileChanged: true,
  cloudRemark: '5008',
  cloudWait: '云打印中...',
  sendsFieldInfo: true,

  afterNew: applyDefaults,
  // 取消 undoes nothing here. A bill that was just begun loses its lines, and any other is locked.
  cancel({ data, parts }) {
    if (data.mode === 'added') for (const part of parts) part.removeAll()
    else data.mode = 'locked'
  },
  tellFailedCheck: (text) => alert(text, { confirm: '好的' }),
  tellWrongTotals: (texts) => alert(texts.join('\n')),
}

/** Bills whose lines are a plain list: money, cloth by the piece, simple orders. */
export const listPage: BillPage = {
  ...tablePage,
  params: [10002, 10004, 13201, 13602],
  ignoresEmpty: false,
  badge: true,
  addsMissingState: false,
  cloudPrintsWhileChanged: false,

  // Here 取消 undoes the changes: a stored bill is read again, and any other is begun anew.
  async cancel(bill) {
    if (bill.data.stored) await loadBill(bill, bill.data.formKey)
    else if (await mayForget(bill)) startAgain(bill)
  },
  tellFailedCheck: (text) => ask({ text }),
  async tellWrongTotals(texts) {
    for (const text of texts) await alert(text)
  },
}
