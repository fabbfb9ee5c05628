/*
 * Runs the real functions of a bill against a simulated company that stands in for the HTTP layer,
 * and checks what is sent, told and kept. Dialogs are spied on and answered, and the sheets are
 * mocked. The tests share `company`: its `fate` decides whether a reply comes, is lost or waits,
 * and its `sent` records the requests. Where a test counts requests, it empties `sent` just before
 * the act, so that loading doesn't count.
 */
import { expect, test, vi } from 'vitest'
import { alert, ask, busyWith, toast } from '@/components/dialogs'
import { chooseDateTime, chooseOne } from '@/components/sheets'
import addExpense from '@/pages-bill/expense/add_expense'
import addPayment from '@/pages-bill/payment/add_payment'
import addReceipt from '@/pages-bill/receipt/add_receipt'
import addOrder from '@/pages-devovi/sale/add_customer_order_list'
import addInvoice from '@/pages-devovi/sale/add_invoice_list'
import { screens, type OpenScreen } from '@/screens/stack'
import { useCommon } from '@/store/common'
import { answerDialogs, companyForEach, type Company } from '../../tests/company'
import { audit, cloudPrint, remove } from './actions'
import { createBill } from './bill'
import type { EntryScreen } from './entryScreen'
import { changeDate } from './header/dates'
import { date } from './header/fields'
import { handler } from './header/staff'
import { beginFirst, cancel, modify } from './life'
import { loadBill } from './loading'
import { editorOf, linesOf } from './plain'
import { orderClosing } from './sales/closing'
import { printSource } from './printSource'
import { save } from './saving'
import { openBillSheet } from './sheet'
import { may } from './state'
import type { Bill } from './types'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/components/dialogs', { spy: true })
vi.mock('@/components/sheets')
answerDialogs(true)

let company: Company
companyForEach((opened) => (company = opened))

const blank = ({ kinds: [kind], declare }: EntryScreen) => createBill(kind, declare(kind))
/** The file's replies are lost from now on, and nobody wants to try again. */
const lose = (file: string) => {
  // Questions other than 重试 still get a yes, so a confirmation such as that of 取消 goes through.
  vi.mocked(ask).mockImplementation(({ confirm }) => Promise.resolve(confirm !== '重试'))
  // Part of a file's name is enough, in the same case: 'MainEdit' also hits
  // 'CustomerSale_MainEdit.Sql'. There is one `fate`, so a further call of `lose` or `delay`
  // replaces the former.
  company.fate = (_, body) => (JSON.stringify(body).includes(file) ? 'lost' : 'answered')
}
/** The file's replies wait until the function that it gives is called. */
function delay(file: string): () => void {
  let come = () => {}
  // The promise runs its function at once, so `come` is already the real one when it is returned.
  const late = new Promise<'answered'>((done) => (come = () => done('answered')))
  company.fate = (_, body) => (JSON.stringify(body).includes(file) ? late : 'answered')
  return come
}
const told = () => vi.mocked(alert).mock.calls.map(([text]) => text)
/**
 * Reads are left out: an act may look at the server before it refuses, and that must not fail a
 * test.
 */
const writes = () => company.sent.filter(({ route }) => /db_(update|exec)/.test(route))

/**
 * `stored` and `open` work only for the screens listed here.
 */
const lists = new Map([
  [addInvoice, 'CustomerSale_ListRep.sql'],
  [addReceipt, 'Receipt_ListRep.sql'],
  [addOrder, 'CustomerOrder_ListRep.sql'],
])

/** The key of a stored bill of the kind in that state of approval. */
async function stored(screen: EntryScreen, approval = 0): Promise<string> {
  const condition = { $rep_kind$: screen.kinds[0].kind, $rep_condi$: `and FApproveState = ${approval}` }
  // Takes the first match, so the company must hold at least one such bill; otherwise this throws.
  return String((await company.report(lists.get(screen)!, condition))[0]!.FFormKey)
}

async function open(screen: EntryScreen, approval?: number): Promise<Bill> {
  const bill = blank(screen)
  await loadBill(bill, await stored(screen, approval))
  return bill
}

