/*
 * Shows stock movements by style as cards, fed by an older server route. The values of the style
 * and day filters become the route's arguments by position.
 */
import { gettotalStockReportList } from '@/api/legacy'
import { cardReport } from '@/report/cards'
import { approval } from '@/report/filters'
import { dataSource, legacyText, olderRoute } from '@/report/sources'
import { daysOf, goods, today } from './retired'

/**
 * The label must follow the spread of `goods`, because `source` reads the value as 款号. `take` uses
 * the picked row's `FCode`, and the days come last in the arguments, spread from `daysOf`.
 */
export default cardReport({
  title: '布料采购入库明细',
  // The route takes no approval states.
  source: olderRoute(gettotalStockReportList, (values) => [dataSource(), legacyText(values.款号), ...daysOf(values)]),
  filters: [
    { ...approval('审核状态'), onClear: 'keep' },
    { ...goods, label: '款号', take: ({ FCode }) => FCode },
    today,
  ],
  bar: [['审核状态'], ['款号'], ['日期']],
  totals: [
    { label: '期初录入数:', field: 'FQCNum' },
    { label: '净销售数:', field: 'FJXSNum' },
    { label: '净入库数:', field: 'FJRKNum' },
    { label: '期末:', field: 'FQMNum' },
  ],
  card: {
    title: { '款号:': 'FCode2' },
    lines: [
      { '期初录入数:': 'FQCNum', '净销售数:': 'FJXSNum' },
      { '净入库数:': 'FJRKNum', '期末:': 'FQMNum' },
    ],
  },
})
