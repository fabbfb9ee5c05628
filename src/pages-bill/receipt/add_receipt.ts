import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, changeType, kindNumber } from '@/bill/header/columns'
import { date, debtRed, remark } from '@/bill/header/fields'
import type { TextField } from '@/bill/header/types'
import { billKinds } from '@/bill/kinds'
import { money } from '@/bill/money/header'
import { amount, atLeastOne, hasAny, item, itemLines, needs, receivedChecks } from '@/bill/money/lines'
import { receiving } from '@/bill/money/receiving'
import { plain } from '@/bill/plain'

const { declaration, fields, customer, account, staffColumns } = receiving({ key: 'FOrgan1Key', name: 'FOrgan1FName' })

/** It enters neither total nor print, and a positive one only warns. */
const oddMoney: TextField = {
  as: 'amount',
  id: 'oddMoney',
  label: '抹零金额',
  more: true,
  labelTone: debtRed,
  keys: 'text',
  from: 'FOddMoney',
  asNumber: true,
  typing: (text) => (text === '' || text === '-' || parseInt(text) <= 0 ? undefined : '抹零金额只支持负数'),
}

/** Money received from a customer. */
export default entryScreen(billKinds.receipt, {
  ...declaration,
  header: [...fields, oddMoney, { ...remark, more: true }],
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
