/*
 * Shows cloth purchases and returns as cards, fetched through an older route whose arguments go by
 * position.
 */
import { getclothPurchaseBackDetailList } from '@/api/legacy'
import { cardReport } from '@/report/cards'
import { legacyText, olderRoute } from '@/report/sources'
import { daysOf, goods, stockTotals, store, supplier, today } from './retired'

/**
 * The array follows the route's order, not that of the filters: supplier, goods, warehouse, then
 * the dates. Values are read by filter label, so a renamed label must change here too.
 */
export default cardReport({
  title: '布料采购退货明细',
  source: olderRoute(getclothPurchaseBackDetailList, (values) => [
    legacyText(values.供应商),
    legacyText(values.货品),
    legacyText(values.仓库),
    ...daysOf(values),
  ]),
  filters: [store(), supplier, goods, today],
  bar: [['仓库', '供应商'], ['货品'], ['日期']],
  totals: stockTotals,
  card: {
    title: { '仓库名称:': 'FOrganName' },
    lines: [
      { '货品编号:': 'FOrganCode', '货品名称:': 'FMaterialName' },
      { '供应商名称:': 'FDJGYSName', '大类:': 'FDName' },
      { '幅宽规格：': 'FCalcuItem02', '小类：': 'FXName' },
      { '库存数量:': 'FNum', '单位:': 'FMUnit' },
    ],
  },
})
