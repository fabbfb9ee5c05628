import { alert, ask, unlessGivenUp } from '@/components/dialogs'
import { tellFailure } from '@/utils/failure'
import { emptyData, refresh } from './bill'
import { beforeSave } from './beforeSave'
import { applyDefaults } from './header/defaults'
import { namedOf } from './header/values'
import { DataMissing } from './lines'
import { inHand, may } from './state'
import type { Bill, BillData } from './types'

/** The screen was opened without a stored bill. */
export function beginFirst(bill: Bill): void {
  for (const extra of bill.extras) beforeSave(bill, extra.begun?.(bill, 'opened'))
  beforeSave(bill, applyDefaults(bill))
}

/** 新建 works only while a saved bill is shown. */
export function beginNew(bill: Bill): void {
  if (may(bill, 'begin')) startAgain(bill)
}

export function startAgain(bill: Bill): void {
  const { data, declared, parts, extras } = bill
  const fresh = emptyData(declared)
  for (const field of declared.header) {
    if (!('kept' in field && field.kept)) continue
    if (field.as === 'party') fresh.parties[field.id] = data.parties[field.id]!
    else fresh.texts[field.id] = data.texts[field.id]!
  }
  Object.assign(data, fresh, { mode: declared.page.newIsAdded ? 'added' : 'editing' })
  for (const part of parts) part.clear()
  for (const extra of extras) beforeSave(bill, extra.begun?.(bill, 'new'))
  beforeSave(bill, declared.page.afterNew(bill))
}

/** 修改 opens a saved bill that isn't audited. If the bill was begun with 新建, 取消 then keeps its lines. */
export async function modify(bill: Bill): Promise<void> {
  const { data } = bill
  if (!may(bill, 'modify')) return data.incomplete ? alert(data.incomplete) : undefined
  data.mode = 'editing'
  for (const extra of bill.extras) beforeSave(bill, extra.modified?.(bill))
}

export async function cancel(bill: Bill): Promise<void> {
  if (may(bill, 'cancel') && (await ask({ text: '是否取消当前编辑操作?' }))) await bill.declared.page.cancel(bill)
}

/** Back was pressed. */
export async function mayLeave(bill: Bill): Promise<boolean> {
  if (!inHand(bill) || bill.data.mayBeSaved) return mayForget(bill)
  return ask({ text: '返回将放弃编辑，您确定要放弃当前编辑吗？', confirmColour: '#ff2919' })
}

export const mayForget = async ({ data }: Bill): Promise<boolean> =>
  !data.mayBeSaved ||
  ask({ text: '当前单据可能已保存，但之后的修改不会保存。请先在列表中查看，以免重复录入。确定离开吗？' })

/**
 * Leaves out parties that have a key and no name, such as a salesman who has left: nobody would see that they were
 * copied.
 */
const withNames = (parties: BillData['parties']): BillData['parties'] =>
  Object.fromEntries(Object.entries(parties).map(([id, party]) => [id, party.name ? party : namedOf({})]))

/** 复制为新单 reads the whole copy first, and then puts it in the place of its source in one step. */
export async function copyAsNew(bill: Bill): Promise<void> {
  const { data, declared, parts, extras } = bill
  const { formKey, texts } = data
  try {
    const copies = await unlessGivenUp('复制中...', () => Promise.all(parts.map((part) => part.copy(formKey))))
    Object.assign(data, emptyData(declared), { texts, parties: withNames(data.parties) })
    for (const place of copies) place()
    for (const extra of extras) beforeSave(bill, extra.begun?.(bill, 'copy'))
    refresh(bill)
  } catch (failure) {
    if (failure instanceof DataMissing) void alert(failure.message, { title: '异常提示' })
    else tellFailure(failure, '复制失败，请检查网络后重试', alert)
  }
}
