/*
 * Adapts the shared one-price line specs to transfers, for the grid screen and the row screen.
 * Both turn `keypadMinus` off. The rows also bring their own details and column map, in which a
 * column takes its value from the line, a header field or a constant.
 */
import { onePriceGrid, onePriceRows } from '@/bill/goods/columns'
import type { LineSpec } from '@/bill/goods/lineSpec'
import { inStore, outStore } from './transfer'

export const transferGrid: LineSpec = { ...onePriceGrid, keypadMinus: false }

/** The two warehouses are the header's; the bill writes them on deleted lines too. */
export const transferRows: LineSpec = {
  ...onePriceRows,
  details: ['colour', 'spec', 'supplier'],
  keypadMinus: false,
  columns: {
    rows: {
      FFormKey: 'formKey',
      FKey: 'key',
      FMaterialKey: 'styleKey',
      FOrgan1Key: { header: outStore },
      FOrgan2Key: { header: inStore },
      FCalcuItem02: 'colour',
      FSpec: 'spec',
      FMUnit: 'unit',
      FNum: 'quantity',
      FPrice: 'price',
      FMoney: 'money',
      FAccountFlag: { fixed: '0' },
      FRemark: 'remark',
      FSupplierKey: { onceChosen: 'supplier' },
    },
  },
}
