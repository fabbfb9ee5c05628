/*
 * Writes the opening balances of stock, cash and debts, all 91 days back and so before the first
 * factory receipt at 85 days, then the transfers, counts and cuttings within the house. Money
 * totals in the heads are typed in and have to agree with their lines. The mak_Cutting rows are
 * needed again later, when fillFinishing reads beds and sums from them.
 */
import type { Books } from './books'
import { kinds } from './kinds'
import { bookkeepers } from './money'

/** What was there when the books were opened. */
export function fillOpening(books: Books): void {
  const { writer, base } = books
  const stock = (least: number, most: number) => books.linesOf(base.styles, 'cost', least, most)
  books.grid(kinds.openingStock, 91, stock(160, 220), { FOrgan2Key: books.place('成品总仓') })
  books.grid(kinds.openingStock, 91, stock(8, 20), { FOrgan2Key: books.place('档口仓') })
  books.rows(kinds.openingStock2, 91, base.materials, 'cost', { FOrgan2Key: books.place('面料仓') })

  const cash = books.head(kinds.openingCash, 91, { FTotalMoney: 286000, FRemark: '建账余额', ...bookkeepers })
  // These add up to the 286000 of the head: 6000 + 180000 + 95000 + 5000. A change here needs one
  // there.
  const accounts = { 现金: 6000, 中行对公: 180000, 杭银对公: 95000, 微信收款: 5000 }
  for (const [account, FMoney] of Object.entries(accounts)) {
    writer.add('fin_InitList', { FFormKey: cash, FOrganKey: books.place(account), FMoney, FRemark: '' })
  }
  // Items are found by kind number and name joined, so in 2026 this asks for '562026年'.
  const FYearKey = base.items.get(`56${books.date(0).slice(0, 4)}年`)
  const debts = books.head(kinds.openingDebts, 91, {
    FTotalMoney: 4600,
    FRemark: '建账余额',
    FYearKey,
    FSeasonKey: base.items.get('57春'),
  })
  const staff = { FTRMan: base.staff[2]?.name, FHandlerKey: base.staff[1]?.key }
  const debt = (FOrganKey: string | undefined, FARMoney: number, FAPMoney: number) =>
    writer.add('fin_InitList', { FFormKey: debts, FOrganKey, FARMoney, FAPMoney, FRemark: '上年结转', ...staff })
  // The head's 4600 is the balance of the two lines: 8600 receivable less 4000 payable.
  debt(base.customers[0], 8600, 0)
  debt(books.place('柯桥兴隆布行'), 0, 4000)
}

/** Transfers, counts and what was cut for sewing. */
export function fillHouse(books: Books): void {
  const { styles, materials, sizes } = books.base
  const [store, shop] = [books.place('成品总仓'), books.place('档口仓')]
  const move = { FOrgan1Key: store, FOrgan2Key: shop }
  for (const daysAgo of [55, 21, 1]) {
    books.grid(kinds.transfer, daysAgo, books.lines('cost', 2, 6), move, daysAgo === 1 ? 0 : 1)
  }
  books.rows(kinds.transfer2, 18, styles.slice(8, 10), 'cost', move)
  books.grid(kinds.stockCount, 12, books.lines('cost', -2, 2, 1), { FOrgan2Key: store })
  books.rows(kinds.stockCount2, 11, materials.slice(3, 4), 'cost', { FOrgan2Key: books.place('面料仓') })

  for (const [index, style] of styles.entries()) {
    const [first] = style.colors
    // Each colour and size gets 40 to 69 pieces. With 12 styles, the first has bed 13 for its
    // first colour and bed 1 for the others, so no two styles share a bed. Cutting starts 88 days
    // ago and moves on five days with each style.
    for (const { color: FColorKey, size: FSizeKey, count: FNum } of style.colors.flatMap((color) =>
      sizes.map((size) => ({ color, size, count: 40 + books.writer.below(30) })),
    )) {
      books.writer.add('mak_Cutting', {
        FOrganKey: books.place('一号车间'),
        // The first colour lies on a bed of its own.
        FBedOrder: String(index + 1 + (FColorKey === first ? styles.length : 0)),
        FMaterialKey: style.key,
        FColorKey,
        FSizeKey,
        FNum,
        FFormDate: `${books.date(88 - index * 5)} 10:00:00`,
      })
    }
  }
}
