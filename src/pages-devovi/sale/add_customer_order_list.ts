/*
 * Builds the entry screen for customer orders kept as a grid. The goods part reads styles, cells
 * and sizes from three files and has a table for each, ordering supplies the rest of the bill, and
 * the names in saves tell which parts are written.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { checkFields, mendKeys } from '@/bill/goods/preparations'
import { billKinds } from '@/bill/kinds'
import { tablePage } from '@/bill/patterns'
import { orderedGoods, ordering } from '@/bill/sales/ordering'
import { orderGrid } from './lines'
import { sortedInPrint } from './sortedInPrint'

/**
 * One object serves the three queries, so styles, cells and sizes are read under the same kind.
 */
const params = { $rep_kind$: '1000' }

/** What a customer has ordered: a grid of colours and sizes for each style. */
export default entryScreen(billKinds.customerOrder, {
  ...ordering({ keepsShop: true }),
  page: { ...tablePage, newIsAdded: true },
  lines: sortedInPrint(
    goods({
      ...orderedGoods,
      spec: orderGrid,
      prepare: [mendKeys('UpdateSzieColorSaleBillMasterKey.Sql'), checkFields],
      lines: { file: 'CustomerOrder_KhListEdit.Sql', params },
      cells: { file: 'CustomerOrder_DetailEdit.Sql', params },
      sizes: { file: 'CustomerOrder_SmDetailEdit.Sql', params },
      tables: { cells: 'sal_orderList', styles: 'sal_orderList_KH', sizes: 'com_SMInputList' },
    }),
  ),
  saves: ['header', 'state', 'cells', 'log', 'styles', 'sizes', 'settlement'],
})
