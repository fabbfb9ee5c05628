/*
 * Declares the report of ordered goods as cards, fed by one query for the rows and another for the
 * totals. The labels in `bar` place the filters, and `sort.fields` maps each label the user can
 * sort by to its field. The quantity cell joins number and unit: a null FNum leaves the number
 * out, while 0 still shows as 0, because `??` replaces just null and undefined.
 */
import { cardReport } from '@/report/cards'
import { moment, stateByName } from '@/report/cells'
import { approval, billNumber, closing, customers, dates, salesmen } from '@/report/filters'
import { aWeekAgo } from '@/utils/dates'
import { bracketed, colour, goods } from './detailCards'

export default cardReport({
  title: '订货明细',
  module: '12040110',
  source: { rows: 'CustomerOrderDetailRep.sql', totals: 'CustomerOrderDetailSum.sql', type: 'IPHONE_RII' },
  filters: [billNumber(), customers(), goods, approval('审核状态'), closing(), salesmen('FTRManName'), dates(aWeekAgo)],
  bar: [['审核状态'], ['结案状态'], ['单号', '货品'], ['客户', '业务员'], ['日期']],
  sort: {
    fields: {
      客户名称: 'FOrganName',
      单号: 'FCode',
      单据状态: 'FApproveStateName',
      单据日期: 'FFormDate',
      货品编号: 'FMaterialCode',
    },
    initial: 'FCode DESC',
  },
  reloadOnShow: true,
  totals: [
    { label: '合计总数:', field: 'FNum' },
    { label: '合计总额:', field: 'FMoney' },
  ],
  card: {
    title: { '客户名称:': 'FOrganName' },
    lines: [
      { '单号:': 'FCode', '单据状态:': stateByName },
      { '业务员:': 'FTRManName', '经手人:': 'FHandlerName' },
      { '单据日期:': moment('FFormDate') },
      { '货品编号:': 'FMaterialCode', '货品名称:': 'FMaterialName' },
      { '货品颜色:': colour, '订货价格:': 'FPrice' },
      { '订货数量:': ({ FNum, FMUnit }) => `${FNum ?? ''}${bracketed(FMUnit)}`, '订货金额:': 'FMoney' },
      { '交货日期:': moment('FDeliveryDate') },
    ],
  },
})
