/*
 * Takes bills through saving, loading, changing and auditing against a practice company whose
 * habits alter what it keeps or replies. The tests begin with stored(), which saves a copy of a
 * listed bill and opens it afresh; then they push a habit, act, and compare the bill or the texts
 * from told(). Those texts pile up until the mocks are cleared, so stored() and saveAgain() clear
 * them at their end, and what a test reads afterwards comes from its own later steps.
 */
import { expect, test, vi } from 'vitest'
import { alert, toast } from '@/components/dialogs'
import addAllot from '@/pages-bill/allot/add_allot'
import addAllot2 from '@/pages-bill/allot/add_allot2'
import addEndSection from '@/pages-bill/endSection/add_end_section'
import addClothShipment from '@/pages-bill/invoice/add_invoice'
import addReceipt from '@/pages-bill/receipt/add_receipt'
import addInvoice from '@/pages-devovi/sale/add_invoice_list'
import addInvoice2 from '@/pages-devovi/sale/add_invoice_list2'
import * as habits from '../../practice-server/habits'
import { answerDialogs, companyForEach, type Company, type Fate } from '../../tests/company'
import { audit } from './actions'
import { createBill } from './bill'
import type { EntryScreen } from './entryScreen'
import { copyAsNew, modify } from './life'
import { loadBill } from './loading'
import { save } from './saving'
import type { Bill } from './types'

/** Bills on a company's own server, which keeps and gives things otherwise than it was told. */

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
// The dialogs keep their real code and only have their calls recorded, which told() reads.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
companyForEach((opened) => (company = opened))

/**
 * The report that lists the stored bills of each screen. The keys also feed the first test, so a
 * screen added here is tested there too.
 */
const lists = new Map([
  [addInvoice, 'CustomerSale_ListRep.sql'],
  [addInvoice2, 'CustomerSale_ListRep.sql'],
  [addAllot, 'StoreAllotBill_ListRep.sql'],
  [addAllot2, 'StoreAllotBill_ListRep.sql'],
  [addReceipt, 'Receipt_ListRep.sql'],
  [addClothShipment, 'CustomerSale3_ListRep.sql'],
  [addEndSection, 'BackPathIntoStorage_ListRep.sql'],
])

async function open({ kinds: [kind], declare }: EntryScreen, formKey: unknown): Promise<Bill> {
  const bill = createBill(kind, declare(kind))
  await loadBill(bill, String(formKey))
  return bill
}

/** A stored bill that isn't audited. */
async function stored(screen: EntryScreen): Promise<Bill> {
  const [any] = await company.report(lists.get(screen)!, { $rep_kind$: screen.kinds[0].kind })
  const bill = await open(screen, any!.FFormKey)
  // The listed bill may be audited already, but its copy is a new bill, which the save below
  // stores.
  await copyAsNew(bill)
  bill.data.texts.remark = '原备注'
  expect(await save(bill)).toBe(true)
  vi.clearAllMocks()
  return open(screen, bill.data.formKey)
}

/**
 * Alerts come before toasts here, whatever order they were shown in.
 */
const told = () => [...vi.mocked(alert).mock.calls, ...vi.mocked(toast).mock.calls].map(([text]) => text)

async function saveAgain(bill: Bill, remark: string): Promise<void> {
  await modify(bill)
  bill.data.texts.remark = remark
  // The whole list is compared, so a warning beside the success message fails the test as well.
  expect([await save(bill), told()]).toEqual([true, ['保存成功']])
  vi.clearAllMocks()
}

test.each([...lists.keys()].map((screen) => [screen.kinds[0].title, screen] as const))(
  '%s: whatever a server makes of it, its bill is saved again and audited',
  async (_, screen) => {
    const { data } = await stored(screen)
    // Pushed only after stored(), so that the bill itself was written and read without these
    // habits.
    company.habits.push(...habits.inItsOwnWay())
    const bill = await open(screen, data.formKey)
    // This makes 30 characters but 40 UTF-16 units, as 👗 takes two of them. The next save empties
    // the remark again.
    await saveAgain(bill, '加急👗'.repeat(10))
    await saveAgain(bill, '')
    await audit(bill)
    expect(told()).toEqual(['审核成功'])
  },
)

/** All that a bill's tables hold, but for who saved it when. */
async function records(screen: EntryScreen, { data }: Bill) {
  // Only the key of the given bill is used. Everything compared is read anew, so a value that
  // survives merely in memory doesn't count.
  const { data: header, parts } = await open(screen, data.formKey)
  const { texts, parties, date, storedTotals } = header
  const lines = await Promise.all(parts.map((part) => part.read(data.formKey, {})))
  return { texts, parties, date, storedTotals, lines }
}

