/*
 * Checks, for each kind of several order and invoice screens, that choosing a wrong customer and
 * then the right one again restores the delivery details, the linked orders and the totals. The
 * test stores a copy with distinctive values, switches customers through choose(), and compares
 * outline() of a freshly loaded bill with the one taken before. sentLists() adds what was written
 * below the header.
 */
import { expect, test, vi } from 'vitest'
import type { ChangeSet } from '@/api/comm'
import clothOrder from '@/pages-bill/customerOrder3/add_customer_order3'
import clothInvoice from '@/pages-bill/invoice/add_invoice'
import addOrder from '@/pages-devovi/sale/add_customer_order_list'
import addOrder2 from '@/pages-devovi/sale/add_customer_order_list2'
import addInvoice from '@/pages-devovi/sale/add_invoice_list'
import addInvoice2 from '@/pages-devovi/sale/add_invoice_list2'
import { answerDialogs, companyForEach, type Company } from '../../tests/company'
import { linesOf } from '../../tests/goodsEditor'
import { createBill } from './bill'
import { beforeSave } from './beforeSave'
import type { EntryScreen } from './entryScreen'
import type { GoodsLines } from './goods/types'
import type { Named, PartyField } from './header/types'
import { namedOf, partyOf } from './header/values'
import { copyAsNew, modify } from './life'
import { loadBill } from './loading'
import { save } from './saving'
import type { Bill } from './types'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(true)

let company: Company
companyForEach((opened) => (company = opened))

const customerOf = ({ declared }: Bill) => declared.header.find(({ id }) => id === 'customer') as PartyField

function choose(bill: Bill, customer: Named): void {
  const field = customerOf(bill)
  // The former customer must be read before the next line replaces him, because the extras are
  // given both.
  const former = partyOf(bill, field)
  bill.data.parties.customer = customer
  for (const extra of bill.extras) beforeSave(bill, extra.chosen?.(bill, field, former))
}

async function open(screen: EntryScreen, kind: string, key: string): Promise<Bill> {
  const found = screen.kinds.find((one) => one.kind === kind)!
  const bill = createBill(found, screen.declare(found))
  await loadBill(bill, key)
  return bill
}

/** What goes with the customer, and the figures, which don't. A line that was sent anew may stand in another place. */
function outline({ data, lines }: Bill) {
  const { address, contact, phone } = data.texts
  // The address is a text on some screens and a party on others.
  const delivery = [address ?? data.parties.address?.name, contact, phone]
  // Sorted, so that lines in another order still compare as equal. Lines without styles give an
  // empty list.
  const orders = 'styles' in lines ? (lines as GoodsLines).styles.map(({ order }) => order.formKey).sort() : []
  return { delivery, orders, totals: lines.totals }
}

/** What the last save wrote below the header. */
const sentLists = () =>
  (company.saves().at(-1)!.body.list as ChangeSet[]).filter(({ __updateTable }) => /List/.test(__updateTable))

const screens: [EntryScreen, list: string][] = [
  [addOrder, 'CustomerOrder'],
  [addOrder2, 'CustomerOrder'],
  [addInvoice, 'CustomerSale'],
  [addInvoice2, 'CustomerSale'],
  [clothInvoice, 'CustomerSale3'],
  [clothOrder, 'CustomerOrder3'],
]
const kinds = screens.flatMap(([screen, list]) =>
  screen.kinds.map(({ kind, title }) => [title, kind, screen, list] as const),
)

test.each(kinds)('a wrong customer leaves no trace in a stored %s (%s)', async (_, kind, screen, list) => {
  const rows = await company.report(`${list}_ListRep.sql`, { $rep_kind$: kind })
  const bill = await open(screen, kind, String(rows[0]!.FFormKey))
  await copyAsNew(bill)
  const { data } = bill
  for (const id of ['address', 'contact', 'phone']) if (id in data.texts) data.texts[id] = `另一${id}`
  if ('address' in data.parties) data.parties.address = { key: '', code: '', name: '另一址' }
  // Gives the first style a linked order, so that there is one to lose with the wrong customer.
  if (list === 'CustomerSale') linesOf(bill)[0]!.order = { formKey: '{ORDER}', code: 'DD1' }
  expect(await save(bill)).toBe(true)
  await modify(bill)
  // Saved a second time without a change, so that sentLists() shows what a mere change of a stored
  // bill writes, not what a new one does.
  expect(await save(bill)).toBe(true)

  const [before, lists] = [outline(bill), sentLists()]
  const right = partyOf(bill, customerOf(bill))
  const [wrong] = (await company.rows('Customer.sql')).map(namedOf).filter(({ key }) => key !== right.key)
  // First the wrong customer is corrected before any save, then after he was saved. Only in the
  // first round must the lines sent equal those noted above; in both, the reloaded bill must
  // match.
  for (const savesBetween of [false, true]) {
    await modify(bill)
    choose(bill, wrong!)
    // Without a visible change here, the return to the right customer would prove nothing.
    expect(outline(bill).delivery).not.toEqual(before.delivery)
    if (savesBetween) {
      expect(await save(bill)).toBe(true)
      await modify(bill)
    }
    choose(bill, right)
    expect(await save(bill)).toBe(true)
    if (!savesBetween) expect(sentLists()).toEqual(lists)
    expect(outline(await open(screen, kind, data.formKey))).toEqual(before)
  }
})
