import { getNowTime, getUUID, upCommData, type ChangeRow } from '@/api/comm'
import { alert, toast, whileLoading } from '@/components/dialogs'
import { changeSet, write } from '@/saving/changeSets'
import { systemParam } from '@/store/common'
import { globalData } from '@/store/login'
import { checkPermi, right } from '@/utils/permission'
import { isTold } from '@/utils/request'
import { refresh } from './bill'
import { changedElsewhere, readHeader, readStored, stateOf } from './loading'
import { perBill } from './perBill'
import { useAuditBill, useDeleteBill } from './procedures'
import { save } from './saving'
import type { Bill } from './types'

const saveFirst = () => alert('请先保存单据', { confirm: '知道了' })

export const whenSaved = (bill: Bill, run: (bill: Bill) => Promise<unknown>) =>
  bill.data.mode === 'saved' ? run(bill) : saveFirst()

/** 保存, and the audit at once where the company wants it so. */
export async function saveBill(bill: Bill): Promise<void> {
  if (!(await save(bill)) || !bill.declared.page.auditsAfterSave || systemParam(13201, 0) !== 1) return
  if (checkPermi(bill.kind.modules, right.audit)) return audit(bill)
  // Told at once, it would take the place of "保存成功" and read as if nothing had been saved.
  setTimeout(() => toast('暂无权限'), 1200)
}

/** 审核, or 反审核 of an audited bill. */
export async function audit(bill: Bill): Promise<void> {
  const { data, kind, extras } = bill
  if (data.incomplete) return alert(data.incomplete)
  const audited = data.approval === 1
  if (!audited) for (const extra of extras) if (extra.mayAudit && !(await extra.mayAudit(bill))) return
  const file = audited ? kind.unaudit : kind.audit
  const wanted = audited ? 2 : 1
  // Nobody signs for figures that he hasn't seen.
  async function obstacle(): Promise<string | undefined> {
    const { header, version } = audited ? { header: await readHeader(bill) } : await readStored(bill)
    if (!header) return '服务器上已没有当前单据'
    const changed = version && changedElsewhere(bill, version)
    // Another phone may have done it before; the server will say so.
    if (!changed) Object.assign(data, stateOf(bill, header))
    return changed
  }
  const isDone = async () => Number((await readHeader(bill))?.FApproveState) === wanted
  if (
    await useAuditBill(kind.modules, data.mode === 'saved', data.approval, file, data.formKey, { obstacle, isDone })
  ) {
    data.approval = wanted
  }
  if ((data.approval === 1) !== audited) refresh(bill)
}

export function remove(bill: Bill): Promise<void> {
  const { data, kind } = bill
  const isDone = async () => !(await readHeader(bill))
  return useDeleteBill(kind.modules, data.stored, data.approval, kind.remove, data.formKey, { isDone })
}

/** Taps while a job is on its way, or while its message shows, are no wish for another. */
const cloudOf = perBill(() => ({ busyUntil: 0 }))

/** 云打印: the ERP's own printers take the bill from the server, so it must be there. */
export async function cloudPrint(bill: Bill): Promise<void> {
  if (!bill.declared.page.mayCloudPrint(bill)) return saveFirst()
  const cloud = cloudOf(bill)
  if (Date.now() < cloud.busyUntil) return
  cloud.busyUntil = Infinity
  await whileLoading(bill.declared.page.cloudWait, () =>
    upCommData({ list: [changeSet('yun_Print', [printJob(bill)])] }),
  ).then(
    (reply) => {
      console.log('云打印结果: ', reply)
      toast('云打印成功', 'success')
    },
    (failure: unknown) => isTold(failure) || toast('无法确认云打印是否成功，请先查看打印机再重试'),
  )
  cloud.busyUntil = Date.now() + 2000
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
