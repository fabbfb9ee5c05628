/*
 * Lists receipts and returns of cloth as cards, with the same filters, sorting and layout for
 * both. Payment, other money and the account appear on the card beside the quantity and the total.
 */
import { billDate, byStateAndDate, bySupplier, signed, withPieces } from '@/bill/cloth/cards'
import { billKinds } from '@/bill/kinds'
import { billList, billState, billTotals } from '@/bill/list'
import { approval, billNumber, dates, stores } from '@/report/filters'
import { aWeekAgo } from '@/utils/dates'

/**
 * Both kinds read the same two files, and only ends tells them apart: a kind of 6002 would give
 * the text FKind=6002. Without it the source would be identical for receipts and returns.
 */
export default billList([billKinds.purchaseReceipt, billKinds.purchaseReturn], ({ kind }) => ({
  source: {
    rows: 'PurchasingStorage3_ListRep.sql',
    totals: 'PurchasingStorage3_ListSum.sql',
    type: 'IPHONE_Bill',
    ends: `FKind=${kind}`,
  },
  filters: [approval(), billNumber('FBillCode'), bySupplier, stores(), dates(aWeekAgo)],
  bar: [['状态'], ['单号', '供应商'], ['仓库'], ['日期']],
  sort: {
    fields: { 单号: 'FBillCode', 供应商: 'FSupplierName', 仓库: 'FStoreName', ...byStateAndDate },
    initial: 'FFormDate DESC',
  },
  totals: billTotals,
  card: {
    title: { '单号: ': 'FBillCode' },
    lines: [
      { '仓库:': 'FStoreName', '单据状态:': billState },
      { '供应商:': 'FSupplierName', '联系电话:': 'FTel' },
      { '业务员:': 'FTRMan' },
      { '总数量:': withPieces('FTotalNum', 'FTotalNum02'), '总金额:': 'FTotalMoney' },
      { '付款金额:': 'FPayMoney', '其他金额:': 'FOtherMoney' },
      { '付款账户:': 'FPayAccName' },
      billDate,
    ],
    folded: signed('本单备注:'),
  },
}))
