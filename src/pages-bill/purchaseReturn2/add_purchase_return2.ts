import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { pricedStock, stockPage, supplier } from '@/bill/goods/stockBills'
import { date, need, needLines, number, remark, state } from '@/bill/header/fields'
import { storeField } from '@/bill/header/stores'
import { money, quantity } from '@/bill/header/totals'
import { billKinds } from '@/bill/kinds'
import { purchaseReturnRows } from './lines'

/** Saved as FOrgan1Key, while the server gives it back, and keeps its default value, as FOrgan2Key. */
const store = storeField({ from: { key: 'FOrgan2Key', name: 'FStoreName' } })

/** Goods go back from a warehouse to their supplier; one row for each style. */
export default entryScreen(billKinds.purchaseReturn2, {
  ...pricedStock({ FOrganKey: supplier, FOrgan1Key: store }),
  page: { ...stockPage, ignoresEmpty: false },
  header: [supplier, state, store, number, quantity, money, date, remark],
  load: { file: 'PurchasingRetStorage2_MainEdit.Sql', statusKey: 'FKey' },
  checks: [need(supplier, '请选择供应商'), need(store, '请选择仓库'), needLines('业务至少输入一条')],
  lines: goods({
    spec: purchaseReturnRows,
    lines: { file: 'PurchasingRetStorage2_DetailEdit.Sql' },
    reversed: 'load',
    tables: { rows: 'sto_StockList' },
    onEveryLine: { FSupplierKey: supplier, FOrgan1Key: store },
    price: { file: 'GetPurchasingStorage2WithPrice.Sql', for: supplier },
    needs: [need(store, '请先选择仓库')],
  }),
})
