/*
 * Runs the entry screens of the money bills through saving, loading, changing and auditing against
 * a simulated company. `entered` fills a bill through its line editor, and `last` and `written`
 * read what the latest save sent. The change sets are checked by position, with the header first
 * and the lines third, so a new set put between them shifts the expectations. Tests of failures
 * set `company.fate` only after their bill is stored, because it decides the answer to each later
 * request.
 */
import { expect, test, vi } from 'vitest'
import type { ChangeSet } from '@/api/comm'
import { loadAttributes } from '@/api/records'
import { alert, ask, toast } from '@/components/dialogs'
import bankOpening from '@/pages-bill/bankPeriod/add_bank_period'
import currentOpening from '@/pages-bill/currentPeriod/add_current_period'
import expense from '@/pages-bill/expense/add_expense'
import otherPayment from '@/pages-bill/otherPayment/add_other_payment'
import otherReceipt from '@/pages-bill/otherReceipt/add_other_receipt'
import payment from '@/pages-bill/payment/add_payment'
import receipt from '@/pages-bill/receipt/add_receipt'
import slip from '@/pages-bill/storageSlip/add_storage_slip'
import { useCommon } from '@/store/common'
import { answerDialogs, companyForEach, type Company, type Fate } from '../../../tests/company'
import { audit } from '../actions'
import { createBill } from '../bill'
import type { EntryScreen } from '../entryScreen'
import type { PartyField } from '../header/types'
import { namedOf } from '../header/values'
import type { Key } from '../keypad/keys'
import { modify } from '../life'
import { loadBill } from '../loading'
import { editorOf } from '../plain'
import { printSource } from '../printSource'
import { save } from '../saving'
import type { Bill } from '../types'
import { accounts } from './header'

// Vitest lifts these mocks above the imports, so the screens already load with the replaced
// modules.
vi.mock('@/platform/http', () => ({ send: vi.fn() }))
// As spies the dialogs keep their real code and merely record their calls.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

/**
 * Filled in by the callback below, so the helpers must read it when called and not when declared.
 */
let company: Company
companyForEach((opened) => (company = opened))

const blank = ({ kinds: [kind], declare }: EntryScreen) => createBill(kind, declare(kind))

/** A new bill with its partner and accounts, and a line for each text: "*" is a choice made, the rest an amount. */
async function entered(screen: EntryScreen, ...typed: string[]): Promise<Bill> {
  const bill = blank(screen)
  // The list of accounts loads on its own; without this wait the two accounts taken next would be
  // undefined.
  await accounts(bill).ready()
  const [account, receiving] = accounts(bill).items.value
  const partner = namedOf((await company.rows('Customer.sql'))[0]!)
  const known = {
    customer: partner,
    partner,
    account: account!,
    receiving: receiving!,
    item: { ...partner, name: '运费' },
  }
  // Sets only the parties that the bill or line already has an id for, so one table of choices
  // fits every screen.
  const choose = (parties: object) =>
    Object.assign(parties, Object.fromEntries(Object.entries(known).filter(([id]) => id in parties)))
  choose(bill.data.parties)
  const { lines, add, remove, declared } = editorOf(bill)
  // A new bill comes with a line of its own. Without it the bill has exactly one line for each
  // text, and the places in the messages match.
  remove(lines.value[0]!)
  for (const text of typed) {
    add()
    const line = lines.value.at(-1)!
    if (text.startsWith('*')) choose(line.parties)
    // The amount goes into the first number cell: '*12.20' makes the choice and types 12.20, '2'
    // types an amount without a choice, and '' leaves the line blank.
    line.texts[declared.cells.find(({ as }) => as === 'number')!.id] = text.replace('*', '')
  }
  return bill
}

const last = () => company.saves().at(-1)!.body.list as ChangeSet[]
/**
 * Gives the table and the columns of the first row in the order they are sent, so a change of
 * order fails the test too.
 */
const written = (at: number) => `${last()[at]!.__updateTable}: ${Object.keys(last()[at]!.list[0]!).join(' ')}`

const finance = 'fin_Finance: FFormKey FCode FFormDate'
const opening = 'fin_Init: FFormKey FCode FFormDate'
const total = 'FRemark FKind FTotalMoney'
const maker = 'FUpbuilderKey FUpbuilder FUpbuildTime __type'
const items = 'fin_FinanceList: FKey FFormKey FItemName FRemark FMoney'

