/*
 * Declares the entry screen for cloth ordered from a supplier. Each field object is made once and
 * used in several places: supplier stands in the header, in FOrganKey, in the check and in the
 * balance, and is the partner of the order lines. That sharing ties the parts of the screen
 * together.
 */
import { billRemark, buyer, code, maker, supplierNamedIn } from '@/bill/cloth/header'
import { orderPage, orderTotals } from '@/bill/cloth/orderBill'
import { orderLines } from '@/bill/cloth/orderLines'
import { entryScreen } from '@/bill/entryScreen'
import { balance } from '@/bill/header/balance'
import { billNumber, kindNumber, nameOf } from '@/bill/header/columns'
import { date, need, state } from '@/bill/header/fields'
import { billKinds } from '@/bill/kinds'
import { plain } from '@/bill/plain'

const supplier = supplierNamedIn('FOrganName')
/**
 * Goes into the FTracer column through nameOf, unlike the supplier, whose field is mapped
 * directly.
 */
const boughtBy = buyer('FTracer')
/**
 * One call supplies the header fields, the bill's totals and the two total columns, so they all
 * refer to the same quantity and money.
 */
const totals = orderTotals()

/** Cloth that is ordered from a supplier. */
export default entryScreen(billKinds.purchaseOrder, {
  page: { ...orderPage, auditsAfterSave: false },
  header: [supplier, state, code, date, ...totals.fields, boughtBy, billRemark],
  totals: totals.all,
  load: { file: 'PurchasingOrder3_MainEdit.Sql', statusKey: 'FApproverKey' },
  table: 'pur_Order',
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrganKey: supplier,
    FRemark: billRemark,
    FKind: kindNumber,
    FTotalNum: totals.quantity,
    FTotalMoney: totals.money,
    FTracer: nameOf(boughtBy),
    ...maker,
  },
  lines: plain(
    orderLines({
      partner: supplier,
      file: 'PurchasingOrder3_DetailEdit.Sql',
      table: 'pur_OrderList',
      width: { from: 'FSpec', to: 'Fspec' },
    }),
  ),
  checks: [need(supplier, '请选择供应商')],
  extras: [balance(supplier).extra],
})
