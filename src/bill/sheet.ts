import { alert } from '@/components/dialogs'
import { chooseOne } from '@/components/sheets'
import { companyName, shareBill, shareIndex } from '@/common/share'
import { choosePrinter } from '@/printing/print'
import { open } from '@/screens/stack'
import { audit } from './actions'
import { editDefaults } from './header/defaults'
import { copyAsNew } from './life'
import type { Bill, SheetEntry } from './types'

/** The sheet "扩展" behind the button in the navigation bar. */
export async function openBillSheet(bill: Bill): Promise<void> {
  const entries = entriesOf(bill)
  const at = await chooseOne(
    entries.map(({ label }) => label),
    { title: '扩展' },
  )
  await entries[at ?? -1]?.run()
}

function entriesOf(bill: Bill): SheetEntry[] {
  const { kind, data, extras } = bill
  const { route, name: kindName } = kind.printSettings
  return [
    { label: data.approval === 1 ? '反审核' : '审核', run: whenSaved(bill, () => audit(bill)) },
    ...(extras.sheet?.() ?? []),
    { label: '分享到微信', run: whenSaved(bill, () => share(bill)) },
    { label: '打印设置', run: () => open(route, { kind: kind.printKind, ...(kindName && { kindName }) }) },
    // Its settings lie with the ERP; the entry stands where users expect it.
    { label: '云打印设置', run: () => {} },
    { label: '打印机列表', run: choosePrinter },
    { label: '默认值配置', run: () => editDefaults(bill) },
    { label: '复制为新单', run: whenSaved(bill, () => copyAsNew(bill)) },
    { label: '单据附件', run: whenSaved(bill, () => openAttachments(bill)) },
  ]
}

const whenSaved =
  ({ data }: Bill, run: () => unknown) =>
  () =>
    data.mode === 'saved' ? run() : alert('请先保存单据', { confirm: '知道了' })

const openAttachments = ({ data }: Bill) =>
  open('/pages-devovi/common/bill_attach', {
    formKey: data.formKey,
    formCode: data.code,
    state: String(data.approval),
  })

async function share(bill: Bill): Promise<void> {
  const { data, declared, kind } = bill
  if (data.approval !== 1) return alert('该单据尚未审核，无法分享到微信', { confirm: '知道了' })
  if (!declared.share) return alert('此类单据暂不支持分享', { confirm: '知道了' })
  await shareBill({
    key: data.formKey,
    moduleIndex: shareIndex(kind.share),
    title: declared.share.title,
    summary: declared.share.summary(bill, companyName()),
  })
}
