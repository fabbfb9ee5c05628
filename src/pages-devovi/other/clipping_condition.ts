/*
 * Declares the report on cutting as a pivot table, filtered by goods, colour and date. What
 * `pivot` gives is spread first, so an entry below replaces one of the same name. Rows and totals
 * both ask for the full size list.
 */
import { colours, datesApart, goodsByCode } from '@/report/filters'
import { tableReport } from '@/report/table'
import { everySizeList } from '@/report/table/sizes'
import { getMinDate } from '@/utils/dates'
import { pivot } from './pivot'

export default tableReport(() => ({
  ...pivot('合计'),
  title: '裁剪情况报表',
  module: '49020204',
  table: 'clippingCondition',
  settings: true,
  source: {
    rows: 'CuttingConditionPivotRep.sql',
    totals: 'CuttingConditionPivotSum.sql',
    type: 'IPHONE_Comm',
    sizeLists: { rows: everySizeList, totals: everySizeList },
  },
  filters: [
    goodsByCode(),
    colours(),
    datesApart(getMinDate, { start: '00:00:01', params: { first: '$rep_StartDt$', last: '$rep_EndDt$' } }),
  ],
  bar: [['货品', '颜色'], ['日期']],
}))
