/*
 * Declares the entry screen for expenses. `paying` supplies the base declaration and the fields
 * common to payments, and the keys written after the spread replace those of the base. The same
 * field objects stand in the header and in the columns, which ties what is entered to what is
 * saved.
 */
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, kindNumber } from '@/bill/header/columns'
import { date } from '@/bill/header/fields'
import { billKinds } from '@/bill/kinds'
import { money, shortRemark } from '@/bill/money/header'
import { itemLines, paidChecks } from '@/bill/money/lines'
import { paying } from '@/bill/money/paying'
import { plain } from '@/bill/plain'

/**
 * The partner's key must name the column that saves him below, FOrgan4Key; other payment bills use
 * another one.
 */
const { declaration, fields, closing, partner, account } = paying({ key: 'FOrgan4Key', name: 'FOrgan4FName' })

/** Costs paid from an account. */
export default entryScreen(billKinds.expense, {
  ...declaration,
  page: { ...declaration.page, cloudRemark: '5002' },
  header: [...fields, money, closing, { ...shortRemark, more: true }],
  load: { file: 'CashCharge_MainEdit.Sql', statusKey: 'FApproveKey' },
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrgan4Key: partner,
    FOrgan3Key: account,
    FRemark: shortRemark,
    FKind: kindNumber,
    FTotalMoney: money,
    ...author(),
  },
  lines: plain({ ...itemLines({ nature: '性质', note: '备注' }), ...paidChecks('请添加费用项'), tips: true }),
})
