/*
 * Opens one report after another and compares the totals at the foot of its table with sums over
 * the rows drawn. All cases share one clerk, so each goes back at its end to let the next start
 * from the menu.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'

let clerk: Clerk
beforeAll(async () => {
  clerk = await openClerk()
  // So much of a table is drawn as can be seen: here all of it.
  await clerk.page.setViewportSize({ width: 4000, height: 6000 })
})
afterAll(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

/** Each total of the table on the screen, beside the sum of what stands above it. */
const totalsAndSums = () =>
  clerk
    .screen()
    .locator('.data-table')
    .evaluate((table) => {
      const cellsOf = (rows: Iterable<Element>) => [...rows].flatMap((row) => [...row.querySelectorAll('.cell')])
      const textsOf = (rows: Iterable<Element>) => cellsOf(rows).map((cell) => cell.textContent)
      const labels = textsOf(table.querySelectorAll('.head'))
      // Rows are counted in one part of the table only, then gathered by `data-at` from all of it.
      const rows = [...table.querySelectorAll('.rows > :first-child > .row')].map((_, at) =>
        textsOf(table.querySelectorAll(`[data-at="${at}"]`)),
      )
      return textsOf(table.querySelectorAll('.foot')).flatMap((total, column) => {
        if (!/^-?[\d.]+$/.test(total)) return []
        const sum = rows.reduce((sum, row) => sum + Number(row[column]), 0)
        // Sums of fractions drift: 0.1 + 0.2 gives 0.30000000000000004, which is rounded to 0.3
        // here.
        return [{ label: labels[column], total: Number(total), sum: Math.round(sum * 100) / 100 }]
      })
    })

test.each([
  ['销售', '订货明细', '合计数量'],
  ['销售', '发货明细', '合计数量'],
  ['销售', '退货明细', '合计数量'],
  ['销售', '订货2明细', '总数量'],
  ['销售', '发货2明细', '总数量'],
  ['销售', '退货2明细', '总数量'],
  ['销售', '订单执行(客批)', '欠货数量'],
  ['销售', '订欠货(客款色码)', '欠货合计'],
  ['销售', '销售日报', '净销金额'],
  ['销售', '货品业务链路', '发货数'],
  ['仓库', '调拨明细', '数量'],
  ['仓库', '调拨2明细', '数量'],
])('%s, %s: every total is the sum of its column', async (tab, entry, quantity) => {
  await clerk.menu(tab, entry)
  await clerk.tap('切换滑动翻页')
  const wrong = async () => {
    const totals = await totalsAndSums()
    const found = totals.some(({ label, total }) => label === quantity && total > 0)
    // A text never equals the empty list, so polling goes on until the quantity has a total above
    // zero; an empty table can't pass.
    return found ? totals.filter(({ total, sum }) => total !== sum) : `no total of ${quantity}`
  }
  await expect.poll(wrong).toEqual([])
  await clerk.back()
})
