/*
 * Builds the table screen of a sales ranking from a `Ranking` and the columns and filters in which
 * the rankings differ. A search first passes through `keptForRange`, which adds the grand totals
 * of the date range to its parameters, and the server works the shares out from them. The button
 * switches between ranking by quantity and by amount and searches again.
 */
import { h, ref } from 'vue'
import type { Params } from '@/api/comm'
import { material, rounded } from '@/report/cells'
import { tableReport } from '@/report/table'
import type { DateFilter, Filter, FilterValue, Prepare, ReportColumn } from '@/report/types'
import { boardDates, choiceButton, totalsHead, type } from './board'
import { grandTotals, none, ranges, rangeSheet, type Ranking } from './rankings'
import SwapButton from './SwapButton.vue'

export const goods: ReportColumn = { field: 'FMaterialName', label: '货品', value: material }

/**
 * Rounded for display and summed in the totals row, unlike `share`, which declares no total.
 */
export const figure = (field: string, label: string): ReportColumn => ({
  field,
  label,
  value: rounded(field),
  total: true,
})
export const share = (field: string, label: string): ReportColumn => ({ field, label, as: 'number' })

interface RankingTable {
  /** Above the dates, side by side. */
  picks: readonly Filter[]
  /**
   * Laid over the table's own date settings, so an entry here wins, even one that is set to
   * undefined.
   */
  dates?: Partial<DateFilter>
  /** Of the file of the grand totals. */
  ending?: string
  columns: readonly ReportColumn[]
}

export const rankingTable = (ranking: Ranking, { picks, dates: differing, ending, columns }: RankingTable) =>
  tableReport(() => {
    const { title, file, by, route } = ranking
    // One filter object serves the bar, the range sheet and `prepare`, which all find its value by
    // its label.
    const dates = boardDates({ ranges, waits: true, ...differing })
    // The place of the chosen label on the button: 0 ranks by quantity, 1 by amount.
    const order = ref(0)
    return {
      title,
      source: {
        rows: `${file}Rep.sql`,
        totals: `${file}Sum.sql`,
        type,
        order: '$rep_OrderbyField$',
        prepare: keptForRange(dates.label, (days, signal) => grandTotals(ranking, days, signal, ending)),
      },
      filters: [...picks, dates],
      bar: [picks.map(({ label }) => label), [dates.label]],
      buttons: [choiceButton(['按销量排名', '按销额排名'], order, ({ search }) => search())],
      // A function, so that the search started by the button reads the order just chosen.
      sort: () => (order.value ? by.money : by.quantity),
      sheet: () => rangeSheet(dates),
      unnumbered: true,
      columns,
      roundsTotals: true,
      totalsHead,
      below: () => h(SwapButton, { to: `${route}_charts` }, () => '查看数据图表'),
    }
  })

/** Adds the grand totals to what a search asks. They are kept until the user chooses a range, be it the same again. */
function keptForRange(dates: string, load: (days: Params, signal: AbortSignal) => Promise<Params>): Prepare {
  // Lives as long as the screen's declaration, so each opened screen keeps totals of its own.
  let kept: { range?: FilterValue; totals: Params } = { totals: {} }
  return async (asked, { values, signal }) => {
    const range = values[dates]
    // Compared by identity and not by dates. A failed load leaves `kept` as it was, so the next
    // search asks again.
    if (kept.range !== range) {
      // Only the dates are passed on. The totals cover the whole range even when the search is
      // narrowed to one article or customer.
      const days = { $rep_DateStart$: asked.$rep_DateStart$!, $rep_DateEnd$: asked.$rep_DateEnd$! }
      const totals = await load(days, signal)
      // A range without sales has none yet.
      kept = { range: Object.values(totals).includes(none) ? undefined : range, totals }
    }
    return { ...asked, ...kept.totals }
  }
}
