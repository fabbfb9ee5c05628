import type { Row } from '@/utils/rows'
import type { ResultPage } from '@/utils/search'

export const isSubtotal = (row?: Row) => Number(row?.FRow) === 1

/** A page that continues a group begins with that group's subtotal, and none ends with the subtotal of the next. */
export async function headedPage(index: number, read: (index: number) => Promise<ResultPage>): Promise<ResultPage> {
  const page = await read(index)
  const rows = isSubtotal(page.rows.at(-1)) ? page.rows.slice(0, -1) : page.rows
  if (!rows.length || isSubtotal(rows[0])) return { ...page, rows }
  for (let earlier = index - 1; earlier >= 0; earlier--) {
    const subtotal = (await read(earlier)).rows.filter(isSubtotal).at(-1)
    if (subtotal) return { ...page, rows: [subtotal, ...rows] }
  }
  return { ...page, rows }
}
