/*
 * Runs entry screens against the test company while requests for prices stay open, so that each
 * test decides when answers, refusals and losses arrive. `begin` and `choose` leave a question
 * pending in `asked`. The test then types, changes a party or reprices, settles entries of `asked`
 * by index, and usually waits for `ready` or `save` before it looks at the line. The indexes
 * follow the order of sending, and a question that the lookups ask anew gets a new entry.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { ChangeSet } from '@/api/comm'
import { alert, ask, backWhileBusy } from '@/components/dialogs'
import addProfitLoss2 from '@/pages-bill/profitLossBill/add_profit_loss_bill2'
import addClothReceipt from '@/pages-bill/purchaseReceipt/add_purchase_receipt'
import addPurchaseReturn from '@/pages-bill/purchaseReturn2/add_purchase_return2'
import addReceipt from '@/pages-bill/receiptGoods/add_receipt_goods'
import addInvoice from '@/pages-devovi/sale/add_invoice_list'
import addInvoice2 from '@/pages-devovi/sale/add_invoice_list2'
import { pick } from '@/picker/answer'
import { send } from '@/platform/http'
import type { Row } from '@/utils/rows'
import { answerDialogs, companyForEach, type Company } from '../../tests/company'
import { editorOf } from '../../tests/goodsEditor'
import { createBill } from './bill'
import type { EntryScreen } from './entryScreen'
import { goodsOf } from './goods'
import { namedOf } from './header/values'
import { modify } from './life'
import { loadBill } from './loading'
import { editorOf as plainEditorOf, linesOf as plainLinesOf } from './plain'
import type { ChosenCell } from './plain/types'
import { save } from './saving'
import type { Bill } from './types'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/picker/answer', () => ({ pick: vi.fn() }))
// With `spy` the dialogs keep their real functions and merely record the calls, unlike the bare
// mocks above.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
companyForEach((opened) => (company = opened))

interface Asked {
  partner: string
  answer: (row?: Row) => void
  refuse: () => void
  /** Both times that it is sent. */
  lose: () => void
}

/** The requests for prices, which wait until the test answers them. */
let asked: Asked[]
/** A server need not give the columns of a file that it isn't known for. */
let leftOut: [file: string, column: RegExp] | undefined

// This must be registered after `companyForEach`: it wraps the implementation of `send` that it
// finds and passes on to it whatever asks for no price.
beforeEach(() => {
  asked = []
  leftOut = undefined
  let lost: unknown
  const answered = vi.mocked(send).getMockImplementation()!
  vi.mocked(send).mockImplementation(async (request) => {
    const { list } = JSON.parse(String(request.body)) as { list?: { sql?: { file: string; rep_params: Row } }[] }
    const sql = list?.[0]?.sql
    if (sql && /Price\.sql$/i.test(sql.file)) {
      // A lost request is sent a second time with the same body. That repetition fails at once and
      // adds no entry to `asked`. `lost` is cleared with the next price request, so a later
      // question with the same body waits for the test again.
      const again = request.body === lost
      lost = undefined
      if (again) throw new Error('lost')
      return new Promise((resolve, reject) => {
        // Without a row the reply succeeds but is empty, which the lookups see as a server that
        // names no price.
        const answer = (row?: Row) => resolve({ status: 200, data: { __result: 0, main: { rows: row ? [row] : [] } } })
        const refuse = () => resolve({ status: 200, data: { __result: 1, __msg: '(1)refused' } })
        // The parameter comes in single quotes; without them it can be compared with a party's
        // key.
        const partner = String(sql.rep_params.$rep_OrganKey$).replaceAll("'", '')
        const lose = () => {
          lost = request.body
          reject(new Error('lost'))
        }
        asked.push({ partner, answer, refuse, lose })
      })
    }
    const reply = await answered(request)
    if (leftOut && sql?.file.startsWith(leftOut[0])) {
      for (const row of (reply.data as { main: { rows: Row[] } }).main.rows) {
        for (const column of Object.keys(row)) if (leftOut[1].test(column)) delete row[column]
      }
    }
    return reply
  })
})

