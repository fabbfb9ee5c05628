/*
 * Maps the rows of a return to a supplier to their columns, with a second price.
 */
import { onePriceRows, print } from '@/bill/goods/columns'
import type { LineSpec } from '@/bill/goods/lineSpec'

/**
 * prices, set after the spread, replaces that of onePriceRows. The second price is listPrice,
 * which is labelled 原单价, stored as FOriginalPrice and printed as originPrice.
 */
export const purchaseReturnRows: LineSpec = {
  ...onePriceRows,
  prices: 'two',
  noStock: 'bad',
  labels: { listPrice: '原单价' },
  details: ['colour', 'spec'],
  columns: {
    rows: {
      FFormKey: 'formKey',
      FKey: 'key',
      FMaterialKey: 'styleKey',
      FCalcuItem02: 'colour',
      FSpec: 'spec',
      FMUnit: 'unit',
      FNum: 'quantity',
      FPrice: 'price',
      FOriginalPrice: 'listPrice',
      FMoney: 'money',
      FAccountFlag: { fixed: '0' },
      FRemark: 'remark',
    },
  },
  print: { ...print, originPrice: 'listPrice', discount: { fixed: '' } },
}
