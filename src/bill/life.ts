import { getNowTime, query, type Row } from '@/api/comm'
import { alert, ask, hideLoading, loading } from '@/components/dialogs'
import type { Approval } from '@/utils/approval'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'
import { emptyData, totalsFault } from './bill'
import { applyDefaults } from './header/defaults'
import { LinesMissing } from './goods/types'
import type { Bill } from './types'

/** The header of a bill as the server has it now; undefined when it has none. */
export async function readHeader({ declared, data }: Bill) {
  const [file, params] = declared.load
  const [row] = await query(file, 'IPHONE_Bill', { ...params, $rep_key$: quoted(data.formKey) })
  return row
}

const underway = '单据正在加载，请稍候'
const partly = '单据未完整加载，请重新打开'

/** Opens a stored bill. Until everything has arrived it may be neither changed nor printed. */
export async function loadBill(bill: Bill, formKey: string): Promise<void> {
  const { data, lines, extras } = bill
  Object.assign(data, { formKey, stored: true, mode: 'saved', begunHere: false, incomplete: underway })
  loading('加载中...', false)
  const results = await Promise.allSettled([loadHeader(bill), lines.load(formKey), extras.settlement?.load(formKey)])
  hideLoading()
  // 新建 was tapped meanwhile.
  if (data.formKey !== formKey) return
  const failures = results.filter((result) => result.status === 'rejected').map(({ reason }) => reason as unknown)
  data.incomplete = failures.length ? partly : ''
  extras.refresh?.()
  const missing = failures.find((failure) => failure instanceof LinesMissing)
  if (missing) return alert(missing.message, { title: '异常提示' })
  if (failures.some((failure) => !isTold(failure))) {
    const again = await ask({ text: '单据加载失败，请检查网络后重试', confirm: '重试' })
    return again ? loadBill(bill, formKey) : undefined
  }
  const fault = data.incomplete ? '' : totalsFault(bill)
  if (fault) await alert(fault)
}

async function loadHeader(bill: Bill): Promise<void> {
  const { data, declared, extras } = bill
  const { formKey } = data
  const row = await readHeader(bill)
  if (data.formKey !== formKey) return
  if (!row) throw new LinesMissing('未获取到主表数据')
  const text = (column: string | undefined) => (column && row[column] !== undefined ? String(row[column] ?? '') : '')
  for (const field of declared.header) {
    const column = field.from ?? (typeof field.column === 'string' ? field.column : field.column?.[0])
    if (field.as === 'party') {
      data.parties[field.id] = { key: text(field.from), name: text(field.names.name), code: text(field.names.code) }
    } else if (field.as === 'date') {
      if (field.free) data.texts[field.id] = dateOf(text(column)) || null
      else data.date = dateOf(text(column))
    } else if (field.as !== 'shown' && column) {
      data.texts[field.id] = row[column] === null ? null : text(column)
    }
  }
  data.code = text('FCode')
  Object.assign(data, stateOf(row))
  data.storedTotals = { quantity: Number(row.FTotalNum), money: Number(row.FTotalMoney) }
  extras.loaded?.(row)
}

/** The bill's record of approval, which old bills may lack. */
export const stateOf = (header: Row) => ({
  approval: Number(header.FApproveState) as Approval,
  statusKey: String(header.FKey ?? ''),
})

/** The server's 2024-03-05 14:07.09.123 as the bill keeps it. */
const dateOf = (text: string) => text.replace('.', ':').split('.')[0]!

/** 新建 on a saved bill: the screen starts again. */
export function beginNew(bill: Bill): void {
  const { data, declared, lines, extras } = bill
  if (data.mode !== 'saved') return
  const fresh = emptyData(declared)
  for (const field of declared.header) {
    if (field.as === 'party' && field.kept) fresh.parties[field.id] = data.parties[field.id]!
  }
  Object.assign(data, fresh, { mode: declared.newIsAdded ? 'added' : 'editing' })
  lines.clear()
  extras.settlement?.clear()
  extras.begun?.('new')
  if (declared.newWithoutDefaults) extras.refresh?.()
  else void applyDefaults(bill)
}

/** 修改: a saved bill that isn't audited can be changed again. */
export async function modify({ data }: Bill): Promise<void> {
  if (data.mode !== 'saved' || data.approval === 1) return
  if (data.incomplete) return alert(data.incomplete)
  data.mode = 'editing'
  data.locked = false
}

/** 取消 undoes nothing: it takes the lines of a bill just begun, and shuts those of another. */
export async function cancel({ data, lines, extras }: Bill): Promise<void> {
  if (data.mode === 'saved' || !(await ask({ text: '是否取消当前编辑操作?' }))) return
  if (data.mode !== 'added') return void (data.locked = true)
  lines.removeAll()
  extras.settlement?.removeAll()
}

/** 复制为新单: the copy is read first and takes the source's place in one step. */
export async function copyAsNew(bill: Bill): Promise<void> {
  const { data, lines, extras } = bill
  if (data.incomplete) return alert(data.incomplete)
  loading('复制中...')
  try {
    const place = await lines.copy(data.formKey)
    const { formKey, statusKey } = emptyData(bill.declared)
    Object.assign(data, { formKey, statusKey, code: '', date: getNowTime(), approval: 0, stored: false })
    Object.assign(data, { mode: 'editing', locked: false, begunHere: true })
    place()
    extras.settlement?.copied()
    extras.begun?.('copy')
    extras.refresh?.()
  } catch (failure) {
    if (failure instanceof LinesMissing) void alert(failure.message, { title: '异常提示' })
    else if (!isTold(failure)) void alert('复制失败，请检查网络后重试')
  } finally {
    hideLoading()
  }
}
