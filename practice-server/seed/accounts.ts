import type { Books } from './books'
import { kinds } from './kinds'
import { moneyBill } from './money'

/** A regular who fetches a few pieces twice a week and pays now and then: her statement fills several pages. */
export function fillRegular(books: Books): void {
  const FOrganKey = books.place('苏州绣娘坊')!
  const { styles, contacts, staff } = books.base
  const values = { FOrganKey, FOrgan1Key: books.place('成品总仓'), FOrgan2Key: FOrganKey, ...contacts.get(FOrganKey) }
  for (let daysAgo = 64; daysAgo > 8; daysAgo -= 4) {
    const lines = books
      .linesOf(styles.slice(daysAgo % 3, (daysAgo % 3) + 3), 'price', 1, 3)
      .map((line) => ({ ...line, quantities: [books.pick(line.quantities)] }))
    books.grid(kinds.shipment, daysAgo, lines, {
      ...values,
      FTRMan: staff[2]?.name,
      FOtherMoney: 0,
      FOddMoney: 0,
      FRecvMoney: 0,
    })
    if (daysAgo % 16 === 0) receive(books, daysAgo - 1, FOrganKey, 800)
  }
}

/** The process plants: whom to call, what they charged and what they were paid. */
export function fillPlants(books: Books): void {
  const plants = [
    { name: '星光印花', region: '浙江', FLinkMan: '沈星', FLinkTel: '13857100021', fee: 2860 },
    { name: '彩云绣花', region: '华东', FLinkMan: '陆彩云', FLinkTel: '13862100022', fee: 1745.5 },
  ]
  for (const { name, region, fee, ...contact } of plants) {
    const plant = books.place(name)
    books.writer.add('bas_BRUDetail', { FMasterKey: plant, FAreaKey: books.place(region), ...contact })
    const work = (FItemType: string, FMoney: number) => [{ FItemName: '加工费', FItemType, FMoney, FRemark: '' }]
    for (const daysAgo of [68, 39, 12]) {
      moneyBill(books, kinds.otherPayable, daysAgo, work('月结', fee + daysAgo * 10), { FOrganKey: plant })
    }
    for (const daysAgo of [54, 25]) {
      moneyBill(books, kinds.payment, daysAgo, work('转账', 2000), { FOrgan2Key: plant, FText01: '货款' })
    }
  }
}

/** One customer has paid to the cent, another in advance. It comes last, when their bills are written. */
export function fillSettled(books: Books): void {
  for (const [name, advance] of Object.entries({ 武汉汉正街宏发: 0, 合肥白马小芳: 2000 })) {
    const customer = books.place(name)!
    const owed = books.writer.value('SELECT total(FBilled - FSettled) FROM v_debt WHERE FPartyKey = ?', customer)
    receive(books, 1, customer, Number((Number(owed) + advance).toFixed(2)))
  }
}

function receive(books: Books, daysAgo: number, FOrgan1Key: string, FMoney: number): void {
  const values = { FOrgan1Key, FOrgan3Key: books.place('杭银对公'), FOddMoney: 0 }
  moneyBill(books, kinds.receipt, daysAgo, [{ FItemName: '货款', FItemType: '转账', FMoney, FRemark: '' }], values)
}
