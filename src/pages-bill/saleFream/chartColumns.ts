/*
 * Loads and draws the column charts of a ranking. `loadColumns` first asks for the range's grand
 * totals, then runs the ranking's query once for each chart and returns all columns in one flat
 * list. `chartOf` turns the columns it is given into chart options, so its caller passes those of
 * one `chart` at a time.
 */
import type { EChartsCoreOption } from 'echarts/core'
import { queryPage, type Params } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { type } from './board'
import { grandTotals, type Ranking } from './rankings'

/**
 * The size of the one page that is asked for; rows after the first 1000 are not drawn.
 */
const most = 1000

/** The columns of both charts, each with the `chart` that it belongs to, its `name` and its `height`. */
export async function loadColumns(ranking: Ranking, days: Params, signal: AbortSignal): Promise<Row[]> {
  const { file, by, share } = ranking
  // The totals have to be there before the rows are asked for, since both queries take them as
  // parameters.
  const asked = { ...days, ...(await grandTotals(ranking, days, signal)), $rep_condi$: '' }
  async function columnsOf(chart: keyof Ranking['by'], drawn: string): Promise<Row[]> {
    // The order follows the chart even where another column is drawn: the money chart is sorted by
    // amount but shows the share.
    const params = { ...asked, $rep_OrderbyField$: by[chart] }
    const { rows } = await queryPage(`${file}Rep.sql`, type, { index: 0, size: most }, params, { signal })
    // A negative figure is drawn with no height: -3 becomes 0.
    return rows.map((row) => ({ chart, name: row.FMaterialName, height: Math.max(0, toNumber(row[drawn])) }))
  }
  // Quantity columns come before money columns, whichever reply arrives first. If one query fails,
  // the whole load fails.
  return (await Promise.all([columnsOf('quantity', by.quantity), columnsOf('money', share)])).flat()
}

/** `text` is the size of the labels in pixels. */
export const chartOf = (columns: readonly Row[], colour: string, text: number): EChartsCoreOption => ({
  color: [colour],
  animation: false,
  grid: { top: 15, right: 15, bottom: 0, left: 5 },
  tooltip: {
    trigger: 'axis',
    confine: true,
    axisPointer: { type: 'shadow', shadowStyle: { color: '#000000', opacity: 0.08 } },
    textStyle: { fontSize: text },
  },
  xAxis: {
    type: 'category',
    data: columns.map(({ name }) => String(name ?? '')),
    axisTick: { show: false },
    axisLabel: { fontSize: text, width: text * 5, overflow: 'truncate', rotate: 45 },
  },
  yAxis: { type: 'value', splitLine: { show: false }, axisLabel: { fontSize: text } },
  // Many columns are drawn as one shape.
  series: [
    { type: 'bar', barMaxWidth: 30, large: true, largeThreshold: 100, data: columns.map(({ height }) => height) },
  ],
})
