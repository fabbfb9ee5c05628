/*
 * Opens a stored bill by reading its header and parts side by side, then shows it whole or as far
 * as it came. `data.formKey` tells which bill the screen is on, and answers for another bill are
 * dropped. `mode` goes from 'unknown' to 'arriving' when the header is in, and then to 'saved' or
 * 'partial'. Meanwhile `incomplete` holds the reason why the bill isn't whole, and only
 * `showWhole` empties it.
 */
import { markRaw } from 'vue'
import { alert, ask } from '@/components/dialogs'
import { readIntoScreen, readToShow } from '@/screens/reading'
import { reloadBelow } from '@/screens/stack'
import { Failure, Refusal } from '@/utils/failure'
import { stringIn, type Row } from '@/utils/rows'
import { emptyData, refresh } from './bill'
import { lacksFigures, storedTotals, theirTotals, wrongTotals } from './header/totals'
import { emptyValues, storedValues } from './header/values'
import { DataMissing } from './lines'
import { perBill } from './perBill'
import { readHeader, stateOf } from './recheck'
import type { Bill, BillData } from './types'
import { noVersion, versionOf, withHeader } from './versions'

const valuesOf = ({ declared }: Bill, header: Row) => ({
  ...storedValues(declared.header, header),
  storedTotals: storedTotals(declared, header),
})

const underway = '单据正在加载，请稍候'
const partly = '单据未完整加载，请重新打开'
const withoutFigures = '服务器没有给出单据的全部数字，当前单据只能查看'

/** Names the part of the bill that the server refused to give. It doesn't help to open the bill again. */
function refusedPart({ declared }: Bill, results: readonly PromiseSettledResult<unknown>[]): string | undefined {
  // The names below follow the order of the results in `loadBill`, header first: a refusal at
  // index 1 names 明细. Without a refusal the index is -1 and the name undefined.
  const at = results.findIndex((result) => result.status === 'rejected' && result.reason instanceof Refusal)
  const part = ['表头', '明细', declared.secondPane?.label][at]
  return part && `服务器没有给出单据的${part}，当前单据只能查看`
}

const headerOf = perBill(() => ({ coming: Promise.resolve<unknown>(undefined) }))

/** Waits until the bill's header has come or failed to come. Gives false when the user has gone on meanwhile. */
export const waitForHeader = (bill: Bill): Promise<boolean> =>
  readToShow('加载中...', () => headerOf(bill).coming).then(
    () => true,
    () => false,
  )

/** Opens a stored bill. The screen shows nothing of it until its header has arrived. */
export async function loadBill(bill: Bill, formKey: string): Promise<void> {
  const { data, parts, declared, signal } = bill
  const unseen: Partial<BillData> = { formKey, stored: true, mode: 'unknown', madeHere: false, incomplete: underway }
  // Must come before `loadHeader`, which reads `data.formKey` as soon as it is called. `unseen`
  // goes last to win over the empty values.
  Object.assign(data, emptyData(declared), emptyValues(declared.header, ''), unseen)
  const header = loadHeader(bill)
  // A failed header also ends the wait; the failure itself is dealt with through the results
  // below.
  headerOf(bill).coming = header.catch(() => {})
  // The parts start without waiting for the header, but get its promise in case they need it.
  const ofParts = parts.map((part) => part.load(formKey, header))
  const reading = readIntoScreen('加载中...', () => Promise.allSettled([header, ...ofParts]))
  const results = await reading.catch(() => undefined)
  if (!results) return
  const failures = results.filter((result) => result.status === 'rejected').map(({ reason }) => Failure.of(reason))
  // Nothing has failed in the second branch, so these awaits only unwrap values that are already
  // there.
  const version = failures.length
    ? noVersion
    : withHeader(bill, versionOf(bill, await Promise.all(ofParts)), await header)
  // 新建 was tapped, or the screen closed meanwhile.
  if (data.formKey !== formKey || signal.aborted) return
  Object.assign(data, { versions: markRaw([version]), unread: false })
  await (failures.length ? showPart(bill, failures, refusedPart(bill, results)) : showWhole(bill))
}

async function showPart(bill: Bill, failures: readonly Failure[], refused: string | undefined): Promise<void> {
  const { data } = bill
  const { formKey } = data
  const missing = failures.find((failure) => failure instanceof DataMissing)
  // The most telling reason wins: data that is missing for good, then a refused part, then the
  // general advice to open the bill again.
  data.incomplete = (missing?.forGood ? missing.message : refused) ?? partly
  // If the header itself failed to come, the mode is still 'unknown' and stays so.
  if (data.mode === 'arriving') data.mode = 'partial'
  refresh(bill)
  if (missing) return alert(missing.message, { title: '异常提示' })
  if (failures.every(({ isTold }) => isTold)) return
  // A retry starts over with every part, under the key noted before the question was asked.
  if (await ask({ text: '单据加载失败，请检查网络后重试', confirm: '重试' })) await loadBill(bill, formKey)
}

async function showWhole(bill: Bill): Promise<void> {
  const { data, lines, declared } = bill
  data.incomplete = ''
  if (data.mode === 'arriving') data.mode = 'saved'
  refresh(bill)
  data.theirTotals = theirTotals(bill)
  const wrong = wrongTotals(bill)
  // Without these numbers the app would work out wrong totals and save them.
  if (wrong.length && lacksFigures(bill)) {
    Object.assign(data, { incomplete: withoutFigures, mode: 'partial' })
    return alert(withoutFigures, { title: '异常提示' })
  }
  data.hidden = lines.hidden?.(data.storedTotals.quantity ?? 0) ?? 0
  if (lines.lacking) await alert(lines.lacking, { title: '异常提示' })
  if (wrong.length) await declared.page.tellWrongTotals(wrong)
}

async function loadHeader(bill: Bill): Promise<Row> {
  const { data, extras } = bill
  const { formKey } = data
  const row = await readHeader(bill)
  if (!row) {
    // Another phone has deleted it, and the list below still shows it.
    reloadBelow()
    throw new DataMissing('未获取到主表数据')
  }
  // The screen has moved on to another bill, whose data this row must not overwrite.
  if (data.formKey !== formKey) return row
  Object.assign(data, valuesOf(bill, row), stateOf(bill, row), { code: stringIn(row, 'FCode'), mode: 'arriving' })
  // An extra that fails makes the header count as failed, though its values are already in `data`;
  // the bill then ends as 'partial'.
  await Promise.all(extras.map((extra) => Promise.resolve(extra.loaded?.(bill, row))))
  return row
}