/**
 * Counts all entries since `asked` was last emptied, not just new ones, and one too many fails as
 * well.
 */
const requests = (count: number) => vi.waitFor(() => expect(asked).toHaveLength(count))
const named = async (file: string, at = 0) => namedOf((await company.rows(file))[at]!)
const styles = () => company.rows('Material2.sql')
/**
 * A replaced or removed line may still stand in the list as deleted, so the first one that isn't
 * deleted is taken.
 */
const lineOf = (bill: Bill) => editorOf(bill).lines.value.find(({ deleted }) => !deleted)!
const told = () => vi.mocked(alert).mock.calls.map(([text]) => text)
const sentLine = () => (company.saves().at(-1)!.body.list as ChangeSet[])[2]!.list[0]!

const files: Record<string, string> = { customer: 'Customer.sql', supplier: 'Supplier.sql', partner: 'OutFactory.sql' }

/** A new bill with partner and warehouse, and one style whose price is on its way. */
async function begin(screen: EntryScreen): Promise<Bill> {
  const [kind] = screen.kinds
  const bill = createBill(kind, screen.declare(kind))
  const { parties } = bill.data
  // Only parties that have a file above are filled; others stay as the new bill has them.
  for (const id of Object.keys(parties)) if (id in files) parties[id] = await named(files[id]!)
  parties.store = await named('Store.sql')
  await choose(bill, 'add')
  return bill
}

async function choose(bill: Bill, how: 'add' | 'replace', at = 0): Promise<void> {
  // The count is taken before the choice, because the choice itself sends the question that is
  // waited for below.
  const before = asked.length
  vi.mocked(pick).mockResolvedValueOnce({ data: [(await styles())[at]!], option: { fuzzy: false } })
  await (how === 'add' ? editorOf(bill).add() : editorOf(bill).replace(lineOf(bill)))
  await requests(before + 1)
  const line = lineOf(bill)
  if (line.cells.length) line.cells[0] = '1'
}

/**
 * List price first, then price. If both are empty, the result is a single space.
 */
const prices = (bill: Bill) => [lineOf(bill).values.listPrice, lineOf(bill).values.price].join(' ')

test('the newest question wins: the former customer’s price is dropped, whichever comes last', async () => {
  for (const order of [
    [0, 1],
    [1, 0],
  ]) {
    // Both rounds share one `beforeEach`, so the second has to empty the list itself for its
    // indexes to start at 0.
    asked = []
    const bill = await begin(addInvoice)
    bill.data.parties.customer = await named('Customer.sql', 1)
    void goodsOf(bill).reprice()
    await requests(2)
    // Question 0 belongs to the former customer and brings 11, question 1 to the new one and
    // brings 22. In either order only 22 may stay.
    for (const at of order) asked[at]!.answer({ FPrice: [11, 22][at] })
    await bill.lines.ready!()
    expect(prices(bill)).toBe('22 22')
  }
})

test('a save waits for a price until somebody has typed it', async () => {
  const bill = await begin(addProfitLoss2)
  editorOf(bill).cursor.type(lineOf(bill), 'price', '12')
  // The question is never answered here, so the typed price alone must end the waiting.
  expect(await bill.lines.ready!()).toBe(true)
})

test('a price that comes for a partner who has been changed meanwhile is asked for again', async () => {
  const bill = await begin(addPurchaseReturn)
  // Nothing asks for a new price here. The change shows only when the answer of 11 arrives and the
  // keys of the line differ from those it was asked with, so 11 is dropped and a second question
  // goes out.
  const { key } = (bill.data.parties.supplier = await named('Supplier.sql', 1))
  asked[0]!.answer({ FPrice: 11 })
  await requests(2)
  expect(asked[1]!.partner).toBe(key)
  asked[1]!.answer({ FPrice: 22 })
  await bill.lines.ready!()
  expect(prices(bill)).toBe('22 22')
})

