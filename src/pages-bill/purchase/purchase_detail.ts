/*
 * Reports the lines of purchase orders as cards headed by the material, not by the bill number. It
 * shares its filters, starting order and card helpers with the list of orders, but has its own
 * queries.
 */
import { billDate, byStateAndDate, bySupplier, signed, withPieces } from '@/bill/cloth/cards'
import { billState, billTotals } from '@/bill/list'
import { cardReport } from '@/report/cards'
import { material } from '@/report/cells'
import { approval, billNumber, dates } from '@/report/filters'
import { aWeekAgo } from '@/utils/dates'

/**
 * Columns differ from those of the order list: pieces are in FTotalNum02 and the buyer in
 * FFTracer, so card entries cannot simply be copied from one to the other.
 */
export default cardReport({
  title: '采购单明细',
  module: '22026704',
  source: { rows: 'PurchasingOrder3DetailRep.sql', totals: 'PurchasingOrder3DetailSum.sql', type: 'IPHONE_Bill' },
  filters: [approval(), billNumber('FBillCode'), bySupplier, dates(aWeekAgo)],
  bar: [['状态'], ['单号', '供应商'], ['日期']],
  sort: { fields: { 单号: 'FCode', 供应商: 'FSupplierName', ...byStateAndDate }, initial: 'FFormDate DESC' },
  totals: billTotals,
  card: {
    title: { '货品: ': material },
    lines: [
      { '单号:': 'FBillCode', '单据状态:': billState },
      { '颜色:': 'FCalcuItem02', '色号:': 'FCalcuItem05' },
      { '供应商:': 'FSupplierName', '采购员:': 'FFTracer' },
      { '单价:': 'FPrice', '幅宽规格:': 'FSpec' },
      { '总数量:': withPieces('FTotalNum', 'FTotalNum02'), '总金额:': 'FTotalMoney' },
      billDate,
    ],
    folded: signed('备注:'),
  },
})
