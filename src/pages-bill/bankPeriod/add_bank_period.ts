/*
 * Declares the entry screen for the opening balances of bank accounts: a money header in fin_Init
 * and plain lines in fin_InitList, tied to the bill by FFormKey. Each line pairs an account with
 * an amount, and the bill needs at least one line with an amount.
 */
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, kindNumber } from '@/bill/header/columns'
import { date } from '@/bill/header/fields'
import { billKinds } from '@/bill/kinds'
import { accounts, code, money, moneyPage, shortRemark, stateAlone } from '@/bill/money/header'
import { amount, amountLines, atLeastOne, hasAny, hasNone, needs, note } from '@/bill/money/lines'
import { plain } from '@/bill/plain'
import { billKey, linesIn } from '@/bill/plain/cells'
import type { ChosenCell } from '@/bill/plain/types'

/**
 * An account without an amount isn't blank, so the line checks ask for the amount; an amount
 * without an account makes them ask for the account. A line with neither counts as blank, even if
 * it has a note.
 */
const account: ChosenCell = {
  as: 'chosen',
  id: 'account',
  label: '银行账户',
  required: true,
  list: accounts,
  from: { key: 'FOrganKey' },
}

/** What each account held when the books began. */
export default entryScreen(billKinds.bankOpening, {
  page: moneyPage,
  header: [code, stateAlone, date, money, shortRemark],
  totals: [money],
  load: { file: 'Init_CashBank_MainEdit.Sql', statusKey: 'FApproveKey' },
  table: 'fin_Init',
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FRemark: shortRemark,
    FKind: kindNumber,
    FTotalMoney: money,
    ...author(),
  },
  lines: plain({
    ...amountLines,
    cells: [account, amount, { ...note, span: 2 }],
    tips: true,
    read: linesIn('Init_CashBank_DetailEdit.Sql'),
    table: 'fin_InitList',
    columns: { FFormKey: billKey, FOrganKey: account, FRemark: note, FMoney: amount },
    isBlank: hasNone([account, amount]),
    check: atLeastOne(hasAny([amount]), '请添加从表项'),
    lineChecks: [needs(account, '选择银行账户', [amount]), needs(amount, '输入金额', [account])],
  }),
})
