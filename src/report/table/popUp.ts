import { openSheet } from '@/components/sheets'
import { readToShow } from '@/screens/reading'
import { tellFailure } from '@/utils/failure'
import { exactSum } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import type { ReportColumn } from '../types'

export interface PopUp {
  /** What the table is about, by label. */
  heading: Readonly<Record<string, unknown>>
  columns: readonly ReportColumn[]
  rows: readonly Row[]
  totals?: Row
  /** The first cells of the totals row, instead of "合计" and the count. */
  totalsHead?: readonly string[]
}

/** Shows a small table over the screen, once all of it is loaded. */
export async function popUp(load: () => Promise<PopUp>): Promise<void> {
  try {
    const table = await readToShow('加载中...', load)
    await openSheet(() => import('./PopUpTable.vue'), { table })
  } catch (failure) {
    tellFailure(failure, '加载失败，请重试')
  }
}

/** A total that the phone makes of the loaded rows. */
export const sumOf = (field: string) => (_totals: Row, rows: readonly Row[]) => exactSum(rows.map((row) => row[field]))
