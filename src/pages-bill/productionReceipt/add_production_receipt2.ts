/*
 * Declares the entry screen for a priced receipt from one supplier into one warehouse. The
 * supplier and store fields are shared objects: the same two go to pricedStock, the header and the
 * checks, so a choice made in the header counts everywhere. The goods lines follow
 * productionReceiptRows, ask for a store first and take their prices for the supplier.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { pricedStock, stockPage, supplier } from '@/bill/goods/stockBills'
import { date, need, number, remark, state } from '@/bill/header/fields'
import { storeField } from '@/bill/header/stores'
import { money, quantity } from '@/bill/header/totals'
import { billKinds } from '@/bill/kinds'
import { productionReceiptRows } from './lines'
import { rowReceiptTitle } from './titles'

/**
 * Made once, because pricedStock, the header, the checks and the needs of the lines must all refer
 * to the same field.
 */
const store = storeField({ from: { key: 'FOrgan2Key', name: 'FStoreName' } })

/** What a supplier delivers goes into a warehouse; one row for each style, which names neither of the two. */
export default entryScreen(billKinds.productionReceipt2, () => ({
  ...pricedStock({ FOrganKey: supplier, FOrgan2Key: store }),
  page: stockPage,
  title: rowReceiptTitle(),
  header: [supplier, state, store, number, quantity, money, date, remark],
  load: { file: 'PurchasingStorage2_MainEdit.Sql', statusKey: 'FKey' },
  checks: [need(supplier, '请选择供应商'), need(store, '请选择仓库')],
  lines: goods({
    spec: productionReceiptRows,
    lines: { file: 'PurchasingStorage2_DetailEdit.Sql' },
    reversed: true,
    tables: { rows: 'sto_StockList' },
    price: { file: 'GetPurchasingStorage2WithPrice.Sql', for: supplier },
    needs: [need(store, '请先选择仓库')],
  }),
}))
