/*
 * Tests how shipments take goods from customer orders, as rows and as a grid, using a test company
 * in place of the server. The picker is mocked, so each add or import needs its answer queued
 * beforehand. The first two tests save and audit an order and then import from it; the last one
 * gives up an import that is still loading.
 */
import { expect, test, vi } from 'vitest'
import { alert, backWhileBusy, busyWith } from '@/components/dialogs'
import addOrder from '@/pages-devovi/sale/add_customer_order_list'
import addOrder2 from '@/pages-devovi/sale/add_customer_order_list2'
import addInvoice from '@/pages-devovi/sale/add_invoice_list'
import addInvoice2 from '@/pages-devovi/sale/add_invoice_list2'
import { pick } from '@/picker/answer'
import type { Row } from '@/utils/rows'
import { answerDialogs, companyForEach, type Company } from '../../../tests/company'
import { editorOf } from '../../../tests/goodsEditor'
import { audit } from '../actions'
import { createBill } from '../bill'
import type { EntryScreen } from '../entryScreen'
import { namedOf } from '../header/values'
import { save } from '../saving'
import type { Bill } from '../types'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/picker/answer', () => ({ pick: vi.fn() }))
// With spy, the dialogs keep their real behaviour while their calls are recorded, so the tests can
// check what alert was told.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(true)

let company: Company
companyForEach((opened) => (company = opened))

async function begin(screen: EntryScreen): Promise<Bill> {
  const [kind] = screen.kinds
  const bill = createBill(kind, screen.declare(kind))
  bill.data.parties.customer = namedOf((await company.rows('Customer.sql'))[0]!)
  bill.data.parties.store = namedOf((await company.rows('Store.sql', { $rep_condi$: "and FName = '成品总仓'" }))[0]!)
  return bill
}

/**
 * The answer serves a single pick. Adding goods to an order needs no earlier bill, so order is
 * empty by default.
 */
const answer = (style: Row, order = {}) =>
  vi.mocked(pick).mockResolvedValueOnce({ data: [style], option: { fuzzy: false, order } })

test('all colours of a style come from an order, once, with their own prices and stock', async () => {
  const [style] = await company.rows('Material2.sql', { $rep_condi$: "and FCode = 'A2603'" })
  const order = await begin(addOrder2)
  // Red costs 75 and the others 70, so the import has to keep a price for each colour instead of
  // one for the style.
  for (const [colour, price] of Object.entries({ 黑色: '70', 白色: '70', 红色: '75' })) {
    answer(style!)
    await editorOf(order).add()
    await order.lines.ready!()
    // This relies on a new line coming first. Otherwise each round would overwrite the same line.
    Object.assign(editorOf(order).lines.value[0]!.values, { colour, quantity: '20', price, discount: '' })
  }
  expect(await save(order)).toBe(true)
  await audit(order)

  const shipment = await begin(addInvoice2)
  const { lines, importLines } = editorOf(shipment)
  const taken = { FFormKey: order.data.formKey, FOrderCode: order.data.code }
  answer(style!, taken)
  await importLines()
  await shipment.lines.ready!()
  const colours = lines.value.map(({ values }) =>
    [values.colour, values.quantity, values.price, values.discount].join(' '),
  )
  // Sorting makes the check independent of the order in which the rows arrive. The empty discounts
  // come back as 10, the import's default.
  expect(colours.sort()).toEqual(['白色 20 70 10', '红色 20 75 10', '黑色 20 70 10'])
  // The stock may arrive after the lines are ready, so the check is repeated until it holds.
  await vi.waitFor(() => expect(lines.value.every(({ stock }) => stock[0]! > 0)).toBe(true))
  expect(await save(shipment)).toBe(true)
  await audit(shipment)
  expect(shipment.data.approval).toBe(1)
  // The approved shipment took all 20 of each colour, so nothing is left and a second import only
  // alerts.
  answer(style!, taken)
  await editorOf(await begin(addInvoice2)).importLines()
  expect(alert).toHaveBeenLastCalledWith('该款号已没有可引入的数量')
})

test('what a style no longer has a colour for is left in the order, and the user learns how much', async () => {
  const [style] = await company.rows('Material2.sql', { $rep_condi$: "and FCode = 'A2603'" })
  const order = await begin(addOrder)
  answer(style!)
  await editorOf(order).add()
  await order.lines.ready()
  const [line] = editorOf(order).lines.value
  line!.cells.fill('1')
  expect(await save(order)).toBe(true)
  await audit(order)

  const [, ...colours] = JSON.parse(String(style!.FColorList)) as Row[]
  const shipment = await begin(addInvoice)
  answer({ ...style, FColorList: JSON.stringify(colours) }, { FFormKey: order.data.formKey })
  await editorOf(shipment).importLines()
  // Each cell holds 1, and the dropped colour has one cell for each size. With 3 colours and 4
  // sizes, for example, 4 of 12 are left and 8 are shipped.
  const left = line!.style.sizes.length
  expect(shipment.lines.totals.quantity).toBe(line!.cells.length - left)
  expect(alert).toHaveBeenLastCalledWith(`款号“A2603”有数量 ${left} 未能引入，请核对货品资料中的颜色和尺码`)
})

test('nothing else can be done while the goods of an order come, and back gives them up', async () => {
  const [style] = await company.rows('Material2.sql', { $rep_condi$: "and FCode = 'A2603'" })
  const shipment = await begin(addInvoice2)
  answer(style!, { FFormKey: '{ORDER}' })
  // This request never settles, so the import can end only by being given up.
  company.fate = () => new Promise(() => {})
  const importing = editorOf(shipment).importLines()
  await vi.waitFor(() => expect(busyWith.value).toBe('加载中'))
  backWhileBusy()
  await importing
  expect([shipment.lines.count, busyWith.value, vi.mocked(alert).mock.calls]).toEqual([0, '', []])
})
