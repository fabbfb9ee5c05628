/*
 * Declares the line grids of two goods bills as data. The received grid spreads the returned one
 * and differs only in its quantity rule, so a change to the returned grid reaches both.
 */
import { cell, print } from '@/bill/goods/columns'
import type { LineSpec } from '@/bill/goods/lineSpec'

export const returnedGoodsGrid: LineSpec = {
  shape: 'grid',
  prices: 'one',
  labels: { price: '加工价' },
  emptyField: '进仓位',
  addLabel: '新增款号',
  stock: false,
  keypadMinus: true,
  // The parameter `cell` hides the import of that name. An empty cell or a number 0 gives way to
  // the line's price: 0 with a line of 25 gives 25.
  storedPrice: ({ line, cell }) => cell || line,
  columns: {
    cells: {
      ...cell,
      FMUnit: 'unit',
      FOriginalprice: 'price',
      FDiscount: { fixed: '10' },
      FMoney: 'money',
      FRemark: 'remark',
      FKey: 'key',
    },
    styles: {
      FFormKey: 'formKey',
      FMaterialKey: 'styleKey',
      FMUnit: 'unit',
      FNum: 'quantity',
      FOriginalprice: 'price',
      FMoney: 'money',
      FRemark: 'remark',
      FKey: 'key',
    },
  },
  print,
}

export const receivedGoodsGrid: LineSpec = { ...returnedGoodsGrid, quantityRule: 'filled' }
