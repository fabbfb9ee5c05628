/*
 * Writes the sales side: orders with full or part deliveries, sales without an order, a day's
 * trade for today, and the bills that books.rows writes. fillOrders makes its lines once and
 * passes them on, so a shipment or return is a share of what was ordered. ship works out totals
 * and payments, takeBack writes returns, and partner supplies customer and seller for the heads.
 * The key of an order goes to its shipment, and that of a shipment to its return.
 */
import { moneyOf, type Books, type Line } from './books'
import { kinds } from './kinds'

interface Shipment {
  daysAgo: number
  customer: string | undefined
  lines: Line[]
  /** The order that it delivers. */
  order?: string
  /** The part of its amount that was paid at once, by account. */
  paid?: Record<string, number>
  freight?: number
  /** What lies above the last full ten is waived. */
  rounded?: true
  state?: 0 | 1
}

/** Orders, shipments and returns of goods: what customers buy. */
export function fillSales(books: Books): void {
  fillOrders(books)
  fillCounterSales(books)
  fillToday(books)
  fillRowEditions(books)
}

/** The first order was closed half-way, and the last isn't audited yet. */
function fillOrders(books: Books): void {
  // The share of each order that is shipped, by customer index; at 0 the loop moves on without a
  // shipment.
  const deliveredParts = [0.5, 1, 0.5, 1, 0.5, 0, 0.5, 0, 0]
  for (const [index, part] of deliveredParts.entries()) {
    // Orders lie 9 days apart, from 78 to 6 days ago. Shipments follow 6 days later, so even the
    // last order could be shipped without a date in the future.
    const [customer, daysAgo, lines] = [books.base.customers[index], 78 - index * 9, books.lines('price', 4, 14)]
    const { FTRMan, ...values } = partner(books, customer)
    const header = {
      ...values,
      FTracer: FTRMan,
      FDepotKey: books.place('成品总仓'),
      FDepotName: '成品总仓',
      FDepotCode: 'CK01',
      FDeliveryDate: `${books.date(daysAgo - 20)} 00:00:00`,
      FYSMoney: 0,
      FYS2Money: 0,
      FClosed: index ? 0 : 1,
    }
    const order = books.grid(kinds.customerOrder, daysAgo, lines, header, index === 8 ? 0 : 1)
    if (!part) continue
    const shipment = ship(books, { daysAgo: daysAgo - 6, customer, lines: partOf(lines, part), order })
    // Order 3 is from 51 days ago and shipped at 45; a tenth of its first line comes back at 39.
    if (index === 3) takeBack(books, daysAgo - 12, customer, partOf(lines.slice(0, 1), 0.1), shipment)
  }
}

/** Sold and taken back without an order. */
function fillCounterSales(books: Books): void {
  const { customers } = books.base
  // Taken in turn: paid in full, not paid at all, then a fifth in cash and half by bank, which
  // leaves three tenths owed.
  const payments: Shipment['paid'][] = [{ 微信收款: 1 }, {}, { 现金: 0.2, 中行对公: 0.5 }]
  for (const [index, daysAgo] of [66, 52, 41, 29, 17, 6, 2].entries()) {
    const customer = books.pick(customers.slice(0, 9))
    ship(books, { daysAgo, customer, lines: books.lines('price', 1, 6), paid: payments[index % 3] })
  }
  for (const [index, daysAgo] of [50, 27, 8].entries()) {
    takeBack(books, daysAgo, customers[index], books.lines('price', 0, 2, 1))
  }
}

/** A day's business, on which the daily reports open. The style that comes back isn't sold today. */
function fillToday(books: Books): void {
  const { customers, styles } = books.base
  const goods = (from: number, to: number, most = 6) => books.linesOf(styles.slice(from, to), 'price', 1, most)
  const shipments: Omit<Shipment, 'daysAgo'>[] = [
    { customer: customers[0], lines: goods(0, 2), paid: { 现金: 0.25, 微信收款: 0.5 }, freight: 35, rounded: true },
    { customer: customers[0], lines: goods(5, 6) },
    { customer: customers[3], lines: goods(3, 5), paid: { 杭银对公: 0.5 }, rounded: true },
    { customer: customers[6], lines: goods(8, 9), paid: { 微信收款: 1 } },
    { customer: customers[4], lines: goods(6, 7), state: 0 },
  ]
  for (const shipment of shipments) ship(books, { daysAgo: 0, ...shipment })
  takeBack(books, 0, customers[3], goods(11, 12, 1))
}

