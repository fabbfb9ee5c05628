/*
 * Builds the ECharts options of a bar chart and a pie chart from plain data, without touching a
 * chart itself. The label size also sets the room around the bars: a `text` of 12 gives margins of
 * 24 above and 42 below.
 */
import type { EChartsCoreOption } from 'echarts/core'
import type { Customer } from './figures'

/**
 * The pie takes one colour after another for its slices and begins again after the ninth; the bars
 * form one series and share the first.
 */
export const colours = [
  '#1890FF',
  '#91CB74',
  '#FAC858',
  '#EE6666',
  '#73C0DE',
  '#3CA272',
  '#FC8452',
  '#9A60B4',
  '#ea7ccc',
]

/** `text` is the size of the labels in pixels. */
export const columns = (bars: { label: string; number: number }[], text: number): EChartsCoreOption => ({
  color: colours,
  grid: { top: text * 2, right: 8, bottom: text * 3.5, left: 8 },
  xAxis: {
    type: 'category',
    data: bars.map(({ label }) => label),
    axisTick: { show: false },
    axisLabel: {
      interval: 0,
      fontSize: text,
      // On a narrow phone each of five columns has no more room, however large the text is.
      width: 60,
      height: text * 2.6,
      overflow: 'break',
      lineOverflow: 'truncate',
    },
  },
  yAxis: { type: 'value', show: false },
  series: [
    {
      type: 'bar',
      barWidth: 30,
      data: bars.map(({ number }) => number),
      label: { show: true, position: 'top', fontSize: text },
      emphasis: { itemStyle: { color: '#1477cc' } },
    },
  ],
})

/**
 * ECharts puts each slice's percentage in place of `{d}`: money of 30 and 10 shows as 75% and 25%.
 */
export const slices = (customers: Customer[], text: number): EChartsCoreOption => ({
  color: colours,
  series: [
    {
      type: 'pie',
      radius: '70%',
      startAngle: 0,
      data: customers.map(({ name, money }) => ({ name, value: money })),
      itemStyle: { borderColor: '#fff', borderWidth: 3 },
      label: { formatter: '{d}%', fontSize: text },
      labelLine: { length: 8, length2: 8 },
      emphasis: { scaleSize: 10, itemStyle: { opacity: 0.5 } },
    },
  ],
})