// Each row holds a name, a screen, and the header and line columns that its first save must send.
test.each<[string, EntryScreen, string, string]>([
  ['receipt', receipt, `${finance} FOrgan1Key FOrgan3Key ${total} FOddMoney ${maker}`, `${items} FItemType __type`],
  ['other receivable', otherReceipt, `${finance} FOrganKey FOrgan3Key ${total} ${maker}`, `${items} __type`],
  ['payment', payment, `${finance} FOrgan2Key FOrgan3Key ${total} FText01 ${maker}`, `${items} FItemType __type`],
  ['other payable', otherPayment, `${finance} FOrganKey FOrgan3Key ${total} ${maker}`, `${items} FItemType __type`],
  ['expense', expense, `${finance} FOrgan4Key FOrgan3Key ${total} ${maker}`, `${items} FItemType __type`],
  [
    'deposit slip',
    slip,
    `${finance} FOrgan3Key FOrgan2Key ${total} ${maker}`,
    'fin_FinanceList: FKey FFormKey FRemark FMoney __type',
  ],
  [
    'bank opening',
    bankOpening,
    `${opening} ${total} ${maker}`,
    'fin_InitList: FFormKey FOrganKey FRemark FMoney __type FKey',
  ],
  [
    'current opening',
    currentOpening,
    `${opening} ${total} ${maker}`,
    'fin_InitList: FFormKey FOrganKey FTrman FRemark FARMoney FAPMoney __type FKey',
  ],
])('a %s is saved, opened again as typed, changed and audited', async (_, screen, header, lines) => {
  const first = await entered(screen, '*0.1', '*12.20')
  expect(await save(first)).toBe(true)
  expect([written(0), written(2)]).toEqual([header, lines])
  // Plain floating-point addition of 0.1 and 12.2 falls just short of 12.3, so this also proves
  // that the total is rounded.
  expect(last()[0]!.list[0]).toMatchObject({ FTotalMoney: { newValue: '12.3' } })

  // A fresh bill, so that whatever is compared from here on has come back from the server.
  const bill = blank(screen)
  await loadBill(bill, first.data.formKey)
  // Compares the names alone, not the keys.
  expect(bill.data.parties).toMatchObject(
    Object.fromEntries(Object.entries(first.data.parties).map(([id, { name }]) => [id, { name }])),
  )
  await modify(bill)
  editorOf(bill).remove(editorOf(bill).lines.value[0]!)
  expect(await save(bill)).toBe(true)
  // Each entry joins the row types of one set. In the third, the removed line is sent as a
  // deletion ahead of the line that stays.
  expect(last().map(({ list }) => list.map(({ __type }) => __type).join())).toEqual([
    'update',
    'update',
    'delete,update',
    'insert',
  ])
  await audit(bill)
  expect(bill.data.approval).toBe(1)
  // Hour and minute lack their leading zeros here, and the printed date must have them.
  bill.data.date = '2026-12-27 9:3:45'
  expect(printSource(bill).values).toMatchObject({ sumMoney: 12.2, FFormDate: '2026-12-27 09:03:45' })
  // Loading alerts when data is missing or figures are lacking, so silence shows that the bill
  // came back whole.
  expect(alert).not.toHaveBeenCalled()
})

test.each<[string, EntryScreen, string[]]>([
  ['请添加收款项', receipt, ['*-']],
  ['请给第2项选择项目', receipt, ['*1', '2']],
  ['请给第2项输入金额', receipt, ['*1', '*.']],
  ['第1项金额不能为0', receipt, ['*0.00']],
  ['请至少选择一项项目', otherReceipt, ['1']],
  ['请添加付款项', payment, ['']],
  ['请给第2项选择项目', payment, ['', '0']],
  ['第2项金额请大于0', slip, ['1', '0']],
  ['请给第1项选择银行账户', bankOpening, ['1']],
  ['请给第2项选择往来单位', currentOpening, ['*1', '1']],
])('a save stops with %s', async (text, screen, typed) => {
  // A refused save gives false instead of throwing, and tells its reason in a dialog that has
  // nothing but the text.
  expect(await save(await entered(screen, ...typed))).toBe(false)
  expect(ask).toHaveBeenCalledWith({ text })
})

test('a receipt is not saved with an odd amount that the customer would owe', async () => {
  const bill = await entered(receipt, '*1')
  bill.data.texts.oddMoney = '0.5'
  expect(await save(bill)).toBe(false)
  expect(ask).toHaveBeenCalledWith({ text: '抹零金额只支持负数' })
  // The same bill goes on after the refusal, which shows that a stopped save leaves it fit to be
  // saved.
  bill.data.texts.oddMoney = '-0.5'
  expect(await save(bill)).toBe(true)
})

