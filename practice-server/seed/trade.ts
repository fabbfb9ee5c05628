/*
 * Writes the older receipts and returns of goods. Four rounds, 25 days apart, bring a factory
 * receipt and, three days later, one from the own workshop; bought goods and two returns complete
 * them.
 */
import type { Books } from './books'
import { kinds } from './kinds'

/** What comes in from the own workshop, from factories and from suppliers. */
export function fillPurchases(books: Books): void {
  const { styles } = books.base
  const store = books.place('成品总仓')
  const [tailor, factory] = [books.place('平湖佳美制衣'), books.place('余杭巧手制衣')]

  for (const [index, daysAgo] of [85, 60, 35, 10].entries()) {
    // Rounds 0 and 2, at 85 and 35 days, come from 桐庐新颖服装, the other two from the factory that
    // gets the return below.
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
  }
  // Style 4 in the same FSpec came in 45 days ago, so this return has a receipt before it.
  books.rows(kinds.purchaseReturn2, 40, styles.slice(4, 5), 'cost', { ...bought, FOrgan1Key: store }, { FSpec: 'L' })
}
