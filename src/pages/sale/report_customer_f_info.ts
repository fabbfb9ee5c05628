/*
 * Declares the report of shipped goods as cards, with the quantity and money of the shipments as
 * totals. An empty or missing FColorName is replaced by "--" before `colour` makes the cell's text
 * from the row.
 */
import { moment, stateByCode } from '@/report/cells'
import { withColumns } from '@/utils/rows'
import { colour, detailCards } from './detailCards'

export default detailCards({
  title: '发货明细',
  module: '12042237',
  file: 'CustomerSaleDetail',
  totals: [
    { label: '发货总数:', field: 'FNum' },
    { label: '发货金额:', field: 'FMoney', money: true },
  ],
  card: {
    title: { '客户名称:': 'FOrganName' },
    lines: [
      { '仓库名称:': 'FStoreName', '单据状态:': stateByCode },
      { '单号:': 'FCode', '单据日期:': moment('FFormDate') },
      { '货品编号:': 'FMaterialCode', '货品名称:': 'FMaterialName' },
      { '货品颜色:': (row) => colour(withColumns(row, { FColorName: row.FColorName || '--' })), '发货数量:': 'FNum' },
      { '发货价格:': 'FPrice', '发货金额:': 'FMoney' },
    ],
  },
})
