/*
 * Declares the report of returned goods as cards, with the returned quantity and money as totals.
 * Dates go through `moment` and states through `stateByCode`, while cells given as strings name a
 * field of the row.
 */
import { moment, stateByCode } from '@/report/cells'
import { colour, detailCards } from './detailCards'

export default detailCards({
  title: '退货明细',
  module: '12042319',
  file: 'CustomerSaleReturnDetail',
  totals: [
    { label: '退货总数:', field: 'FNum' },
    { label: '退货总额:', field: 'FMoney', money: true },
  ],
  card: {
    title: { '客户名称:': 'FOrganName' },
    lines: [
      { '单号:': 'FCode' },
      { '仓库名称:': 'FStoreName', '单据状态:': stateByCode },
      { '货品编号:': 'FMaterialCode', '单据日期:': moment('FFormDate') },
      { '货品颜色:': colour, '货品名称:': 'FMaterialName' },
      { '退货数量:': 'FNum', '退货金额:': 'FMoney' },
      { '退货价格:': 'FPrice' },
    ],
  },
})
