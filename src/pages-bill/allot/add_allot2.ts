import { entryScreen } from '@/bill/entryScreen'
import { date, money, number, quantity, remark, state } from '@/bill/header/fields'
import { goods } from '@/bill/goods'
import { billKinds } from '@/bill/kinds'
import { transferRows } from '@/bill/goods/columns'
import { addNeeds, checks, columns, inStore, outStore, printed } from './stores'

/** The same with one row for each style, which may name its supplier. */
export default entryScreen(billKinds.transfer2, {
  header: [outStore, state(), inStore, number(), quantity(), money(), date(), remark()],
  table: 'sto_stock',
  columns,
  load: ['StoreAllotBill_Main_Edit.Sql', { $rep_kind$: 3905 }],
  lines: goods({
    spec: transferRows,
    lines: ['StoreAllotBill_DetailEdit.Sql', { $rep_kind$: 3905 }],
    reversed: true,
    price: ['GetOrderMaterialWithPrice.Sql'],
    priceFor: 'out',
    needs: addNeeds,
  }),
  tables: { rows: 'sto_stockList' },
  onEveryLine: { FOrgan1Key: 'out', FOrgan2Key: 'in' },
  saves: ['header', 'state', 'rows', 'log'],
  checks,
  newIsAdded: true,
  newWithoutDefaults: true,
  print: printed,
})
