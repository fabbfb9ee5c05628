import { makeCode, upCommData } from '@/api/comm'
import { alert, hideLoading, loading, toast } from '@/components/dialogs'
import { reloadBelow } from '@/screens/stack'
import { isTold } from '@/utils/request'
import { computedTotals } from './bill'
import { readHeader, stateOf } from './life'
import { saveRequest } from './saveRequest'
import type { Bill, SentSets, Totals } from './types'

/** Bills whose last save got no answer, or not yet: the server may have done it or not. */
const uncertain = new WeakSet<Bill>()
const saving = new WeakSet<Bill>()

/** True once the bill is stored. One save at a time, however often the button is tapped. */
export async function save(bill: Bill): Promise<boolean> {
  const { data, lines, extras, declared } = bill
  if (data.mode === 'saved' || data.approval === 1 || saving.has(bill)) return false
  if (isEmpty(bill) && !declared.emptyText) return false
  saving.add(bill)
  loading('保存中...')
  try {
    if (lines.ready && !(await lines.ready())) return false
    const problem = data.incomplete || firstFault(bill) || (await changedElsewhere(bill))
    if (problem) return await refuse(problem)
    if (!data.code && !(await takeNumber(bill))) return false
    const sets: SentSets = {
      ...lines.changeSets(data.formKey),
      settlement: extras.settlement?.changeRows(data.formKey),
    }
    const totals = computedTotals(bill)
    uncertain.add(bill)
    await upCommData(saveRequest(bill, sets))
    uncertain.delete(bill)
    took(bill, sets, totals)
    return true
  } catch (failure) {
    // The other failures have been told by the request itself.
    if (!isTold(failure)) {
      void alert(`${JSON.stringify(failure)}\n输入的内容仍在，请检查网络后再次保存`, { title: '保存失败' })
    }
    return false
  } finally {
    saving.delete(bill)
    hideLoading()
  }
}

const isEmpty = ({ lines, extras, declared }: Bill) =>
  !lines.count && !(declared.settlementSuffices && extras.settlement?.count)

function firstFault(bill: Bill): string | undefined {
  const { declared, lines } = bill
  for (const check of declared.checks ?? []) {
    const fault = check(bill)
    if (fault) return fault
  }
  return isEmpty(bill) ? declared.emptyText : lines.check()
}

async function refuse(text: string): Promise<false> {
  hideLoading()
  await alert(text, { confirm: '好的' })
  return false
}

/** The number stays with the bill, also when the save then fails. */
async function takeNumber(bill: Bill): Promise<boolean> {
  try {
    bill.data.code = await makeCode(bill.kind.codeRule)
    return true
  } catch (failure) {
    const message = (failure as { __msg?: string } | undefined)?.__msg
    if (!message) throw failure
    return refuse(message)
  }
}

/** A stored bill may have been audited, reopened or deleted on another phone meanwhile. */
async function changedElsewhere(bill: Bill): Promise<string | undefined> {
  const { data, lines, extras } = bill
  if (!data.stored && !uncertain.has(bill)) return undefined
  const header = await readHeader(bill)
  if (!header) return data.stored ? '服务器上已没有当前单据，无法保存' : undefined
  const state = stateOf(header)
  if (state.approval === 1) return '当前单据已审核，无法保存'
  if (uncertain.has(bill)) await Promise.all([lines.settle(data.formKey), extras.settlement?.settle(data.formKey)])
  Object.assign(data, state, { stored: true })
  return undefined
}

function took({ data, lines, extras }: Bill, { settlement, ...sets }: SentSets, totals: Totals): void {
  lines.sent(sets)
  extras.settlement?.sent(settlement ?? [])
  Object.assign(data, { storedTotals: totals, stored: true, mode: 'saved', locked: false })
  reloadBelow()
  toast('保存成功', 'success')
  extras.refresh?.()
}
