import { query, type Row } from '@/api/comm'
import { alert, ask, hideLoading, loading } from '@/components/dialogs'
import type { Approval } from '@/utils/approval'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'
import { refresh } from './bill'
import { storedTotals, wrongTotals } from './header/totals'
import { storedValues } from './header/values'
import { DataMissing } from './lines'
import type { Bill } from './types'

/** The header of a bill as the server has it now; undefined when it has none. */
export async function readHeader({ declared: { load }, data }: Bill): Promise<Row | undefined> {
  const [row] = await query(load.file, 'IPHONE_Bill', { ...load.params, $rep_key$: quoted(data.formKey) })
  return row
}

/** The bill's record of approval, which old bills may lack. */
export const stateOf = ({ declared }: Bill, header: Row) => ({
  approval: Number(header.FApproveState) as Approval,
  statusKey: String(header[declared.load.statusKey] ?? ''),
})

const underway = '单据正在加载，请稍候'
const partly = '单据未完整加载，请重新打开'

/** Opens a stored bill. Until everything has arrived it may be neither changed nor printed. */
export async function loadBill(bill: Bill, formKey: string): Promise<void> {
  const { data, parts, declared } = bill
  Object.assign(data, { formKey, stored: true, mode: 'saved', begunHere: false, incomplete: underway })
  loading('加载中...', false)
  const results = await Promise.allSettled([loadHeader(bill), ...parts.map((part) => part.load(formKey))])
  hideLoading()
  // 新建 was tapped meanwhile.
  if (data.formKey !== formKey) return
  const failures = results.filter((result) => result.status === 'rejected').map(({ reason }) => reason as unknown)
  data.incomplete = failures.length ? partly : ''
  refresh(bill)
  const missing = failures.find((failure) => failure instanceof DataMissing)
  if (missing) return alert(missing.message, { title: '异常提示' })
  if (failures.some((failure) => !isTold(failure))) {
    const again = await ask({ text: '单据加载失败，请检查网络后重试', confirm: '重试' })
    return again ? loadBill(bill, formKey) : undefined
  }
  const wrong = data.incomplete ? [] : wrongTotals(bill)
  if (wrong.length) await declared.page.tellWrongTotals(wrong)
}

async function loadHeader(bill: Bill): Promise<void> {
  const { data, declared, extras } = bill
  const { formKey } = data
  const row = await readHeader(bill)
  if (data.formKey !== formKey) return
  if (!row) throw new DataMissing('未获取到主表数据')
  Object.assign(data, storedValues(declared.header, row), stateOf(bill, row))
  data.code = String(row.FCode ?? '')
  data.storedTotals = storedTotals(declared, row)
  for (const extra of extras) extra.loaded?.(bill, row)
}