test.each<[string, EntryScreen, (bill: Bill) => Promise<void>]>([
  ['an added style', addInvoice, async () => {}],
  ['a replaced row', addProfitLoss2, (bill) => choose(bill, 'replace', 1)],
  ['a new customer', addInvoice2, async (bill) => void goodsOf(bill).reprice()],
])('%s whose price is lost has none, and is not saved without', async (_, screen, askAnew) => {
  const bill = await begin(screen)
  // `length` is the number of declared parameters. The first case has none, and its very first
  // question is lost; the other two first get a price of 11 and then ask anew.
  if (askAnew.length) {
    asked[0]!.answer({ FPrice: 11 })
    await bill.lines.ready!()
    await askAnew(bill)
    await requests(2)
  }
  asked.at(-1)!.lose()
  // The first save ends because the user is asked about the lost price, and brings no alert. The
  // second has nothing to wait for and fails at the check of the line, which gives the one message
  // expected below.
  expect([await save(bill), await save(bill)]).toEqual([false, false])
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ confirm: '重新读取' }))
  expect(told()).toEqual([expect.stringMatching(/^款号“.*”还没有单价$/)])
  editorOf(bill).cursor.type(lineOf(bill), 'price', '8')
  expect(await save(bill)).toBe(true)
  expect(sentLine()).toMatchObject({ FPrice: { newValue: '8' } })
})

test('prices that are lost one after another are asked about once, and read again together', async () => {
  const bill = await begin(addInvoice)
  let answer = (_: boolean) => {}
  // The dialog stays open until the test calls `answer`, so the second loss falls into the time of
  // the first question to the user.
  vi.mocked(ask).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await choose(bill, 'add', 1)
  asked[0]!.lose()
  await vi.waitFor(() => expect(ask).toHaveBeenCalled())
  asked[1]!.lose()
  await bill.lines.ready()
  answer(true)
  // Two questions were sent and both were lost; reading them again makes 2 + 2 = 4.
  await requests(4)
  expect(ask).toHaveBeenCalledTimes(1)
})

test('a save waits for no other price once the user is asked about a lost one', async () => {
  const bill = await begin(addInvoice)
  await choose(bill, 'add', 1)
  const saved = save(bill)
  // The other question is never answered, so a save that went on waiting for it would never end.
  asked[0]!.lose()
  expect(await saved).toBe(false)
})

test('a save that waits for one price says that the server has refused another', async () => {
  const bill = await begin(addInvoice)
  await choose(bill, 'add', 1)
  void goodsOf(bill).reprice()
  // Entries 0 and 1 come from choosing the two styles, 2 and 3 from repricing them. With 2
  // refused, one line has no price: the answer to its older question no longer counts, though it
  // arrives. Only 3 is still worth waiting for.
  await requests(4)
  asked[2]!.refuse()
  await vi.waitFor(() => expect(told()).toEqual(['refused']))
  const saved = save(bill)
  for (const at of [0, 1, 3]) asked[at]!.answer({ FPrice: 11 })
  expect(await saved).toBe(false)
  expect(told()).toEqual(['refused', expect.stringContaining('还没有单价')])
})

// `then` is the list price and the price after an answer of 9. A typed value stays and the answer
// fills the other: 0 counts as a price, while 1.2.3 is no number and gives way to 9. A discount is
// counted in tenths, so 8 makes 9 × 0.8 = 7.2.
test.each<[typed: string, place: 'listPrice' | 'price' | 'discount', screen: EntryScreen, then: string]>([
  ['100', 'listPrice', addPurchaseReturn, '100 9'],
  ['0', 'price', addPurchaseReturn, '9 0'],
  ['0', 'price', addInvoice, '9 0'],
  ['8', 'discount', addInvoice, '9 7.2'],
  ['1.2.3', 'price', addInvoice, '9 9'],
])('%s typed as %s while the price is on its way stays', async (typed, place, screen, then) => {
  const bill = await begin(screen)
  editorOf(bill).cursor.type(lineOf(bill), place, typed)
  asked[0]!.answer({ FPrice: 9 })
  await bill.lines.ready!()
  expect(prices(bill)).toBe(then)
})

