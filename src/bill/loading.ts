import { markRaw } from 'vue'
import { query, type Row } from '@/api/comm'
import { alert, ask, loading } from '@/components/dialogs'
import type { Approval } from '@/utils/approval'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'
import { emptyData, refresh } from './bill'
import { storedTotals, wrongTotals } from './header/totals'
import { emptyValues, storedValues } from './header/values'
import { DataMissing } from './lines'
import type { Bill, BillData } from './types'
import { noVersion, sameVersion, versionOf, withHeader, type Version } from './versions'

/** The header of a bill as the server has it now; undefined when it has none. */
export async function readHeader({ declared: { load }, data, signal }: Bill): Promise<Row | undefined> {
  const [row] = await query(load.file, 'IPHONE_Bill', { ...load.params, $rep_key$: quoted(data.formKey) }, signal)
  return row
}

/** The bill's record of approval, which old bills may lack. */
export const stateOf = ({ declared }: Bill, header: Row) => ({
  approval: Number(header.FApproveState) as Approval,
  statusKey: String(header[declared.load.statusKey] ?? ''),
})

const valuesOf = ({ declared }: Bill, header: Row) => ({
  ...storedValues(declared.header, header),
  storedTotals: storedTotals(declared, header),
})

/** What the server holds now. The header comes last, so that its approval is as fresh as can be. */
export async function readStored(bill: Bill): Promise<{ header?: Row; version: Version }> {
  const ofParts = await Promise.all(bill.parts.map((part) => part.read(bill.data.formKey)))
  const reading = readHeader(bill)
  // While that is on its way.
  const version = versionOf(bill, ofParts)
  const header = await reading
  return { header, version: header ? withHeader(bill, version, header) : noVersion }
}

/** Why a stored bill may be neither saved nor audited: it isn't what this phone has loaded or sent. */
export function changedElsewhere({ data }: Bill, version: Version): string | undefined {
  if (data.stored && version === noVersion) return '服务器上已没有当前单据，无法保存'
  return data.versions.some((known) => sameVersion(known, version)) ? undefined : '当前单据已被其他人修改，请重新打开'
}

const underway = '单据正在加载，请稍候'
const partly = '单据未完整加载，请重新打开'

/** What the server refused to give; opening the bill again won't help. */
function refusedPart({ declared }: Bill, results: readonly PromiseSettledResult<unknown>[]): string | undefined {
  const at = results.findIndex((result) => result.status === 'rejected' && result.reason === undefined)
  const part = ['表头', '明细', declared.secondPane?.label][at]
  return part && `服务器没有给出单据的${part}，当前单据只能查看`
}

/** Opens a stored bill. Until its header has arrived, nothing on the screen tells of it. */
export async function loadBill(bill: Bill, formKey: string): Promise<void> {
  const { data, parts, declared, signal } = bill
  const unseen: Partial<BillData> = { formKey, stored: true, mode: 'unknown', begunHere: false, incomplete: underway }
  Object.assign(data, emptyData(declared), emptyValues(declared.header, ''), unseen)
  const endWait = loading('加载中...', signal)
  const header = loadHeader(bill)
  const ofParts = parts.map((part) => part.load(formKey, header))
  const results = await Promise.allSettled([header, ...ofParts])
  const failures = results.filter((result) => result.status === 'rejected').map(({ reason }) => reason as unknown)
  const version = failures.length
    ? noVersion
    : withHeader(bill, versionOf(bill, await Promise.all(ofParts)), await header)
  endWait()
  // 新建 was tapped, or the screen closed meanwhile.
  if (data.formKey !== formKey || signal.aborted) return
  const missing = failures.find((failure) => failure instanceof DataMissing)
  const lasting = missing?.forGood ? missing.message : refusedPart(bill, results)
  data.incomplete = lasting ?? (failures.length ? partly : '')
  if (data.mode === 'arriving') data.mode = failures.length ? 'partial' : 'saved'
  data.versions = markRaw([version])
  refresh(bill)
  if (missing) return alert(missing.message, { title: '异常提示' })
  if (failures.some((failure) => !isTold(failure))) {
    const again = await ask({ text: '单据加载失败，请检查网络后重试', confirm: '重试' })
    return again ? loadBill(bill, formKey) : undefined
  }
  const wrong = data.incomplete ? [] : wrongTotals(bill)
  if (wrong.length) await declared.page.tellWrongTotals(wrong)
}

async function loadHeader(bill: Bill): Promise<Row> {
  const { data, extras } = bill
  const { formKey } = data
  const row = await readHeader(bill)
  if (!row) throw new DataMissing('未获取到主表数据')
  if (data.formKey !== formKey) return row
  Object.assign(data, valuesOf(bill, row), stateOf(bill, row), { code: String(row.FCode ?? ''), mode: 'arriving' })
  await Promise.all(extras.map((extra) => Promise.resolve(extra.loaded?.(bill, row))))
  return row
}
