import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { billKinds } from '@/bill/kinds'
import { orderRows } from '@/bill/goods/columns'
import { ordering } from '@/bill/sales/ordering'

/** Orders with one row for each style. Their balance is asked under a number of its own. */
export default entryScreen(billKinds.customerOrder2, () => {
  const { declaration, goods: common } = ordering('1002')
  return {
    ...declaration,
    lines: goods({
      spec: orderRows,
      lines: ['CustomerOrder_KhListEdit.Sql', { $rep_kind$: '1003' }],
      ...common,
    }),
    tables: { rows: 'sal_orderList' },
    saves: ['header', 'state', 'rows', 'log', 'settlement'],
  }
})
