import { makeCode, upCommData } from '@/api/comm'
import { alert, hideLoading, loading, toast } from '@/components/dialogs'
import { reloadBelow } from '@/screens/stack'
import { isTold } from '@/utils/request'
import { computedTotals } from './bill'
import { incompleteText, readHeader } from './life'
import { saveRequest } from './request'
import type { Approval } from './kinds'
import type { Bill, SentSets } from './types'

/** Saves that got no answer: the server may have done them or not. */
const unanswered = new WeakMap<Bill, SentSets>()
const saving = new WeakSet<Bill>()

/** True once the bill is stored. One save at a time, however often the button is tapped. */
export async function save(bill: Bill): Promise<boolean> {
  const { data, lines, extras, declared } = bill
  if (data.mode === 'saved' || data.approval === 1 || saving.has(bill)) return false
  if (isEmpty(bill) && !declared.emptyText) return false
  saving.add(bill)
  loading('保存中...')
  try {
    const problem = data.incomplete ? incompleteText : firstFault(bill)
    if (problem) return await refuse(problem)
    await settleUnanswered(bill)
    const elsewhere = await changedElsewhere(bill)
    if (elsewhere) return await refuse(elsewhere)
    if (!data.code && !(await takeNumber(bill))) return false
    const sets: SentSets = {
      ...lines.changeSets(data.formKey),
      settlement: extras.settlement?.changeRows(data.formKey),
    }
    const totals = computedTotals(bill)
    await send(bill, sets)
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

async function send(bill: Bill, sets: SentSets): Promise<void> {
  unanswered.set(bill, sets)
  try {
    await upCommData(saveRequest(bill, sets))
  } catch (failure) {
    // Refused by the server, which has therefore written nothing; anything else leaves the question open.
    if (failure === undefined) unanswered.delete(bill)
    throw failure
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
  const { data } = bill
  if (!data.stored) return undefined
  const header = await readHeader(bill)
  if (!header) return '服务器上已没有当前单据，无法保存'
  const approval = Number(header.FApproveState)
  if (approval === 1) return '当前单据已审核，无法保存'
  data.approval = approval as Approval
  return undefined
}

/** What an unanswered save did write must not be inserted again. */
async function settleUnanswered(bill: Bill): Promise<void> {
  const sets = unanswered.get(bill)
  if (!sets) return
  if (await wasStored(bill, sets)) {
    bill.data.stored = true
    taken(bill, sets)
  }
  unanswered.delete(bill)
}

async function wasStored(bill: Bill, sets: SentSets): Promise<boolean> {
  if (!bill.data.stored) return (await readHeader(bill)) !== undefined
  return (await bill.lines.hasStored?.(bill.data.formKey, sets)) ?? false
}

function taken({ lines, extras }: Bill, { settlement, ...sets }: SentSets): void {
  lines.sent(sets)
  extras.settlement?.sent(settlement ?? [])
}

function took(bill: Bill, sets: SentSets, totals: Bill['data']['storedTotals']): void {
  const { data, extras } = bill
  unanswered.delete(bill)
  taken(bill, sets)
  Object.assign(data, { storedTotals: totals, stored: true, mode: 'saved', locked: false })
  reloadBelow()
  toast('保存成功', 'success')
  extras.refresh?.()
}
