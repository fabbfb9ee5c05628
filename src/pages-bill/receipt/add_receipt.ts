/*
 * Declares the entry screen for money received from a customer. receiving supplies the common
 * declaration and the customer, account and staff parts; this screen adds odd money, its columns
 * and its lines. At least one line has to carry an amount.
 */
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, changeType, kindNumber } from '@/bill/header/columns'
import { date, remark } from '@/bill/header/fields'
import { oddMoney, oddMoneyIsNegative } from '@/bill/header/oddMoney'
import { billKinds } from '@/bill/kinds'
import { money } from '@/bill/money/header'
import { amount, atLeastOne, hasAny, item, itemLines, needs, receivedChecks } from '@/bill/money/lines'
import { receiving } from '@/bill/money/receiving'
import { plain } from '@/bill/plain'

/**
 * The declaration is spread into the screen, whose own checks key then replaces the spread one;
 * that is why declaration.checks is repeated there before the check on odd money.
 */
const { declaration, fields, customer, account, staffColumns } = receiving({ key: 'FOrgan1Key', name: 'FOrgan1FName' })

/** Money received from a customer. */
export default entryScreen(billKinds.receipt, {
  ...declaration,
  header: [...fields, oddMoney, { ...remark, more: true }],
  checks: [...declaration.checks, oddMoneyIsNegative],
  load: { file: 'Receipt_MainEdit.Sql', statusKey: 'FApproveKey' },
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrgan1Key: customer,
    FOrgan3Key: account,
    FRemark: remark,
    FKind: kindNumber,
    FTotalMoney: money,
    FOddMoney: oddMoney,
    ...author(),
    __type: changeType,
    ...staffColumns,
  },
  lines: plain({
    ...itemLines({ nature: '收款性质', note: '摘要' }),
    check: atLeastOne(hasAny([amount]), '请添加收款项'),
    lineChecks: [needs(item, '选择项目'), ...receivedChecks],
  }),
})
