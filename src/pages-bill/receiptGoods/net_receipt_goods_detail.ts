import { deliveryBar, deliveryFilters, styleColumns } from '@/bill/goods/stockReports'
import { billKinds } from '@/bill/kinds'
import { datesApart } from '@/report/filters'
import { tableReport } from '@/report/table'
import { getMinDate } from '@/utils/dates'
import { titleOf } from './wording'

/** What each factory has delivered, less what went back to it. */
export default tableReport(() => ({
  title: titleOf(billKinds.goodsReceipt, (word) => `净${word}明细`),
  module: '12022401',
  table: 'receiptGoodsDetail3',
  settings: true,
  source: {
    rows: 'OutSourceNetRecGoodsDetailRep.Sql',
    totals: 'OutSourceNetRecGoodsDetailSum.Sql',
    type: 'IPHONE_Bill',
    condition: '$rep_Condi$',
  },
  filters: [...deliveryFilters, datesApart(getMinDate, { start: '00:00:01' })],
  bar: deliveryBar,
  frozen: ['FMaterialCode', 'FColorName'],
  columns: [
    { field: 'FPlantName', label: '加工厂' },
    ...styleColumns,
    { field: 'FColorName', label: '颜色' },
    'sizes',
    { field: 'FSizeTotalNum', label: '合计', total: true },
  ],
}))
