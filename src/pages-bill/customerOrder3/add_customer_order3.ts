/*
 * Declares the entry screen for customers' cloth orders. The `customer` field ties the parts
 * together: address, order lines, the required check, the shared text and the balance all take it.
 * `orderTotals` and `orderLines` supply the common fields and columns, and this screen adds a
 * supplier to each line.
 */
import { lineSupplier, note } from '@/bill/cloth/cells'
import { address, billRemark, code, maker, phone } from '@/bill/cloth/header'
import { orderPage, orderTotals } from '@/bill/cloth/orderBill'
import { orderLines } from '@/bill/cloth/orderLines'
import { entryScreen } from '@/bill/entryScreen'
import { balance } from '@/bill/header/balance'
import { billNumber, kindNumber, nameOf } from '@/bill/header/columns'
import { date, need, party, state } from '@/bill/header/fields'
import { salesman } from '@/bill/header/staff'
import { partyOf } from '@/bill/header/values'
import { billKinds } from '@/bill/kinds'
import { plain } from '@/bill/plain'
import { partyIn } from '@/bill/plain/cells'
import { sharedAs } from '@/bill/shareTexts'

const customer = party({
  picker: { route: '/pages-devovi/select/selectCustomer' },
  id: 'customer',
  label: '客户',
  wide: true,
  from: { key: 'FOrganKey', name: 'FOrganName' },
  standard: { type: 'customer', stem: 'FOrgan' },
  printedAs: 'FClientName',
})
const soldBy = salesman({ name: 'FTracer' })
/**
 * Takes the phone field along as FTel. The bill stores the two apart, the address by its name in
 * FDeliveryAddr and the phone in FTel.
 */
const delivery = address(customer, { FTel: phone })
const totals = orderTotals('FTotalPieceNum')
/**
 * The screen cuts off the last of these cells and puts the supplier and a wider note in its place,
 * so the note has to stay last in `orderLines`. The width is read from and written to the same
 * column, FCalcuItem01.
 */
const ordered = orderLines({
  partner: customer,
  file: 'CustomerOrder3_DetailEdit.Sql',
  table: 'Sal_OrderList',
  width: { from: 'FCalcuItem01', to: 'FCalcuItem01' },
})

/** Cloth that a customer has ordered. */
export default entryScreen(billKinds.customerOrder3, {
  page: orderPage,
  header: [customer, state, code, date, ...totals.fields, soldBy, phone, delivery, billRemark],
  totals: totals.all,
  load: { file: 'CustomerOrder3_MainEdit.Sql', statusKey: 'FApproverKey' },
  table: 'Sal_Order',
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FOrganKey: customer,
    FRemark: billRemark,
    FKind: kindNumber,
    FTotalNum: totals.quantity,
    FTotalPieceNum: totals.pieces,
    FTotalMoney: totals.money,
    FDeliveryAddr: nameOf(delivery),
    FTel: phone,
    FTracer: nameOf(soldBy),
    ...maker,
  },
  // Each line may name who supplies it, before its note.
  lines: plain({
    ...ordered,
    cells: [...ordered.cells.slice(0, -1), { ...lineSupplier, span: 2 }, { ...note, span: 3 }],
    columns: { ...ordered.columns, FSupplierKey: { onceChosen: lineSupplier } },
    // Calls the shared `printed` and adds to its result; a plain replacement would lose the values
    // that order lines already print.
    printed: (line) => ({ ...ordered.printed(line), supplier: partyIn(line, lineSupplier).name }),
  }),
  checks: [need(customer, '请选择客户')],
  share: sharedAs('order', (bill) => partyOf(bill, customer).name),
  extras: [balance(customer).extra],
})
