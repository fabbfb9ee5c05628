import { upCommData } from '@/api/comm'
import { alert, hideLoading, loading, toast } from '@/components/dialogs'
import { tellFailedSave } from '@/saving/failure'
import { takeNumber } from '@/saving/number'
import { reloadBelow } from '@/screens/stack'
import { refresh } from './bill'
import { computedTotals } from './header/totals'
import type { Changes } from './lines'
import { readHeader, stateOf } from './loading'
import { saveRequest } from './saveRequest'
import type { Bill } from './types'

/** Bills whose last save got no answer, or not yet: the server may have done it or not. */
const uncertain = new WeakSet<Bill>()
const saving = new WeakSet<Bill>()

/** True once the bill is stored. One save at a time, however often the button is tapped. */
export async function save(bill: Bill): Promise<boolean> {
  const { data, lines, parts, declared } = bill
  if (data.mode === 'saved' || data.approval === 1 || saving.has(bill)) return false
  if (!lines.count && declared.page.ignoresEmpty) return false
  saving.add(bill)
  loading('保存中...')
  try {
    if (lines.ready && !(await lines.ready())) return false
    const failed = data.incomplete || firstFailedCheck(bill)
    if (failed) return await refuse(() => declared.page.tellFailedCheck(failed))
    const obstacle = (await changedElsewhere(bill)) ?? (await numberRefused(bill))
    if (obstacle) return await refuse(() => alert(obstacle, { confirm: '好的' }))
    const changes = Object.assign({}, ...parts.map((part) => part.changes(data.formKey))) as Changes
    const storedTotals = computedTotals(bill)
    uncertain.add(bill)
    await upCommData(saveRequest(bill, changes))
    uncertain.delete(bill)
    for (const part of parts) part.sent(changes)
    Object.assign(data, { storedTotals, stored: true, mode: 'saved', locked: false })
    reloadBelow()
    toast('保存成功', 'success')
    refresh(bill)
    return true
  } catch (failure) {
    tellFailedSave(failure)
    return false
  } finally {
    saving.delete(bill)
    hideLoading()
  }
}

function firstFailedCheck(bill: Bill): string | undefined {
  for (const check of bill.declared.checks ?? []) {
    const text = check(bill)
    if (text) return text
  }
  return bill.lines.check()
}

async function refuse(tell: () => Promise<unknown>): Promise<false> {
  hideLoading()
  await tell()
  return false
}

/** The number stays with the bill, also when the save then fails. */
async function numberRefused({ data, kind }: Bill): Promise<string | undefined> {
  if (data.code) return undefined
  const taken = await takeNumber(kind.codeRule)
  if ('refusal' in taken) return taken.refusal
  data.code = taken.code
  return undefined
}

/** A stored bill may have been audited, reopened or deleted on another phone meanwhile. */
async function changedElsewhere(bill: Bill): Promise<string | undefined> {
  const { data, parts } = bill
  if (!data.stored && !uncertain.has(bill)) return undefined
  const header = await readHeader(bill)
  if (!header) return data.stored ? '服务器上已没有当前单据，无法保存' : undefined
  const state = stateOf(bill, header)
  if (state.approval === 1) return '当前单据已审核，无法保存'
  if (uncertain.has(bill)) await Promise.all(parts.map((part) => part.recover(data.formKey)))
  Object.assign(data, state, { stored: true })
  return undefined
}