test('an amount of more decimals than the company keeps stands as typed, and counts and is saved rounded', async () => {
  // Set before the bill is made, so that everything in it works without decimals.
  useCommon().systemParams[10002]!.FValue = 0
  const bill = await entered(receipt, '*1')
  const { cursor, declared, lines } = editorOf(bill)
  cursor.aim({ line: lines.value[0]!, cell: declared.cells.find((cell) => cell.as === 'number')! })
  // 'clear' removes the 1 that the line was entered with; the string then spreads into one key for
  // each character.
  for (const key of ['clear', ...'1288.55'] as Key[]) cursor.key(key)
  // The cell still shows what was typed, while the total already counts 1289.
  expect([cursor.text(cursor.target.value!), bill.lines.totals.money]).toEqual(['1288.55', 1289])
  await save(bill)
  expect(last()[2]!.list[0]).toMatchObject({ FMoney: { newValue: '1289' } })
})

test('blank lines are not sent and leave with the save, an emptied stored one as a deletion', async () => {
  const bill = await entered(payment, '', '*0.1', '*0.2', '*-0.3')
  await save(bill)
  // In floating point 0.1 + 0.2 - 0.3 leaves a tiny remainder, which must not reach the stored
  // total.
  expect(last()[0]!.list[0]).toMatchObject({ FTotalMoney: { newValue: '0' } })
  await modify(bill)
  const { lines } = editorOf(bill)
  // The blank line left with the save, so the first line is now the stored one of 0.1. Without
  // item and amount it counts as blank.
  Object.assign(lines.value[0]!, { texts: { ...lines.value[0]!.texts, amount: '' }, parties: { item: namedOf({}) } })
  await save(bill)
  // Three rows for the three stored lines: the emptied one is deleted and the others are updated.
  expect(last()[2]!.list.map(({ __type }) => __type)).toEqual(['delete', 'update', 'update'])
  expect(lines.value).toHaveLength(2)
})

test('a bill without stored totals is not saved over what another phone has changed', async () => {
  const mine = await entered(receipt, '*100')
  await save(mine)
  const theirs = blank(receipt)
  await loadBill(theirs, mine.data.formKey)
  await modify(theirs)
  // The other phone stores 200 while `mine` still rests on the bill with 100.
  editorOf(theirs).lines.value[0]!.texts.amount = '200'
  await save(theirs)
  await modify(mine)
  expect(await save(mine)).toBe(false)
  // The first argument of the latest alert is its text.
  expect(vi.mocked(alert).mock.lastCall![0]).toContain('其他人修改')
})

test('a stored opening balance keeps its year where the server refuses the list of years', async () => {
  const first = await entered(currentOpening, '*1')
  const year = namedOf((await loadAttributes()).YearList![0]!)
  // Must be chosen before the save, so that the year is part of the stored bill.
  first.data.parties.year = year
  await save(first)
  // Refuses only the requests that ask for the attribute lists; the bill itself still loads and
  // saves.
  company.fate = (_, body) => (JSON.stringify(body).includes('AttributeList') ? 'refused' : 'answered')
  const bill = blank(currentOpening)
  await loadBill(bill, first.data.formKey)
  await modify(bill)
  expect(await save(bill)).toBe(true)
  // The key can only come from the stored bill here, and it is sent in braces.
  expect(last()[0]!.list[0]).toMatchObject({ FYearKey: { newValue: `{${year.key}}` } })
})

test.each([
  ['header', receipt],
  ['lines', bankOpening],
])('a stored bill is not whole while the list is lost that names the accounts of its %s', async (_, screen) => {
  const first = await entered(screen, '*1')
  await save(first)
  company.fate = (_, body) => (JSON.stringify(body).includes('Account.Sql') ? 'lost' : 'answered')
  const bill = blank(screen)
  // Returns in spite of the lost list, because `loadBill` collects failures and reports them in
  // `incomplete`.
  await loadBill(bill, first.data.formKey)
  // This is the text for a passing failure, where opening the bill again may help; a refusal would
  // name the part instead.
  expect(bill.data.incomplete).toBe('单据未完整加载，请重新打开')
})

test.each<[string, Fate, string[]]>([
  ['empty', 'answered', ['没有可选的收款账户']],
  ['lost', 'lost', ['收款账户加载失败，请重试']],
  ['refused', 'refused', []],
])('who taps a field whose list is %s reads just that', async (_, fate, told) => {
  // Empties the account list wherever it is answered, so the three cases differ only in the fate
  // set next.
  company.habits.push({ gives: (rows, file) => (/^Account\./.test(file) ? [] : rows) })
  company.fate = (_, body) => (JSON.stringify(body).includes('Account.Sql') ? fate : 'answered')
  const bill = blank(receipt)
  const field = bill.declared.header.find(({ id }) => id === 'account') as PartyField
  expect(await field.choose(bill)).toBeUndefined()
  // Compares all the calls, so the refused case also proves that the field itself shows no toast.
  expect(vi.mocked(toast).mock.calls).toEqual(told.map((text) => [text]))
})
