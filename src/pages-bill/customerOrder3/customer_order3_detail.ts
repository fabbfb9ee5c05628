/*
 * Reports the lines of customers' cloth orders as cards, with the details of cloth, phone and
 * address in the folded part. Sorting adds the customer to the fields common to cloth lines, and
 * three totals cover money, quantity and pieces.
 */
import { billDate, colourIn, signed, withPieces } from '@/bill/cloth/cards'
import { billState } from '@/bill/list'
import { cardReport } from '@/report/cards'
import { material } from '@/report/cells'
import { approval, billNumber, customers, dates, styles } from '@/report/filters'
import { byClothLine } from '@/report/sorts'
import { getAgoYear } from '@/utils/dates'

/**
 * The style filter is relabelled 货品, and `bar` places it by that word. FCalcuItem01, shown as 规格,
 * is the column in which the entry screen keeps a line's width.
 */
export default cardReport({
  title: '客户订单3明细列表',
  module: '22026604',
  source: { rows: 'CustomerOrder3DetailRep.sql', totals: 'CustomerOrder3DetailSum.sql', type: 'IPHONE_Bill' },
  filters: [
    approval(),
    billNumber('FBillCode'),
    customers('FClientName'),
    styles('FMaterialCode', { label: '货品' }),
    dates(getAgoYear),
  ],
  bar: [['状态'], ['单号', '货品'], ['客户'], ['日期']],
  sort: { fields: { 客户: 'FClientName', ...byClothLine }, initial: 'FFormDate Desc' },
  totals: [
    { label: '总金额:', field: 'FMoney' },
    { label: '总数量:', field: 'FNum' },
    { label: '总匹数:', field: 'FPieceNum' },
  ],
  card: {
    title: { '客户: ': 'FClientName' },
    lines: [
      { '货品:': material, '单据状态:': billState },
      { '单号:': 'FBillCode' },
      { '总数量:': withPieces('FTotalNum', 'FPieceNum', ''), '总金额:': 'FTotalMoney' },
      billDate,
    ],
    folded: [
      { '颜色:': colourIn('FCalcuItem02'), '单价:': 'FPrice' },
      { '单位:': 'FMUnit', '规格:': 'FCalcuItem01' },
      { '电话:': 'FTel' },
      { '收货地址:': 'FDeliveryAddr' },
      ...signed('备注:'),
    ],
  },
})
