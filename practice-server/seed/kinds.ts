/*
 * Ties each bill kind to the table of its heads, its kind number, its code rule and the tables of
 * its lines. Small builders fill in what a family has in common, and the fills hand an entry to
 * Books or write to its lines table themselves. A kind number says something only together with
 * its table: 1003 is an order in sal_order and a shipment in sto_Stock.
 */
import type { Kind } from './books'

const goods = (kind: number, rule: string): Kind => ({
  table: 'sto_Stock',
  kind,
  rule,
  lines: 'sto_StockList',
  styles: 'sto_StockList_KH',
})
const order = (kind: number, rule: string): Kind => ({
  table: 'sal_order',
  kind,
  rule,
  lines: 'sal_orderList',
  styles: 'sal_orderList_KH',
})
/**
 * The line tables are arguments because they change roles: mak_StockList is the styles table of
 * finishingReceipt, but the lines table of finishingReceipt2 and of both repairs.
 */
const workshop = (kind: number, rule: string, lines: string, styles?: string): Kind => ({
  table: 'mak_Stock',
  kind,
  rule,
  lines,
  styles,
})
const finance = (kind: number, rule: string): Kind => ({ table: 'fin_Finance', kind, rule, lines: 'fin_FinanceList' })
const opening = (kind: number, rule: string): Kind => ({ table: 'fin_Init', kind, rule, lines: 'fin_InitList' })

/**
 * fillSales, fillHouse and fillStockBills give the names ending in 2 to books.rows and those
 * without a digit to books.grid. satisfies checks each entry yet keeps the exact names, so a
 * misspelt kind doesn't compile.
 */
export const kinds = {
  customerOrder: order(1000, 'KHDD'),
  customerOrder2: order(1003, 'KHDD'),
  customerOrder3: order(890003, 'BLXSDD'),
  purchaseOrder: { table: 'pur_Order', kind: 5020100, rule: 'BLCGDD', lines: 'pur_OrderList' },
  shipment: goods(1003, 'khfhd'),
  shipment2: goods(3923, 'WPXSD'),
  shipment3: goods(6020, 'SCH'),
  customerReturn: goods(1004, 'khthd'),
  customerReturn2: goods(3924, 'STH'),
  customerReturn3: goods(6021, 'STH'),
  factoryReceipt: goods(1129, 'CPCGRK'),
  factoryReturn: goods(1130, 'CPCGTH'),
  productionReceipt: goods(1152700, 'CJSCRKD'),
  purchaseReceipt2: goods(3903, 'WPCGRK'),
  purchaseReturn2: goods(3904, 'WPCGTHD'),
  purchaseReceipt3: goods(6001, 'CGRK'),
  purchaseReturn3: goods(6002, 'CGTHD'),
  transfer: goods(1127, 'CPDBD'),
  transfer2: goods(3905, 'WPDBD'),
  stockCount: goods(1124, 'CPSYD'),
  stockCount2: goods(3907, 'WPSYD'),
  openingStock: goods(1125, 'CPQC'),
  openingStock2: goods(3900, 'WPQC'),
  finishingReceipt: workshop(890002, 'WDRK', 'mak_StockList_KHNew', 'mak_StockList'),
  finishingReceipt2: workshop(890002, 'WDRK', 'mak_StockList'),
  finishingRepair: workshop(890003, 'WDFX', 'mak_StockList', 'mak_StockList_KH'),
  finishingRepair2: workshop(890003, 'WDFX', 'mak_StockList'),
  receipt: finance(5001, 'SKD'),
  otherReceivable: finance(5008, 'QTYSK'),
  payment: finance(5000, 'FKD'),
  otherPayable: finance(5007, 'QTYFK'),
  expense: finance(5002, 'XJYHFYD'),
  deposit: finance(5004, 'XJYHCCD'),
  openingCash: opening(5010, 'XJYHCQLR'),
  openingDebts: opening(5011, 'YSYFCQLR'),
} satisfies Record<string, Kind>
