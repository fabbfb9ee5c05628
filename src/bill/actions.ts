import { getNowTime, getUUID, upCommData, type ChangeRow } from '@/api/comm'
import { alert, toast, whileLoading } from '@/components/dialogs'
import { changeSet, write } from '@/saving/changeSets'
import { systemParam } from '@/store/common'
import { globalData } from '@/store/login'
import { isTold } from '@/utils/request'
import { refresh } from './bill'
import { readHeader, stateOf } from './loading'
import { useAuditBill, useDeleteBill } from './procedures'
import { save } from './saving'
import type { Bill } from './types'

const saveFirst = () => alert('请先保存单据', { confirm: '知道了' })

export const whenSaved = (bill: Bill, run: (bill: Bill) => Promise<unknown>) =>
  bill.data.mode === 'saved' ? run(bill) : saveFirst()

/** 保存, and the audit at once where the company wants it so. */
export async function saveBill(bill: Bill): Promise<void> {
  if ((await save(bill)) && bill.declared.page.auditsAfterSave && systemParam(13201, 0) === 1) await audit(bill)
}

/** 审核, or 反审核 of an audited bill. */
export async function audit(bill: Bill): Promise<void> {
  const { data, kind, extras } = bill
  if (data.incomplete) return alert(data.incomplete)
  const audited = data.approval === 1
  if (!audited) for (const extra of extras) if (extra.mayAudit && !(await extra.mayAudit(bill))) return
  const file = audited ? kind.unaudit : kind.audit
  if (!(await useAuditBill(kind.modules, data.mode === 'saved', data.approval, file, data.formKey))) {
    return takeState(bill)
  }
  data.approval = audited ? 2 : 1
  refresh(bill)
}

/** The server may have done it all the same, or another phone before. */
async function takeState(bill: Bill): Promise<void> {
  if (bill.data.mode !== 'saved') return
  const header = await readHeader(bill).catch(() => undefined)
  if (header) Object.assign(bill.data, stateOf(bill, header))
}

export const remove = ({ data, kind }: Bill) =>
  useDeleteBill(kind.modules, data.stored, data.approval, kind.remove, data.formKey)

/** 云打印: the ERP's own printers take the bill from the server, so it must be there. */
export async function cloudPrint(bill: Bill): Promise<void> {
  if (!bill.declared.page.mayCloudPrint(bill)) return saveFirst()
  await whileLoading('云打印中', () => upCommData({ list: [changeSet('yun_Print', [printJob(bill)])] })).then(
    () => toast('云打印成功', 'success'),
    (failure: unknown) => isTold(failure) || toast('云打印失败，请检查网络后重试'),
  )
}

const printJob = ({ data, kind }: Bill): ChangeRow => ({
  FKey: write(getUUID()),
  FFormKey: write(data.formKey),
  FModuleIndex: write(String(kind.modules[0])),
  FRemark: write('5008'),
  FCreateTime: write(`${getNowTime()}.000`),
  FIPadID: write('1'),
  FUserKey: write(globalData.userInfo.FKey),
  __type: 'insert',
})
