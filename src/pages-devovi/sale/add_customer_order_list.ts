import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { billKinds } from '@/bill/kinds'
import { orderGrid } from '@/bill/goods/columns'
import { ordering } from '@/bill/sales/ordering'

/** What a customer has ordered: a grid of colours and sizes for each style. */
export default entryScreen(billKinds.customerOrder, () => {
  const { declaration, goods: common } = ordering()
  return {
    ...declaration,
    lines: goods({
      spec: orderGrid,
      mend: 'UpdateSzieColorSaleBillMasterKey.Sql',
      lines: ['CustomerOrder_KhListEdit.Sql', { $rep_kind$: '1000' }],
      cells: ['CustomerOrder_DetailEdit.Sql', { $rep_kind$: '1000' }],
      sizes: ['CustomerOrder_SmDetailEdit.Sql', { $rep_kind$: '1000' }],
      ...common,
    }),
    tables: { cells: 'sal_orderList', styles: 'sal_orderList_KH', sizes: 'com_SMInputList' },
    saves: ['header', 'state', 'cells', 'log', 'styles', 'sizes', 'settlement'],
    newIsAdded: true,
    printsSorted: true,
  }
})