test('a discount typed behind a price lowers it, though no list price has come', async () => {
  const bill = await begin(addInvoice)
  for (const [place, text] of [
    ['price', '50'],
    ['discount', '8'],
  ] as const)
    editorOf(bill).cursor.type(lineOf(bill), place, text)
  // With no list price, the typed 50 takes its place, and the discount lowers the price to 50 ×
  // 0.8 = 40. The pending question doesn't hold up the save, as the line has a price.
  expect(prices(bill)).toBe('50 40')
  expect(await save(bill)).toBe(true)
})

test('a price that is being typed when the list price comes gives the discount', async () => {
  const bill = await begin(addInvoice)
  const { cursor } = editorOf(bill)
  const { values } = lineOf(bill)
  cursor.aim(lineOf(bill), 'price')
  cursor.key('4')
  asked[0]!.answer({ FPrice: 80 })
  // The price is 4 at this moment, so the discount is 4 / 80 × 10 = 0.5. The next key makes it 40,
  // and the discount becomes 5.
  await vi.waitFor(() => expect(values).toMatchObject({ listPrice: '80', discount: '0.5' }))
  cursor.key('0')
  expect(values).toMatchObject({ listPrice: '80', price: '40', discount: '5' })
})

test('back gives up a save that waits for a price; the next one takes it', async () => {
  const bill = await begin(addInvoice)
  const saved = save(bill)
  // Going back ends the waiting but not the question: its answer still reaches the line, and the
  // next save needs no new one.
  backWhileBusy()
  expect([await saved, bill.data.saving]).toEqual([false, false])
  asked[0]!.answer({ FPrice: 11 })
  expect([company.saves(), told()]).toEqual([[], []])
  expect(await save(bill)).toBe(true)
  expect(company.saves()).toHaveLength(1)
})

test('a typed 原单价 is no 单价: with the reply lost, the line is not saved', async () => {
  const bill = await begin(addPurchaseReturn)
  editorOf(bill).cursor.type(lineOf(bill), 'listPrice', '100')
  asked[0]!.lose()
  expect([await save(bill), await save(bill)]).toEqual([false, false])
  expect(told()).toEqual([expect.stringContaining('还没有单价')])
})

test('where the server names no price, a new style starts at that of its table and another keeps what it has', async () => {
  const bill = await begin(addInvoice)
  // Entering the cell and leaving it without a key must not count as typing, or the 10.00 of the
  // style's table would be kept out.
  editorOf(bill).cursor.aim(lineOf(bill), 'price')
  editorOf(bill).cursor.leave()
  asked[0]!.answer()
  await bill.lines.ready!()
  expect(prices(bill)).toBe('10.00 10.00')
  editorOf(bill).cursor.type(lineOf(bill), 'price', '8')
  void goodsOf(bill).reprice()
  await requests(2)
  // Repricing takes both prices off at once. When no price comes, the list price returns to 10.00
  // and the price to the typed 8.
  expect(prices(bill)).toBe(' ')
  asked[1]!.answer()
  await bill.lines.ready!()
  expect(prices(bill)).toBe('10.00 8')
})