function fillRowEditions(books: Books): void {
  const { customers, styles } = books.base
  const store = books.place('成品总仓')
  books.rows(kinds.customerOrder2, 30, styles.slice(0, 3), 'price', { FOrganKey: customers[1], FDepotKey: store })
  for (const [index, daysAgo] of [48, 19, 4].entries()) {
    const customer = customers[5 + index]
    const values = { ...partner(books, customer), FOrgan1Key: store, FOrgan2Key: customer, FRecvMoney: 0 }
    books.rows(kinds.shipment2, daysAgo, styles.slice(index, index + 2), 'price', values)
  }
  // Customer 5 gives back style 0, which he bought in the first of the shipments above, 48 days
  // ago.
  const returned = { ...partner(books, customers[5]), FOrgan1Key: customers[5], FOrgan2Key: store, FPayMoney: 0 }
  books.rows(kinds.customerReturn2, 15, styles.slice(0, 1), 'price', returned)
}

function ship(books: Books, { daysAgo, customer, lines, order, paid = {}, freight = 0, rounded, state }: Shipment) {
  const due = moneyOf(lines) + freight
  // Goods of 1198 with freight of 35 make 1233; rounded, the total is 1230 and FOddMoney is -3.
  const FTotalMoney = rounded ? due - (due % 10) : due
  // Rounding each share down keeps the payments within the total: of 1230, the parts 0.25 and 0.5
  // give 307 and 615, so 922 is received. If nothing is paid, the sum is 0 and the account key
  // stays undefined.
  const payments = Object.entries(paid).map(([account, part]) => ({
    FOrganKey: books.place(account),
    FMoney: Math.floor(FTotalMoney * part),
  }))
  // partner has to come first, because its zero FOtherMoney and FOddMoney give way to the figures
  // below.
  const header = {
    ...partner(books, customer),
    FOrgan1Key: books.place('成品总仓'),
    FOrgan2Key: customer,
    FTotalMoney,
    FOtherMoney: freight,
    FOddMoney: FTotalMoney - due,
    FRecvMoney: payments.reduce((sum, { FMoney }) => sum + FMoney, 0),
    FRecvAccKey: payments[0]?.FOrganKey,
  }
  const FMasterKey = books.grid(kinds.shipment, daysAgo, lines, header, state, order)
  for (const payment of payments) books.writer.add('com_SettleList', { FMasterKey, ...payment, FRemark: '' })
  return FMasterKey
}

function takeBack(books: Books, daysAgo: number, customer: string | undefined, lines: Line[], shipment?: string): void {
  const way = { FOrgan1Key: customer, FOrgan2Key: books.place('成品总仓') }
  books.grid(kinds.customerReturn, daysAgo, lines, { ...partner(books, customer), ...way, FPayMoney: 0 }, 1, shipment)
}

/**
 * Counts are rounded up: half of 7 is 4, and a tenth of 4 is still 1. With a part of at most 1 no
 * count grows beyond its original. The given lines stay unchanged, so they can be used again.
 */
const partOf = (lines: Line[], part: number): Line[] =>
  lines.map((line) => ({
    ...line,
    quantities: line.quantities.map((each) => ({ ...each, count: Math.ceil(each.count * part) })),
  }))

/** What every sales bill says of its customer and of who served him. */
export function partner(books: Books, FOrganKey = '') {
  const { name: FTRMan, key: FHandlerKey } = books.pick(books.base.staff.slice(1, 4))
  // The contacts come last and win over the fields before them. For a customer without any,
  // spreading undefined adds nothing.
  return { FOrganKey, FTRMan, FHandlerKey, FOtherMoney: 0, FOddMoney: 0, ...books.base.contacts.get(FOrganKey) }
}
