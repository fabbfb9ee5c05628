import { runUpdate } from '@/api/comm'
import { toast, whileLoading } from '@/components/dialogs'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'
import { perBill } from '../perBill'
import type { Bill, Extra } from '../types'

const orderOf = perBill(() => ({ closed: false }))

const closing = { action: '结案', file: 'CustomerOrder_Close.Sql' }
const reopening = { action: '反结案', file: 'CustomerOrder_AntiClose.Sql' }
const nextStep = (bill: Bill) => (orderOf(bill).closed ? reopening : closing)

async function turn(bill: Bill): Promise<void> {
  if (bill.data.approval !== 1) return toast('请先审核')
  const step = nextStep(bill)
  const { action, file } = step
  try {
    await whileLoading(`${action}中`, () => runUpdate(file, 'IPHONE_Bill', { $rep_key$: quoted(bill.data.formKey) }))
  } catch (failure) {
    if (!isTold(failure)) toast(`${action}失败，请检查网络后重试`)
    return
  }
  orderOf(bill).closed = step === closing
  toast(`${action}成功`, 'success')
}

/** 结案 and 反结案 of customer orders. */
export const orderClosing: Extra = {
  sheet: (bill) => [{ label: nextStep(bill).action, run: () => turn(bill) }],
  loaded: (bill, header) => (orderOf(bill).closed = Number(header.FClosed) === 1),
  begun: (bill) => (orderOf(bill).closed = false),
}
