import { moneyOf, type Books, type Line } from './books'
import { kinds } from './kinds'

/** Orders, shipments and returns: what customers buy. */
export function fillSales(books: Books): void {
  const { customers, styles, materials } = books.base
  const [store, clothStore] = [books.place('成品总仓'), books.place('面料仓')]
  const piece = { FNum02: 1, FExRatio: 1, FuseUnit: '米' }

  for (const order of fillOrders(books)) {
    // Half of each order is delivered; the rest stays open.
    const lines = order.lines.map((line) => ({
      ...line,
      quantities: line.quantities.map((each) => ({ ...each, count: Math.ceil(each.count / 2) })),
    }))
    const values = { ...partner(books, order.customer), FOrgan1Key: store, FOrgan2Key: order.customer, FRecvMoney: 0 }
    books.grid(kinds.shipment, order.daysAgo - 6, lines, values, 1, order.key)
  }
  for (const [index, daysAgo] of [66, 52, 41, 29, 17, 6, 2, 0, 0].entries()) {
    const customer = books.pick(customers)
    const lines = books.lines('price', 1, 6)
    const FRecvMoney = index % 3 ? 0 : moneyOf(lines)
    const FRecvAccKey = books.place('微信收款')
    const key = books.grid(
      kinds.shipment,
      daysAgo,
      lines,
      {
        ...partner(books, customer),
        FOrgan1Key: store,
        FOrgan2Key: customer,
        FRecvMoney,
        FRecvAccKey,
      },
      index === 8 ? 0 : 1,
    )
    if (FRecvMoney) {
      books.writer.add('com_SettleList', { FMasterKey: key, FOrganKey: FRecvAccKey, FMoney: FRecvMoney, FRemark: '' })
    }
  }
  for (const [index, daysAgo] of [50, 27, 8, 0].entries()) {
    const customer = customers[index]
    books.grid(kinds.customerReturn, daysAgo, books.lines('price', 0, 2, 1), {
      ...partner(books, customer),
      FOrgan1Key: customer,
      FOrgan2Key: store,
      FPayMoney: 0,
    })
  }
  for (const [index, daysAgo] of [48, 19, 4].entries()) {
    const customer = customers[5 + index]
    const values = { ...partner(books, customer), FOrgan2Key: customer, FRecvMoney: 0 }
    books.rows(kinds.shipment2, daysAgo, styles.slice(index, index + 2), 'price', { ...values, FOrgan1Key: store })
    books.rows(
      kinds.shipment3,
      daysAgo + 1,
      materials.slice(index, index + 2),
      'price',
      { ...values, FOrgan1Key: clothStore, FTotalNum02: 2 },
      piece,
    )
  }
  const returned = { ...partner(books, customers[5]), FOrgan1Key: customers[5] }
  books.rows(kinds.customerReturn2, 15, styles.slice(0, 1), 'price', { ...returned, FOrgan2Key: store, FPayMoney: 0 })
  books.rows(
    kinds.customerReturn3,
    14,
    materials.slice(0, 1),
    'price',
    { ...returned, FOrgan2Key: clothStore, FRecvMoney: 0, FTotalNum02: 1 },
    piece,
  )
}

interface Order {
  key: string
  customer: string
  daysAgo: number
  lines: Line[]
}

function fillOrders(books: Books): Order[] {
  const { customers, styles, materials } = books.base
  const orders = customers.slice(0, 9).map((customer, index) => {
    const [daysAgo, lines] = [78 - index * 9, books.lines('price', 4, 14)]
    const { FTRMan, ...values } = partner(books, customer)
    const key = books.grid(
      kinds.customerOrder,
      daysAgo,
      lines,
      {
        ...values,
        FTracer: FTRMan,
        FDepotKey: books.place('成品总仓'),
        FDepotName: '成品总仓',
        FDepotCode: 'CK01',
        FYSMoney: 0,
        FYS2Money: 0,
        FClosed: index ? 0 : 1,
      },
      index === 8 ? 0 : 1,
    )
    return { key, customer, daysAgo, lines }
  })
  const FDepotKey = books.place('成品总仓')
  books.rows(kinds.customerOrder2, 30, styles.slice(0, 3), 'price', { FOrganKey: customers[1], FDepotKey })
  books.rows(kinds.customerOrder3, 25, materials.slice(0, 2), 'price', { FOrganKey: customers[4] }, { FPieceNum: 2 })
  return orders.slice(0, 8)
}

function partner(books: Books, FOrganKey = '') {
  const { name: FTRMan, key: FHandlerKey } = books.pick(books.base.staff.slice(1, 4))
  return { FOrganKey, FTRMan, FHandlerKey, FOtherMoney: 0, FOddMoney: 0, ...books.base.contacts.get(FOrganKey) }
}

/** What comes in from the own workshop, from factories and from suppliers. */
export function fillPurchases(books: Books): void {
  const { styles, materials } = books.base
  const [store, clothStore] = [books.place('成品总仓'), books.place('面料仓')]
  const [weaver, tailor, factory] = [
    books.place('柯桥兴隆布行'),
    books.place('平湖佳美制衣'),
    books.place('余杭巧手制衣'),
  ]
  const piece = { FNum02: 2, FExRatio: 1, FuseUnit: '米' }

  for (const daysAgo of [70, 20]) {
    books.rows(
      kinds.purchaseOrder,
      daysAgo,
      materials.slice(0, 3),
      'cost',
      { FOrganKey: weaver, FTracer: '王建国' },
      { FPieceNum: 3 },
    )
  }
  for (const [index, daysAgo] of [85, 60, 35, 10].entries()) {
    books.grid(kinds.factoryReceipt, daysAgo, books.lines('cost', 10, 30), {
      FOrganKey: index % 2 ? factory : books.place('桐庐新颖服装'),
      FOrgan2Key: store,
      FTRMan: '王建国',
    })
    books.grid(kinds.productionReceipt, daysAgo - 3, books.lines('cost', 10, 30), {
      FOrganKey: books.place('一号车间'),
      FOrgan2Key: store,
    })
  }
  books.grid(kinds.factoryReturn, 33, books.lines('cost', 1, 2, 1), { FOrganKey: factory, FOrgan1Key: store })
  for (const daysAgo of [75, 45]) {
    books.rows(kinds.purchaseReceipt2, daysAgo, styles.slice(4, 7), 'cost', { FOrganKey: tailor, FOrgan2Key: store })
    books.rows(
      kinds.purchaseReceipt3,
      daysAgo - 5,
      materials.slice(0, 3),
      'cost',
      { FOrganKey: weaver, FOrgan2Key: clothStore, FPayMoney: 0, FOtherMoney: 0, FTotalNum02: 6 },
      piece,
    )
  }
  books.rows(kinds.purchaseReturn2, 40, styles.slice(4, 5), 'cost', { FOrganKey: tailor, FOrgan1Key: store })
  books.rows(
    kinds.purchaseReturn3,
    38,
    materials.slice(0, 1),
    'cost',
    { FOrganKey: weaver, FOrgan1Key: clothStore, FRecvMoney: 0, FOtherMoney: 0, FTotalNum02: 2 },
    piece,
  )
}
