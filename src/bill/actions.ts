import { getNowTime, getUUID, runChange, runUpdate, upCommData, type ChangeRow } from '@/api/comm'
import { alert, ask, toast, whileLoading } from '@/components/dialogs'
import { changeSet, write } from '@/saving/changeSets'
import { close, top } from '@/screens/stack'
import { systemParam } from '@/store/common'
import { globalData } from '@/store/login'
import { Failure, Refusal } from '@/utils/failure'
import { checkPermi, right } from '@/utils/permission'
import { refresh } from './bill'
import { perBill } from './perBill'
import { parameters, runOnBill } from './procedures'
import { acceptVersion, readHeader, recheck, stateOf } from './recheck'
import { save } from './saving'
import { obstacle, type Act } from './state'
import type { Bill } from './types'

/** Does it, or tells the user why it can't be done now. */
export async function attempt(bill: Bill, act: Act, run: (bill: Bill) => unknown): Promise<void> {
  const text = obstacle(bill, act)
  if (text === undefined) await run(bill)
  else await alert(text, { confirm: '知道了' })
}

/** 保存, and the audit at once where the company wants it so. */
export async function saveBill(bill: Bill): Promise<void> {
  if (!(await save(bill)) || !bill.declared.page.auditsAfterSave || systemParam(13201, 0) !== 1) return
  if (checkPermi(bill.kind.modules, right.audit)) return audit(bill)
  // If this were told at once, it would replace "保存成功" and read as if nothing had been saved.
  const [screen, { formKey }] = [top(), bill.data]
  setTimeout(() => top() === screen && bill.data.formKey === formKey && toast('暂无权限'), 1200)
}

/** The right is checked first: nobody should clear other obstacles only to learn that he may not do it. */
function hasRight({ kind }: Bill, needed: number): boolean {
  const held = checkPermi(kind.modules, needed)
  if (!held) toast('暂无权限')
  return held
}

/** 审核, or 反审核 where the user sees the bill as `audited`. */
export async function audit(bill: Bill, audited = bill.data.approval === 1): Promise<void> {
  if (hasRight(bill, audited ? right.unaudit : right.audit))
    await attempt(bill, 'audit', () => changeApproval(bill, audited))
}

async function changeApproval(bill: Bill, audited: boolean): Promise<void> {
  const { data, kind, extras } = bill
  const wanted = audited ? 2 : 1
  if (!audited) for (const extra of extras) if (extra.mayAudit && !(await extra.mayAudit(bill))) return

  // Nobody should audit figures that he hasn't seen, and nothing may be booked twice.
  async function hindrance(): Promise<string | undefined> {
    const { header, version } = audited ? { header: await readHeader(bill) } : await recheck(bill)
    if (!header) return gone
    const changed = version && acceptVersion(bill, version)
    if (changed) return changed
    Object.assign(data, stateOf(bill, header))
    return (data.approval === 1) === audited ? undefined : `当前单据已${audited ? '反审核' : '审核'}`
  }
  const write = () => runUpdate(`${audited ? kind.unaudit : kind.audit}.Sql`, 'IPHONE_Bill', parameters(data.formKey))
  async function isDone(): Promise<boolean> {
    const header = await readHeader(bill)
    return header !== undefined && stateOf(bill, header).approval === wanted
  }
  if (await runOnBill(audited ? '反审核' : '审核', write, { obstacle: hindrance, isDone })) data.approval = wanted
  if ((data.approval === 1) === audited) return
  refresh(bill)
  bill.lines.stockChanged?.()
}

const gone = '服务器上已没有当前单据'

/** How long a deleted bill stays on the screen, in milliseconds. */
const closingDelay = 1200

/** 删除, after a question; the screen then closes. */
export async function remove(bill: Bill): Promise<void> {
  if (hasRight(bill, right.delete)) await attempt(bill, 'remove', askAndDelete)
}

async function askAndDelete(bill: Bill): Promise<void> {
  const { data, kind } = bill
  if (!(await ask({ text: '是否删除此单据？', confirmColour: '#cf1322' }))) return
  const screen = top()
  // Another phone may have audited it meanwhile.
  async function hindrance(): Promise<string | undefined> {
    const header = await readHeader(bill)
    if (!header) return gone
    Object.assign(data, stateOf(bill, header))
    return obstacle(bill, 'remove')
  }
  const write = () => runChange(`${kind.remove}.Sql`, 'IPHONE_Bill', parameters(data.formKey))
  const isDone = async () => !(await readHeader(bill))
  const done = await runOnBill('删除', write, { obstacle: hindrance, isDone }, closingDelay)
  if (done) setTimeout(() => close(screen), closingDelay)
}

/** While a job is on its way or its message shows, further taps don't start another one. */
const cloudOf = perBill(() => ({ busyUntil: 0 }))

/** 云打印. The ERP's own printers fetch the bill from the server, so it must be stored there. */
export const cloudPrint = (bill: Bill) => attempt(bill, 'cloudPrint', sendToPrinters)

async function sendToPrinters(bill: Bill): Promise<void> {
  const cloud = cloudOf(bill)
  if (performance.now() < cloud.busyUntil) return
  cloud.busyUntil = Infinity
  await whileLoading(bill.declared.page.cloudWait, () =>
    upCommData({ list: [changeSet('yun_Print', [printJob(bill)])] }),
  ).then(
    (reply) => {
      console.log('云打印结果: ', reply)
      toast('云打印成功', 'success')
    },
    (thrown: unknown) => {
      const failure = Failure.of(thrown)
      if (failure.isTold) return
      // The server may have refused a repetition of the job and printed the first one.
      if (failure instanceof Refusal) failure.tell()
      toast('无法确认云打印是否成功，请先查看打印机再重试')
    },
  )
  cloud.busyUntil = performance.now() + 2000
}

const printJob = ({ data, kind, declared }: Bill): ChangeRow => ({
  FKey: write(getUUID()),
  FFormKey: write(data.formKey),
  FModuleIndex: write(String(kind.modules[0])),
  FRemark: write(declared.page.cloudRemark),
  FCreateTime: write(`${getNowTime()}.000`),
  FIPadID: write('1'),
  FUserKey: write(globalData.userInfo.FKey),
  __type: 'insert',
})
