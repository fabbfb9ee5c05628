/*
 * Lists purchase orders as cards headed by the bill number, with filters for state, number,
 * supplier and date. The date filter is given aWeekAgo, and the list begins sorted by bill date,
 * latest first.
 */
import { billDate, byStateAndDate, bySupplier, signed, withPieces } from '@/bill/cloth/cards'
import { billKinds } from '@/bill/kinds'
import { billList, billState, billTotals } from '@/bill/list'
import { approval, billNumber, dates } from '@/report/filters'
import { aWeekAgo } from '@/utils/dates'

/**
 * The pieces shown beside the quantity come from FTotalPieceNum; the report on order lines reads
 * them from another column.
 */
export default billList(billKinds.purchaseOrder, () => ({
  source: { rows: 'PurchasingOrder3_ListRep.sql', totals: 'PurchasingOrder3_ListSum.sql', type: 'IPHONE_Bill' },
  filters: [approval(), billNumber('FBillCode'), bySupplier, dates(aWeekAgo)],
  bar: [['状态'], ['单号', '供应商'], ['日期']],
  sort: { fields: { 单号: 'FBillCode', 供应商: 'FSupplierName', ...byStateAndDate }, initial: 'FFormDate DESC' },
  totals: billTotals,
  card: {
    title: { '单号: ': 'FBillCode' },
    lines: [
      { '供应商:': 'FSupplierName', '单据状态:': billState },
      { '采购员:': 'FTracer' },
      { '总数量:': withPieces('FTotalNum', 'FTotalPieceNum'), '总金额:': 'FTotalMoney' },
      billDate,
    ],
    folded: signed('备注:'),
  },
}))
