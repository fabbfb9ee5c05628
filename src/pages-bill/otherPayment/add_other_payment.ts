/*
 * Declares the entry screen for other payables. Partner, account and closing balance come from
 * `paying`, while `payment` supplies the page, more fields, staff columns and lines that this
 * screen has in common with payments.
 */
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, changeType, kindNumber } from '@/bill/header/columns'
import { date } from '@/bill/header/fields'
import { billKinds } from '@/bill/kinds'
import { money, shortRemark } from '@/bill/money/header'
import { paying, payment } from '@/bill/money/paying'

/**
 * The partner is saved in FOrganKey here, where payments use FOrgan2Key; this key and the column
 * below must agree.
 */
const { declaration, fields, closing, partner, account } = paying({ key: 'FOrganKey', name: 'FSupplierName' })

/** What is owed to a partner for something else than goods. */
export default entryScreen(billKinds.otherPayment, {
  ...declaration,
  page: payment.page,
  header: [...fields, closing, ...payment.fields, { ...shortRemark, more: true }],
  load: { file: 'OtherPayment_MainEdit.Sql', statusKey: 'FApproveKey' },
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrganKey: partner,
    FOrgan3Key: account,
    FRemark: shortRemark,
    FKind: kindNumber,
    FTotalMoney: money,
    ...author(),
    __type: changeType,
    ...payment.staffColumns,
  },
  lines: payment.lines,
})
