/*
 * Declares the replenishment report by customer and style, with sold, returned and replenished
 * numbers. The headings are single characters, so `setting` carries the full labels. A null or
 * empty customer name shows as "--", and the largest replenishment comes first.
 */
import { customers, datesApart } from '@/report/filters'
import { tableReport } from '@/report/table'
import { getAgoYear } from '@/utils/dates'
import { customer, goodsFilter, styleCode } from './summaries'

export default tableReport({
  title: '补货报表',
  module: '29010304',
  table: 'reportSupplyGoods',
  settings: true,
  headerSort: 'FNum DESC',
  hidesAll: true,
  source: { rows: 'ReplenishmentRep.sql', totals: 'ReplenishmentSum.sql', type: 'IPHONE_Comm' },
  filters: [customers(), goodsFilter, datesApart(getAgoYear)],
  bar: [['客户', '货品'], ['日期']],
  columns: [
    { ...customer, value: ({ FOrganName }) => FOrganName || '--' },
    styleCode,
    { field: 'FXsNum', label: '销', setting: { label: '销售数量' }, total: true },
    { field: 'FThNum', label: '退', setting: { label: '退货数量' }, total: true },
    { field: 'FNum', label: '补', setting: { label: '补货数量' }, total: true },
  ],
})