test.each([addInvoice, addReceipt])(
  'of a bill whose header is lost nothing is told and nothing done (%#)',
  async (screen) => {
    const key = await stored(screen, 1)
    lose('MainEdit')
    const bill = blank(screen)
    await loadBill(bill, key)
    company.sent.length = 0
    for (const act of [remove, audit, cloudPrint, modify]) await act(bill)
    expect(company.sent).toEqual([])
    // Only the last four texts count, one for each act, since the loading may have told something
    // itself.
    expect(told().slice(-4)).toEqual(Array(4).fill('单据未完整加载，请重新打开'))
    // Fields other than these two give false. The filter compares with false and not by
    // truthiness, because the empty texts are what is expected.
    const shown = bill.declared.header.map(
      (field) => field.as === 'shown' && ['state', 'code'].includes(field.id) && field.show(bill),
    )
    expect(shown.filter((text) => text !== false)).toEqual(['', ''])
  },
)

test('what a customer owes is unknown while a bill of his loads', async () => {
  const [key, bill] = [await stored(addInvoice), blank(addInvoice)]
  const loading = loadBill(bill, key)
  expect(printSource(bill).values.LastArrears).toBe('—')
  await loading
  // This figure is asked for apart from the bill and may come after the load has ended, hence the
  // polling.
  await vi.waitFor(() => expect(printSource(bill).values.LastArrears).not.toBe('—'))
})

test('after 取消 with the header lost, what was cancelled isn’t shown as saved', async () => {
  const bill = await open(addReceipt)
  await modify(bill)
  bill.data.parties.customer = { key: '{OTHER}', code: '', name: '取消的客户' }
  // Set only now, so that opening and 修改 still got their replies. 取消 then finds no header to go
  // back to.
  lose('MainEdit')
  await cancel(bill)
  company.sent.length = 0
  expect(bill.data.parties.customer).toMatchObject({ key: '', name: '' })
  await cloudPrint(bill)
  expect(writes()).toEqual([])
})

test.each([
  [remove, 0, 'Aprove', '当前单据已审核，无法删除'],
  [audit, 0, 'Aprove', '当前单据已审核'],
  [audit, 1, 'AntiAprove', '当前单据已反审核'],
])('what another phone has done meanwhile is told, and nothing is sent (%#)', async (act, approval, other, text) => {
  const bill = await open(addInvoice, approval)
  const keys = { $rep_key$: `'${bill.data.formKey}'`, $rep_Userkey$: "''", $rep_UserName$: "''", $rep_User$: "''" }
  // Runs on the company directly, past the open bill, which therefore still holds the approval
  // that it was loaded with.
  await company.run(`CustomerSale_${other}.Sql`, keys)
  company.sent.length = 0
  await act(bill)
  expect(writes()).toEqual([])
  expect(told()).toEqual([text])
  // The refusal also brings the bill up to date: loaded with 0 it now has 1, and loaded with 1 it
  // has 2.
  expect(bill.data.approval).toBe(approval ? 2 : 1)
})

test('who may neither delete nor un-audit a bill reads that, not that he should un-audit it first', async () => {
  const bill = await open(addInvoice, 1)
  // Taken away after the bill is open. Its approval alone would also forbid deleting, with an
  // alert; two toasts and no alert show that the right is tested first.
  useCommon().SET_SYSTEMPERMISSIONS([])
  for (const act of [remove, audit]) await act(bill)
  expect([told(), vi.mocked(toast).mock.calls]).toEqual([[], [['暂无权限'], ['暂无权限']]])
})

test('an order that another phone has closed is not closed again', async () => {
  const bill = await open(addOrder, 1)
  await company.run('CustomerOrder_Close.Sql', { $rep_key$: `'${bill.data.formKey}'` })
  company.sent.length = 0
  await orderClosing.sheet!(bill)[0]!.run()
  expect(writes()).toEqual([])
  expect(told()).toEqual(['当前单据已结案'])
  // The entries are built afresh here, so the label shows that the bill has learned of the
  // closing.
  expect(orderClosing.sheet!(bill)[0]!.label).toBe('反结案')
})

