import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { stockPage } from '@/bill/goods/stockBills'
import { billKinds } from '@/bill/kinds'
import { transferGrid } from './lines'
import { transfer, transferredGoods } from './transfer'

/** Goods move from one warehouse to another; a grid of colours and sizes for each style. */
export default entryScreen(billKinds.transfer, {
  ...transfer,
  page: stockPage,
  load: { file: 'StoreAllotBill_Main_Edit.Sql', params: { $rep_kind$: 1127 }, statusKey: 'FKey' },
  lines: goods({
    ...transferredGoods,
    spec: transferGrid,
    lines: { file: 'StoreAllotBill_KhListEdit.Sql', params: { $rep_kind$: '1127' } },
    cells: { file: 'StoreAllotBill_DetailEdit.Sql', params: { $rep_kind$: 1127 } },
    sizes: { file: 'StoreAllotBill_SmDetailEdit.Sql' },
    tables: { cells: 'sto_stockList', styles: 'sto_StockList_KH', sizes: 'com_SMInputList' },
  }),
})
