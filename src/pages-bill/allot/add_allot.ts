import { entryScreen } from '@/bill/entryScreen'
import { date, money, number, quantity, remark, state } from '@/bill/header/fields'
import { goods } from '@/bill/goods'
import { billKinds } from '@/bill/kinds'
import { transferGrid } from '@/bill/goods/columns'
import { addNeeds, checks, columns, inStore, outStore, printed } from './stores'

/** Goods move from one warehouse to another; a grid of colours and sizes for each style. */
export default entryScreen(billKinds.transfer, {
  header: [outStore, state(), inStore, number(), quantity(), money(), date(), remark()],
  table: 'sto_stock',
  columns,
  load: ['StoreAllotBill_Main_Edit.Sql', { $rep_kind$: 1127 }],
  lines: goods({
    spec: transferGrid,
    lines: ['StoreAllotBill_KhListEdit.Sql', { $rep_kind$: '1127' }],
    cells: ['StoreAllotBill_DetailEdit.Sql', { $rep_kind$: 1127 }],
    sizes: ['StoreAllotBill_SmDetailEdit.Sql'],
    price: ['GetOrderMaterialWithPrice.Sql'],
    priceFor: 'out',
    needs: addNeeds,
  }),
  tables: { cells: 'sto_stockList', styles: 'sto_StockList_KH', sizes: 'com_SMInputList' },
  onEveryLine: { FOrgan1Key: 'out', FOrgan2Key: 'in' },
  saves: ['header', 'state', 'cells', 'styles', 'sizes', 'log'],
  checks,
  newIsAdded: true,
  print: printed,
})
