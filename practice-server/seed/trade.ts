import type { Books } from './books'
import { kinds } from './kinds'
import { partner } from './sales'

/** The cloth that customers order, buy and bring back. */
export function fillClothSales(books: Books): void {
  const { customers, materials } = books.base
  const clothStore = books.place('面料仓')
  const piece = { FNum02: 1, FExRatio: 1, FuseUnit: '米' }

  books.rows(kinds.customerOrder3, 25, materials.slice(0, 2), 'price', { FOrganKey: customers[4] }, { FPieceNum: 2 })
  for (const [index, daysAgo] of [49, 20, 5].entries()) {
    const customer = customers[5 + index]
    books.rows(
      kinds.shipment3,
      daysAgo,
      materials.slice(index, index + 2),
      'price',
      { ...partner(books, customer), FOrgan1Key: clothStore, FOrgan2Key: customer, FRecvMoney: 0, FTotalNum02: 2 },
      piece,
    )
  }
  const returned = { ...partner(books, customers[5]), FOrgan1Key: customers[5] }
  books.rows(
    kinds.customerReturn3,
    14,
    materials.slice(0, 1),
    'price',
    { ...returned, FOrgan2Key: clothStore, FRecvMoney: 0, FTotalNum02: 1 },
    piece,
  )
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
      FTRMan: '孙浩',
    })
  }
  books.grid(kinds.factoryReturn, 33, books.lines('cost', 1, 2, 1), {
    FOrganKey: factory,
    FOrgan1Key: store,
    FTRMan: '王建国',
  })
  const bought = { FOrganKey: tailor, FTRMan: '赵敏' }
  for (const daysAgo of [75, 45]) {
    books.rows(
      kinds.purchaseReceipt2,
      daysAgo,
      styles.slice(4, 7),
      'cost',
      { ...bought, FOrgan2Key: store },
      { FSpec: 'L' },
    )
    books.rows(
      kinds.purchaseReceipt3,
      daysAgo - 5,
      materials.slice(0, 3),
      'cost',
      { FOrganKey: weaver, FOrgan2Key: clothStore, FPayMoney: 0, FOtherMoney: 0, FTotalNum02: 6 },
      piece,
    )
  }
  books.rows(kinds.purchaseReturn2, 40, styles.slice(4, 5), 'cost', { ...bought, FOrgan1Key: store }, { FSpec: 'L' })
  books.rows(
    kinds.purchaseReturn3,
    38,
    materials.slice(0, 1),
    'cost',
    { FOrganKey: weaver, FOrgan1Key: clothStore, FRecvMoney: 0, FOtherMoney: 0, FTotalNum02: 2 },
    piece,
  )
}
