/*
 * Maps the line values of a receipt with one price to the columns of its rows.
 */
import { onePriceRows, print } from '@/bill/goods/columns'
import type { LineSpec } from '@/bill/goods/lineSpec'

/**
 * The spread comes first, so details, columns and print replace those of onePriceRows. The printed
 * originPrice is the plain price, as these columns hold no list price.
 */
export const productionReceiptRows: LineSpec = {
  ...onePriceRows,
  details: ['colour'],
  columns: {
    rows: {
      FFormKey: 'formKey',
      FKey: 'key',
      FMaterialKey: 'styleKey',
      FCalcuItem02: 'colour',
      FMUnit: 'unit',
      FNum: 'quantity',
      FPrice: 'price',
      FMoney: 'money',
      FAccountFlag: { fixed: '0' },
      FRemark: 'remark',
    },
  },
  print: { ...print, originPrice: 'price' },
}
