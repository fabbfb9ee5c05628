import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { billKinds } from '@/bill/kinds'
import { tablePage } from '@/bill/patterns'
import { orderedGoods, ordering } from '@/bill/sales/ordering'
import { orderRows } from './lines'

/** Orders with one row for each style. Their balance is asked under a number of its own. */
export default entryScreen(billKinds.customerOrder2, {
  ...ordering({ balance: { kind: '1002' } }),
  page: tablePage,
  lines: goods({
    ...orderedGoods,
    spec: orderRows,
    lines: { file: 'CustomerOrder_KhListEdit.Sql', params: { $rep_kind$: '1003' } },
    tables: { rows: 'sal_orderList' },
  }),
  saves: ['header', 'state', 'rows', 'log', 'settlement'],
})