test('another style keeps what was typed, but neither price, unit, bed nor stock of the former one', async () => {
  const bill = await begin(addInvoice2)
  asked[0]!.answer({ FPrice: 11 })
  await bill.lines.ready!()
  // 12345 is a marker that shows whether the former style's stock is still there after the
  // replacement.
  Object.assign(lineOf(bill), { stock: [12345] })
  Object.assign(lineOf(bill).values, { unit: '条', bedNo: '3', openQuantity: '9', remark: '加急' })
  await choose(bill, 'replace', 1)
  expect(lineOf(bill).stock).not.toContain(12345)
  asked[1]!.answer()
  await bill.lines.ready!()
  expect(prices(bill)).toBe('0 0')
  expect(lineOf(bill).values).toMatchObject({ unit: '件', bedNo: '', openQuantity: '', remark: '加急' })
})

// A row whose price is null differs from no row at all: it gives 0, not the price of the style's
// table. The discount returns to 10, which takes nothing off; a leftover 8 would turn 30 into 24.
test.each([
  [30, '30 30'],
  [null, '0 0'],
])('a new customer’s price of %s leaves no discount of the former one', async (FPrice, then) => {
  const bill = await begin(addInvoice)
  asked[0]!.answer({ FPrice: 100 })
  await bill.lines.ready!()
  editorOf(bill).cursor.type(lineOf(bill), 'discount', '8')
  void goodsOf(bill).reprice()
  await requests(2)
  asked[1]!.answer({ FPrice })
  await bill.lines.ready!()
  expect([prices(bill), lineOf(bill).values.discount]).toEqual([then, '10'])
})

test('an emptied style whose line says no price is priced again, and never at 0', async () => {
  const bill = await begin(addReceipt)
  asked[0]!.answer({ FPrice: 82 })
  await save(bill)
  await modify(bill)
  lineOf(bill).cells.fill('')
  expect(await save(bill)).toBe(true)

  // The reply now lacks every column with "price" in its name. The loaded line must then show an
  // empty price and ask for one, rather than take the gap for 0.
  leftOut = ['Customer_StockList_KH', /price/i]
  await loadBill(bill, bill.data.formKey)
  await requests(2)
  expect(lineOf(bill).values.price).toBe('')
  asked[1]!.answer({ FPrice: 82 })
  await vi.waitFor(() => expect(lineOf(bill).values.price).toBe('82'))
})

test('cloth of another material and then of another supplier has his price and ratio, or none', async () => {
  const kind = addClothReceipt.kinds[0]!
  const bill = createBill(kind, addClothReceipt.declare(kind))
  const { parties } = bill.data
  parties.supplier = await named('Supplier.sql')
  // A new plain bill already has one blank line, so none has to be added.
  const line = plainLinesOf(bill)[0]!
  const cell = plainEditorOf(bill).declared.cells.find(({ id }) => id === 'material') as ChosenCell
  const row = (price: number) => ({ FUsePrice: price, FPrice: price, FMUnit: '米', FUseUnit: '米', FExRatio: 1 })
  const chooseMaterial = async (key: string) => {
    vi.mocked(pick).mockResolvedValueOnce({ data: [{ modelKey: key, FuseUnit: '米' }], option: { fuzzy: false } })
    await plainEditorOf(bill).choose(line, cell)
  }

  await chooseMaterial('one')
  await requests(1)
  asked[0]!.answer(row(11))
  await bill.lines.ready!()
  await chooseMaterial('other')
  parties.supplier = await named('Supplier.sql', 1)
  await requests(2)
  // This question was sent for the former supplier. Its 22 is dropped and a third question goes
  // out with the new key.
  asked[1]!.answer(row(22))
  await requests(3)
  expect(asked[2]!.partner).toBe(parties.supplier.key)
  asked[2]!.answer(row(33))
  await bill.lines.ready!()
  expect(line.texts).toMatchObject({ usePrice: '33', stockPrice: '33', ratio: '1' })

  await chooseMaterial('one')
  await requests(4)
  asked[3]!.lose()
  expect(await bill.lines.ready!()).toBe(false)
  // The former 33 was taken off when the question was asked, so the loss leaves both prices empty.
  expect(line.texts).toMatchObject({ usePrice: '', stockPrice: '' })
})
