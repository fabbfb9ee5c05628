/*
 * Declares the entry screen of a slip that moves money between two accounts of one's own books.
 * The two account fields guard each other: `otherThan` refuses an equal choice while picking, and
 * `differ` checks again among the bill's checks. A line without an amount counts as blank, at
 * least one line needs an amount, and each amount has to be above zero. The total in the header is
 * saved with the bill as FTotalMoney.
 */
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, kindNumber } from '@/bill/header/columns'
import { date, differ, otherThan } from '@/bill/header/fields'
import { billKinds } from '@/bill/kinds'
import { account, code, money, moneyPage, needAccount, shortRemark, stateAlone } from '@/bill/money/header'
import { amount, amountLines, atLeastOne, hasAny, hasNone, needs, note } from '@/bill/money/lines'
import { tablePage } from '@/bill/patterns'
import { plain } from '@/bill/plain'
import { billKey, lineKey, numberIn } from '@/bill/plain/cells'
import { toast } from '@/components/dialogs'

const paying = account('付款账户', { printedAs: 'payAccount' })
/**
 * The second account on the form needs an id and a key column of its own to stay apart from the
 * paying one. The key read here, FOrgan2Key, is also the column it is saved in.
 */
const receiving = account('收款账户', { id: 'receiving', from: { key: 'FOrgan2Key' }, printedAs: 'receiptAccount' })

/** Money moves from one account to another. */
export default entryScreen(billKinds.depositSlip, {
  // What is wrong with the accounts is told with one button.
  page: {
    ...moneyPage,
    // The choice rests on the wording. A message that contains 账户, such as 请选择付款账户, is told the
    // way of `tablePage`, and one about amounts the way of `moneyPage`. A reworded account check
    // has to keep that word.
    tellFailedCheck: (text) => (text.includes('账户') ? tablePage : moneyPage).tellFailedCheck(text),
  },
  header: [
    code,
    stateAlone,
    otherThan(paying, receiving, () => toast('付款账户与收款账户不能相同！')),
    otherThan(receiving, paying, () => toast('收款账户与付款账户不能相同！')),
    date,
    money,
    shortRemark,
  ],
  totals: [money],
  load: { file: 'CashBankDump_MainEdit.Sql', statusKey: 'FApproveKey' },
  table: 'fin_Finance',
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrgan3Key: paying,
    FOrgan2Key: receiving,
    FRemark: shortRemark,
    FKind: kindNumber,
    FTotalMoney: money,
    ...author(),
  },
  checks: [
    needAccount(paying, '请选择付款账户'),
    needAccount(receiving, '请选择收款账户'),
    differ(paying, receiving, '付款账户与收款账户不能相同'),
  ],
  lines: plain({
    ...amountLines,
    cells: [{ ...amount, unsigned: true }, note],
    columns: { FKey: lineKey, FFormKey: billKey, FRemark: note, FMoney: amount },
    isBlank: hasNone([amount]),
    check: atLeastOne(hasAny([amount]), '请添加从表项'),
    lineChecks: [
      needs(amount, '输入金额'),
      (line, place) => (numberIn(line, amount) > 0 ? undefined : `第${place}项金额请大于0`),
    ],
  }),
})
