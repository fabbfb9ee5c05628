import { refresh } from '@/bill/bill'
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { stockPage } from '@/bill/goods/stockBills'
import { billKinds } from '@/bill/kinds'
import { transferRows } from './lines'
import { transfer, transferredGoods } from './transfer'

const params = { $rep_kind$: 3905 }

/** Transfers with one row for each style, which may name its supplier. */
export default entryScreen(billKinds.transfer2, {
  ...transfer,
  // 新建 doesn't bring the default warehouses back.
  page: { ...stockPage, afterNew: refresh },
  load: { file: 'StoreAllotBill_Main_Edit.Sql', params, statusKey: 'FKey' },
  lines: goods({
    ...transferredGoods,
    spec: transferRows,
    lines: { file: 'StoreAllotBill_DetailEdit.Sql', params },
    reversed: true,
    tables: { rows: 'sto_stockList' },
  }),
})
