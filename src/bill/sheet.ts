/*
 * Builds the menu of a bill from its state and its declaration, shows the labels, and runs the
 * entry that was picked. The position that comes back is looked up in the same array that gave the
 * labels, so both must keep one order. Closing the sheet without a choice runs nothing.
 */
import { shareBill, shareIndex, tellUnshared } from '@/common/share'
import { chooseOne } from '@/components/sheets'
import { choosePrinter } from '@/printing/print'
import { onceAllIsRead } from '@/screens/reading'
import { open } from '@/screens/stack'
import { checkPermi, right } from '@/utils/permission'
import { attempt, audit } from './actions'
import { editDefaults, hasDefaults } from './header/defaults'
import { copyAsNew } from './life'
import { waitForHeader } from './loading'
import type { Bill, SheetEntry } from './types'

/** The sheet "扩展" behind the button in the navigation bar. */
export async function openBillSheet(bill: Bill): Promise<void> {
  // What it offers depends on what the bill is.
  if (bill.data.mode === 'unknown' && !(await waitForHeader(bill))) return
  // Built once, before the sheet opens: if the bill changes meanwhile, the position still points
  // at the entry that the user read.
  const entries = entriesOf(bill)
  const labels = entries.map(({ label }) => label)
  const at = await chooseOne(labels, { title: '扩展' })
  if (at !== undefined) await onceAllIsRead(entries[at]!.run)
}

function entriesOf(bill: Bill): SheetEntry[] {
  const { kind, data, declared, extras } = bill
  const { route, name: kindName } = kind.printSettings
  // Label and action share this value, so an entry that reads 反审核 also asks `audit` for that
  // direction.
  const audited = data.approval === 1
  return [
    { label: audited ? '反审核' : '审核', run: () => audit(bill, audited) },
    ...extras.flatMap((extra) => extra.sheet?.(bill) ?? []),
    ...(declared.share ? [{ label: '分享到微信', run: () => attempt(bill, 'share', share) }] : []),
    { label: '打印设置', run: () => open(route, { kind: kind.printKind, ...(kindName && { kindName }) }) },
    // Its settings lie with the ERP; the entry stands where users expect it.
    { label: '云打印设置', run: () => {} },
    { label: '打印机列表', run: choosePrinter },
    ...(hasDefaults(bill) ? [{ label: '默认值配置', run: () => editDefaults(bill) }] : []),
    {
      label: '复制为新单',
      // The right to create is asked for first; `attempt` runs only from within that callback.
      run: () => checkPermi(kind.modules, right.create, () => void attempt(bill, 'copy', copyAsNew)),
    },
    { label: '单据附件', run: () => attempt(bill, 'attach', openAttachments) },
  ]
}

const openAttachments = ({ data }: Bill) =>
  open('/pages-devovi/common/bill_attach', {
    formKey: data.formKey,
    formCode: data.code,
    state: String(data.approval),
  })

/**
 * A kind declared 'unsupported' still gets its entry, because that text is truthy; it ends at
 * `tellUnshared` here.
 */
async function share(bill: Bill): Promise<void> {
  const { data, declared, kind } = bill
  const { share: texts } = declared
  if (typeof texts !== 'object') return tellUnshared()
  await shareBill({
    key: data.formKey,
    moduleIndex: shareIndex(kind.share),
    title: texts.title,
    // The company's name is known only to `shareBill`, so it gets a function instead of a finished
    // text.
    summary: (company) => texts.summary(bill, company),
  })
}
