import { markRaw } from 'vue'
import { makeCode, upCommData } from '@/api/comm'
import { alert, ask, toast, unlessGivenUp } from '@/components/dialogs'
import { outcomeOf, runSave, type Ending, type Outcome } from '@/saving/outcome'
import { reloadBelow } from '@/screens/stack'
import { isReady } from './beforeSave'
import { refresh } from './bill'
import { computedTotals } from './header/totals'
import { finishTexts } from './header/values'
import type { Changes } from './lines'
import { acceptVersion, learnKept, readHeader, recheck, stateOf } from './recheck'
import { saveRequest } from './saveRequest'
import { may } from './state'
import type { Bill } from './types'
import { isKept, noVersion, sameVersion, versionAfter, type Version } from './versions'

/**
 * Saves the bill, and gives true once it is stored. Only one save runs at a time, and nothing can be changed meanwhile.
 */
export async function save(bill: Bill): Promise<boolean> {
  const { data, lines, declared } = bill
  if (!may(bill, 'save')) return false
  if (!lines.count && declared.page.ignoresEmpty) return false
  if (!(await runSave(data, () => checkAndSend(bill)))) return false
  toast('保存成功', 'success')
  refresh(bill)
  if (data.unread) void learnKept(bill)
  return true
}

const refusal = (text: string) => () => alert(text, { confirm: '好的' })

async function checkAndSend(bill: Bill): Promise<Ending> {
  const { data, kind, lines, parts, declared } = bill
  if (!(await unlessGivenUp('保存中...', () => isReady(bill)))) return () => {}
  const failed = firstFailedCheck(bill)
  if (failed) return () => declared.page.tellFailedCheck(failed)
  if (lines.agreed && !(await lines.agreed())) return () => {}
  if (data.hidden && !(await mayLower(data.hidden))) return () => {}
  data.hidden = 0

  const unanswered = data.versions.length > 1
  const { header, version } = data.stored || unanswered ? await recheck(bill) : { version: noVersion }
  const state = header && stateOf(bill, header)
  const obstacle = state?.approval === 1 ? '当前单据已审核，无法保存' : acceptVersion(bill, version)
  if (obstacle) {
    // The list below still shows the bill as it was before another phone changed it.
    reloadBelow()
    return refusal(obstacle)
  }
  if (state && unanswered) await Promise.all(parts.map((part) => part.recover(data.formKey)))
  if (state) Object.assign(data, state, { stored: true })

  // The bill keeps its number, even if the save then fails.
  if (!data.code) {
    const taken = await makeCode(kind.codeRule)
    if ('refusal' in taken) return refusal(taken.refusal)
    data.code = taken.code
  }
  return send(bill, version)
}

const mayLower = (hidden: number) =>
  ask({
    text: `单据总数比明细多 ${hidden}，可能有款号无法显示。继续保存会按明细改写总数，请先联系启澜软件`,
    confirm: '继续保存',
  })

function firstFailedCheck(bill: Bill): string | undefined {
  for (const check of bill.declared.checks ?? []) {
    const text = check(bill)
    if (text) return text
  }
  return bill.lines.check()
}

async function send(bill: Bill, before: Version): Promise<Outcome> {
  const { data, parts } = bill
  finishTexts(bill)
  const changes = Object.assign({}, ...parts.map((part) => part.changes(data.formKey))) as Changes
  const storedTotals = computedTotals(bill)
  const request = saveRequest(bill, changes)
  const answer = upCommData(request)
  console.log('保存参数: ', request)
  const sent = versionAfter(bill, before, changes)
  let found: Version | undefined
  const outcome = await outcomeOf(
    async () => console.log('保存结果: ', await answer),
    async () => {
      const version = data.stored || (await readHeader(bill)) ? (await recheck(bill)).version : noVersion
      found = version
      // If no compared value has changed, this can't tell whether the rest has arrived.
      if (sameVersion(version, sent)) return sameVersion(before, sent) ? undefined : true
      if (data.versions.some((one) => sameVersion(one, version))) return false
      return isKept(bill, sent, version) || undefined
    },
  )
  if (outcome === 'done') {
    for (const part of parts) part.sent(changes)
    Object.assign(data, { storedTotals, stored: true, mode: 'saved', mayBeSaved: false })
    Object.assign(data, { versions: markRaw([found ?? sent]), unread: !found })
  } else {
    // The save may still arrive. And if the server refused a repetition, it has already stored the first one.
    data.versions = markRaw([...data.versions, sent])
    data.mayBeSaved ||= outcome === 'unknown' || !found
  }
  return outcome
}
