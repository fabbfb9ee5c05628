/*
 * Declares the lines of a partner's opening bill: a partner, a receivable, a payable, a note and
 * two members of staff. `owed` nets the two amounts, and its result feeds both the bill's money
 * total and the printed line.
 */
import { loadStaff } from '@/api/records'
import { pickParty } from '@/bill/header/fields'
import { namedOf } from '@/bill/header/values'
import { amount, atLeastOne, hasAny, hasNone, needs, note } from '@/bill/money/lines'
import { perBill } from '@/bill/perBill'
import { plain } from '@/bill/plain'
import { billKey, isSet, linesIn, nameIn, numberIn, textIn } from '@/bill/plain/cells'
import type { ChosenCell, Line, NumberCell } from '@/bill/plain/types'
import { choices } from '@/utils/choices'
import { exactSum } from '@/utils/numbers'

const partner: ChosenCell = {
  as: 'chosen',
  id: 'partner',
  label: '往来单位',
  required: true,
  span: 2,
  pick: () => pickParty({ route: '/pages-devovi/select/selectBtype', event: 'suppilerCurrentPeriod' }),
  from: { key: 'FOrganKey', name: 'FAccCurrentName' },
}
const receivable: NumberCell = { ...amount, id: 'receivable', label: '应收', from: 'FARMoney' }
const payable: NumberCell = { ...amount, id: 'payable', label: '应付', from: 'FAPMoney' }

/**
 * Both staff cells choose from this list, which is asked for in order of FCode.
 */
const staff = perBill(({ signal }) => choices(async () => (await loadStaff('FCode ASC', { signal })).map(namedOf)))
/**
 * Has no key: the bill stores the name itself in FTrman, whereas the handler is stored by key.
 */
const salesman: ChosenCell = { as: 'chosen', id: 'salesman', label: '业务员', list: staff, from: { name: 'FTrman' } }
const handler: ChosenCell = {
  as: 'chosen',
  id: 'handler',
  label: '经手人',
  list: staff,
  from: { key: 'FHandlerKey', name: 'FHandlerName' },
}

const hasAmount = hasAny([receivable, payable])
/**
 * A receivable of 1200 and a payable of 200 give 1000; a payable of 300 alone gives -300. Two
 * equal amounts net to 0, yet `hasAmount` still accepts the line because it looks at the cells.
 */
const owed = (line: Line) => exactSum([numberIn(line, receivable), -numberIn(line, payable)])

/**
 * The first line check is written out because either amount will do, so there is no single cell
 * for `needs` to ask for.
 */
export const openingLines = plain({
  title: '从表',
  across: 2,
  cells: [partner, receivable, payable, { ...note, label: '摘要', span: 2 }, salesman, handler],
  read: linesIn('Init_AccountCurrent_DetailEdit.Sql'),
  table: 'fin_InitList',
  columns: {
    FFormKey: billKey,
    FOrganKey: partner,
    FTrman: nameIn(salesman),
    FRemark: note,
    FARMoney: receivable,
    FAPMoney: payable,
    FHandlerKey: { onceChosen: handler },
  },
  totals: { money: owed },
  isBlank: hasNone([partner, receivable, payable]),
  check: atLeastOne((line) => isSet(line, partner) && hasAmount(line), '请添加从表项'),
  lineChecks: [
    (line, place) => (isSet(line, partner) && !hasAmount(line) ? `请给第${place}项输入金额` : undefined),
    needs(partner, '选择往来单位', [receivable, payable]),
  ],
  printed: (line) => ({ FItemName: '', FItemType: '', FMoney: owed(line), FRemark: textIn(line, note) }),
})
