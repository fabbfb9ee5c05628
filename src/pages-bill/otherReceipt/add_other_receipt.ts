/*
 * Declares the entry screen for what customers owe besides goods. `receiving` supplies the
 * declaration, the customer, the account and the staff columns; the lines are items with a note,
 * checked as a whole and one by one.
 */
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, changeType, kindNumber } from '@/bill/header/columns'
import { date, remark } from '@/bill/header/fields'
import { billKinds } from '@/bill/kinds'
import { money } from '@/bill/money/header'
import { amount, atLeastOne, hasAny, item, itemLines, receivedChecks } from '@/bill/money/lines'
import { receiving } from '@/bill/money/receiving'
import { plain } from '@/bill/plain'

/**
 * The key given here must match the column that saves the customer below.
 */
const { declaration, fields, customer, account, staffColumns } = receiving({ key: 'FOrganKey', name: 'FClientName' })

const anAmount = atLeastOne(hasAny([amount]), '请添加收款项')
const anItem = atLeastOne(hasAny([item]), '请至少选择一项项目')

/** What a customer owes for something else than goods. */
export default entryScreen(billKinds.otherReceipt, {
  ...declaration,
  header: [...fields, { ...remark, more: true }],
  load: { file: 'OtherReceipt_MainEdit.Sql', statusKey: 'FApproverKey' },
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrganKey: customer,
    FOrgan3Key: account,
    FRemark: remark,
    FKind: kindNumber,
    FTotalMoney: money,
    ...author(),
    __type: changeType,
    ...staffColumns,
  },
  lines: plain({
    ...itemLines({ note: '摘要' }),
    // The item check runs only when the amount check returns null or undefined, so a bill lacking
    // both shows 请添加收款项 first.
    check: (lines) => anAmount(lines) ?? anItem(lines),
    lineChecks: receivedChecks,
  }),
})
