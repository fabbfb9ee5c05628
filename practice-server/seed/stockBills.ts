/*
 * Writes the newest stock bills: seven receipts, returns and counts for each entry of week, then
 * four rounds of finishing receipts and repairs. The state of an entry goes to all bills of its
 * day. fillFinishing depends on cuttings that are already in mak_Cutting, because it copies a bed
 * and its sum from there.
 */
import type { Style } from './base'
import type { Books } from './books'
import { kinds } from './kinds'
import type { Values } from './writer'

/** The last week, so that each list opens on a bill in every approval state. */
const week = [
  { daysAgo: 6, state: 1 },
  { daysAgo: 4, state: 2 },
  { daysAgo: 1, state: 0 },
] as const

/** Recent receipts, returns and counts. */
export function fillStockBills(books: Books): void {
  const { styles } = books.base
  const [store, shop, tailor] = [books.place('成品总仓'), books.place('档口仓'), books.place('平湖佳美制衣')]
  const made = { FOrganKey: books.place('一号车间'), FTRMan: '孙浩' }
  const sewn = { FOrganKey: books.place('余杭巧手制衣'), FTRMan: '王建国' }
  const bought = { FOrganKey: tailor, FTRMan: '赵敏' }
  const row = { FSpec: 'L', FSupplierKey: tailor }
  const [one, two] = [styles.slice(4, 5), [styles[4]!, styles[6]!]]

  // The later row bills use the same FSpec and supplier, and stockCount2 counts the first of these
  // two styles in the same shop.
  books.rows(kinds.openingStock2, 91, two, 'cost', { FOrgan2Key: shop }, row)
  for (const { daysAgo, state } of week) {
    const lines = (least: number, most: number) => books.linesOf(one, 'cost', least, most)
    books.grid(kinds.productionReceipt, daysAgo, books.lines('cost', 5, 15, 1), { ...made, FOrgan2Key: store }, state)
    books.grid(kinds.factoryReceipt, daysAgo, lines(5, 15), { ...sewn, FOrgan2Key: store }, state)
    books.grid(kinds.factoryReturn, daysAgo, lines(0, 2), { ...sewn, FOrgan1Key: store }, state)
    books.grid(kinds.stockCount, daysAgo, lines(-2, 1), { FOrgan2Key: shop }, state)
    books.rows(kinds.purchaseReceipt2, daysAgo, two, 'cost', { ...bought, FOrgan2Key: store }, row, state)
    // Only style 4 goes back, one of the two that the receipt above brings in.
    books.rows(kinds.purchaseReturn2, daysAgo, one, 'cost', { ...bought, FOrgan1Key: store }, row, state)
    books.rows(kinds.stockCount2, daysAgo, one, 'cost', { FOrgan2Key: shop }, row, state)
  }
}

/** What the finishing workshop delivered of the cuts, and what went back to it. */
export function fillFinishing(books: Books): void {
  const { styles } = books.base
  const [store, FOrganKey] = [books.place('成品总仓'), books.place('尾段车间')]
  const into = { FOrganKey, FOrgan2Key: store }
  const from = { FOrganKey, FOrgan1Key: store }
  const repair = { FOrgan1Key: books.place('一号车间'), FPcTechnic: '重钉纽扣', FTempText01: '二等品' }

  // Grouping by bed matters: value takes only the first row, so the sum covers a single bed
  // instead of all the style's cuttings. For a style without cuttings the result is undefined.
  const ofCut = (column: string, { key }: Style) =>
    books.writer.value(`SELECT ${column} FROM mak_Cutting WHERE FMaterialKey = ? GROUP BY FBedOrder`, key)
  const received = (style: Style) => ({ FCommonText02: ofCut('FBedOrder', style), FWJNum: ofCut('sum(FNum)', style) })
  // The FOrgan1Key in repair goes with the lines and names the workshop, while the one in from
  // belongs to the head and names the store.
  const repaired = (style: Style) => ({ FCommonText02: ofCut('FBedOrder', style), ...repair })

  for (const [index, { daysAgo, state }] of [{ daysAgo: 23, state: 1 } as const, ...week].entries()) {
    // Rounds 0 to 3 take styles 0 to 3 for the grid and 6 to 9 for the rows, so at least ten
    // styles are needed.
    const [grid, row] = [styles[index]!, styles[index + 6]!]
    const lines = (least: number, most: number, noted: Values) =>
      books.linesOf([grid], 'cost', least, most).map((line) => ({ ...line, noted }))
    books.grid(kinds.finishingReceipt, daysAgo, lines(4, 9, received(grid)), { FTypeIndex: 1, ...into }, state)
    books.grid(kinds.finishingRepair, daysAgo, lines(0, 2, repaired(grid)), { FTypeIndex: 1, ...from }, state)
    books.rows(kinds.finishingReceipt2, daysAgo, [row], 'cost', { FTypeIndex: 2, ...into }, received(row), state)
    books.rows(kinds.finishingRepair2, daysAgo, [row], 'cost', { FTypeIndex: 2, ...from }, repaired(row), state)
  }
}
