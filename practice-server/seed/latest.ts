/*
 * Adds bills dated today on top of the day's trade that fillSales writes. The goods bills share
 * one style, and all bills but the first order are given state 0. The two money heads get their
 * lines by hand, with amounts equal to the totals.
 */
import type { Books } from './books'
import { kinds } from './kinds'
import { partner } from './sales'

/** Bills of today, so that what opens on this week or this year is never empty. Only the order is audited. */
export function fillLatest(books: Books): void {
  const { writer, base } = books
  const [store, shop] = [books.place('成品总仓'), books.place('档口仓')]
  // slice keeps the single style in a list, as linesOf and rows take lists. Style 2 is neither
  // sold nor taken back in fillToday.
  const [customer, goods] = [base.customers[7], base.styles.slice(2, 3)]
  const lines = (at: 'price' | 'cost') => books.linesOf(goods, at, 1, 3)
  const late = { FRemark: '补录' }

  const ordered = { FOrganKey: customer, FTracer: '李小丽', FDepotKey: store, FYSMoney: 0, FYS2Money: 0, FClosed: 0 }
  books.grid(kinds.customerOrder, 0, lines('price'), ordered)
  // The empty object holds the place of the row values, so that the state can follow it.
  books.rows(kinds.customerOrder2, 0, goods, 'price', ordered, {}, 0)
  const returned = { ...partner(books, customer), FOrgan1Key: customer, FOrgan2Key: store, FPayMoney: 0 }
  books.rows(kinds.customerReturn2, 0, goods, 'price', returned, {}, 0)
  books.rows(kinds.transfer2, 0, goods, 'cost', { FOrgan1Key: store, FOrgan2Key: shop }, {}, 0)
  books.grid(kinds.openingStock, 0, lines('cost'), { FOrgan2Key: shop, ...late }, 0)
  books.rows(kinds.openingStock2, 0, goods, 'cost', { FOrgan2Key: shop, ...late }, {}, 0)

  const cash = books.head(kinds.openingCash, 0, { FTotalMoney: 800, ...late }, 0)
  writer.add('fin_InitList', { FFormKey: cash, FOrganKey: books.place('现金'), FMoney: 800, FRemark: '' })
  const debts = books.head(kinds.openingDebts, 0, { FTotalMoney: 1200, ...late }, 0)
  writer.add('fin_InitList', { FFormKey: debts, FOrganKey: customer, FARMoney: 1200, FAPMoney: 0, FRemark: '' })
}