test('更多, tapped before the bill’s header came, offers what that bill allows, and waits for the rest', async () => {
  const key = await stored(addOrder, 1)
  await company.run('CustomerOrder_Close.Sql', { $rep_key$: `'${key}'` })
  const bill = blank(addOrder)
  const come = delay('SmDetailEdit')
  // Not awaited: the sheet has to open while the lines are still held back.
  void loadBill(bill, key)
  vi.mocked(chooseOne).mockImplementationOnce(async (labels) => {
    expect(labels).toContain('反结案')
    // The lines come 50 ms after the choice, so the chosen entry has to wait for them. Had it run
    // at once, a refusal would show up in `told`.
    setTimeout(come, 50)
    return labels.indexOf('反审核')
  })
  await openBillSheet(bill)
  expect(told()).toEqual([])
  expect(bill.data.approval).toBe(2)
})

test('a bill that can never arrive whole can still be deleted', async () => {
  const key = await stored(addInvoice)
  const [cell] = await company.rows('CustomerSale_DetailEdit.Sql', { $rep_key$: `'${key}'`, $rep_kind$: '1003' })
  // Points a stored line at a size that doesn't exist, so the bill can't be put together
  // completely.
  const row = { __type: 'update', FKey: { value: String(cell!.FKey) }, FSizeKey: { newValue: '{GONE}' } }
  await company.update({ __updateTable: 'sto_StockList', __keyFields: 'FKey', list: [row] })
  const bill = blank(addInvoice)
  const come = delay('SmDetailEdit')
  const loading = loadBill(bill, key)
  // A code means that the header is there. The rest is still held back, so this is the state
  // 'arriving', in which deleting isn't allowed yet.
  await vi.waitFor(() => expect(bill.data.code).not.toBe(''))
  expect(may(bill, 'remove')).toBe(false)
  come()
  await loading
  // Now the bill is 'partial': it can't be changed, but `remove` is open to it.
  expect(may(bill, 'modify')).toBe(false)
  await remove(bill)
  expect(told()).not.toContain('当前单据已审核，无法删除')
  // Asks the company itself, since the bill on the phone could merely look deleted.
  expect(await company.rows('CustomerSale_MainEdit.Sql', { $rep_key$: `'${key}'` })).toEqual([])
})

test('a payment is saved without the salesman whom a lost staff list would have named', async () => {
  lose('Staffs')
  const bill = blank(addPayment)
  beginFirst(bill)
  const [partner] = await company.rows('Customer.sql')
  // One real customer serves as partner, account and item, so the salesman is the one party left
  // empty.
  const known = { key: String(partner!.FKey), code: '', name: '某某' }
  Object.assign(bill.data.parties, { partner: known, account: known })
  const [line] = linesOf(bill)
  Object.assign(line!.parties, { item: known })
  Object.assign(line!.texts, { amount: '5' })
  expect(await save(bill)).toBe(true)
  expect(bill.data.parties.salesman).toMatchObject({ key: '' })
})

test('a company that limits no date of its bills is offered a hundred years', async () => {
  useCommon().systemParams[13602] = { FName: '', FValue: 999_999 }
  await changeDate(blank(addInvoice), date)
  // The pattern leaves the year open, as it moves with the clock: a hundred years before 2030 is
  // 1930-01-01.
  expect(vi.mocked(chooseDateTime).mock.lastCall![1].min).toMatch(/^19\d\d-01-01$/)
})

test('the keypad leaves with the line that it types into', async () => {
  const bill = blank(addExpense)
  const { cursor, declared } = editorOf(bill)
  const cell = declared.cells.find((one) => one.as === 'number')!
  cursor.aim({ line: linesOf(bill)[0]!, cell })
  await cancel(bill)
  // A line is still there, so the empty target below doesn't come from a lack of lines.
  expect(linesOf(bill)).toHaveLength(1)
  expect(cursor.target.value).toBeUndefined()
  expect(ask).toHaveBeenCalled()
})

test('a list behind a field keeps nobody: who has left its screen doesn’t get it', async () => {
  const come = delay('Staffs.sql')
  const bill = blank(addReceipt)
  // Kept as a promise, so that the screen can change while the list is on its way.
  const chosen = handler.choose(bill)
  expect(busyWith.value).toBe('')
  // Another screen takes the stack before the reply is let go; in the reverse order the list would
  // still find its screen.
  screens.value = [{} as OpenScreen]
  come()
  expect(await chosen).toBeUndefined()
})