// Each case names what is incomplete, the screen, and the columns that replies leave out while the
// bill is opened and saved.
test.each<[string, EntryScreen, habits.Habit]>([
  [
    'a header',
    addInvoice,
    habits.lackingColumns('FTel', 'FDeliveryAddr', 'FFax', 'FTRMan', 'FRecvMoney', 'FOtherMoney'),
  ],
  ['a style', addInvoice, habits.lackingColumns('FRemark', 'FTempText01', 'FMUnit', 'FOriginalPrice', 'FDiscount')],
  ['a row', addAllot2, habits.lackingColumns('FRemark', 'FSpec', 'FCalcuItem02', 'FMUnit')],
  ['a line of money', addReceipt, habits.lackingColumns('FRemark', 'FItemType')],
  ['a line of cloth', addClothShipment, habits.lackingColumns('FRemark', 'FSpec', 'FCalcuItem05')],
])('what the reply didn’t bring of %s isn’t emptied', async (_, screen, habit) => {
  const { data } = await stored(screen)
  const before = await records(screen, await open(screen, data.formKey))
  company.habits.push(habit)
  const bill = await open(screen, data.formKey)
  await modify(bill)
  expect(await save(bill)).toBe(true)
  // The columns must be back before the comparison, or a value that the save had emptied would go
  // unnoticed.
  company.habits.pop()
  expect(await records(screen, bill)).toEqual(before)
})

test('a bill without a number that its figures need can only be looked at', async () => {
  const { data } = await stored(addClothShipment)
  company.habits.push(habits.lackingColumns('FNum00'))
  const bill = await open(addClothShipment, data.formKey)
  await modify(bill)
  expect([bill.data.mode, told().at(-1)]).toEqual(['partial', expect.stringContaining('全部数字')])
})

test('what is typed where the reply brought nothing is written', async () => {
  const { data } = await stored(addInvoice)
  company.habits.push(habits.lackingColumns('FRemark', 'FTel'))
  await saveAgain(await open(addInvoice, data.formKey), '急')
  // Read again with full replies, as only then does the remark show what was really written.
  company.habits.pop()
  expect((await open(addInvoice, data.formKey)).data.texts.remark).toBe('急')
})

/** After the next write all queries wait until the function that it gives is called; then they end so. */
function holdQueries(fate: Fate): () => void {
  // The flag is tested before it is set, so the write itself is still answered, and what comes
  // after it waits on one shared promise.
  let written = false
  // The promise below runs its function at once, so this placeholder is already replaced when
  // release is returned.
  let release = () => {}
  const late = new Promise<typeof fate>((done) => (release = () => done(fate)))
  company.fate = (route) => {
    if (written) return late
    written = route.includes('db_update')
    return 'answered'
  }
  return release
}

const theyWrite = (bill: Bill, column: string, newValue: string) =>
  company.update({
    __updateTable: 'sto_Stock',
    __keyFields: 'FFormKey',
    list: [{ __type: 'update', FFormKey: { value: bill.data.formKey }, [column]: { newValue } }],
  })

// With 'done' the reading ends before the other phone writes. With 'under way' it is released only
// once the audit has begun. With 'lost' it fails after that write, and queries are answered again
// before the audit.
test.each<[string, string, reading: 'done' | 'under way' | 'lost', seconds: number]>([
  ['remark', 'FRemark', 'done', 0],
  ['amount', 'FOtherMoney', 'under way', 0],
  // The phone was locked right behind the save.
  ['remark', 'FRemark', 'under way', 60],
  ['remark', 'FRemark', 'lost', 15],
])('another phone’s %s (%s) is noticed, the reading behind a save %s for %i s', async (_, column, reading, seconds) => {
  company.habits.push(habits.allInGbk)
  const bill = await stored(addInvoice)
  const release = holdQueries(reading === 'lost' ? reading : 'answered')
  await saveAgain(bill, '👗')
  // The save has reported success although what it stored hasn't been read back yet.
  expect(bill.data.unread).toBe(true)
  const read = () => vi.waitFor(() => expect(bill.data.unread).toBe(false), 5000)
  if (reading === 'done') {
    release()
    await read()
  }
  await theyWrite(bill, column, '5')
  // Only Date is faked: the clock jumps ahead by the given seconds, while real timeouts go on
  // running.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + seconds * 1000 })
  if (reading === 'lost') {
    release()
    await read()
    company.fate = () => 'answered'
  }
  // Started but not awaited, so that the audit meets a reading that is still held. A release()
  // that was already called has no further effect, since a promise settles only once.
  const audited = audit(bill)
  release()
  await audited
  vi.useRealTimers()
  // The warning stands alone, so the audit didn't also report success.
  expect(told()).toEqual(['当前单据已被其他人修改，请重新打开'])
})

test('what fails behind a save isn’t told, but read again, and the bill is saved once more', async () => {
  company.habits.push(habits.allInGbk)
  const bill = await stored(addAllot)
  const release = holdQueries('refused')
  await saveAgain(bill, '👗')
  release()
  await vi.waitFor(() => expect(company.sent.at(-1)!.route).toContain('db_query'))
  company.fate = () => 'answered'
  await vi.waitFor(() => expect(bill.data.unread).toBe(false), 5000)
  // The refused reading left no message, though the user saw the save succeed.
  expect(told()).toEqual([])
  await saveAgain(bill, '急')
})

test('an older server that can’t bring bills up to date gives them all the same', async () => {
  const { data } = await stored(addInvoice)
  company.habits.push(habits.lackingFiles('CheckTableFieldState.sql', 'UpdateSzieColorSaleBillMasterKey.Sql'))
  const bill = await open(addInvoice, data.formKey)
  expect([bill.data.mode, told()]).toEqual(['saved', []])
})
