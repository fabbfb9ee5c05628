/*
 * Declares the entry screen for payments to a partner. Page, staff columns and lines come from
 * `payment`, as they do for other payables; what this screen adds is a payment type.
 */
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, changeType, kindNumber } from '@/bill/header/columns'
import { date } from '@/bill/header/fields'
import type { TextField } from '@/bill/header/types'
import { billKinds } from '@/bill/kinds'
import { money, shortRemark } from '@/bill/money/header'
import { paying, payment } from '@/bill/money/paying'

/**
 * The partner is saved in FOrgan2Key, although his name is read from FOrgan1FName.
 */
const { declaration, fields, closing, partner, account } = paying({ key: 'FOrgan2Key', name: 'FOrgan1FName' })

/**
 * Loaded from FText01 and saved there by the columns below, so both must change together.
 */
const payType: TextField = { as: 'text', id: 'payType', label: '付款类型', more: true, wide: true, from: 'FText01' }

/** Money paid to a partner. */
export default entryScreen(billKinds.payment, {
  ...declaration,
  page: payment.page,
  header: [...fields, closing, ...payment.fields, payType, { ...shortRemark, more: true }],
  load: { file: 'Payment_MainEdit.Sql', statusKey: 'FApproveKey' },
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrgan2Key: partner,
    FOrgan3Key: account,
    FRemark: shortRemark,
    FKind: kindNumber,
    FTotalMoney: money,
    FText01: payType,
    ...author(),
    __type: changeType,
    ...payment.staffColumns,
  },
  lines: payment.lines,
})
