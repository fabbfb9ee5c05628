import type { LineColumns, LineSpec, Source } from './lineSpec'

/** What the lines of several families share. Spelling and order of the columns are the server's. */

export const cell = {
  FFormKey: 'formKey',
  FMaterialKey: 'styleKey',
  FMasterKey: 'lineKey',
  FColorKey: 'colourKey',
  FSizeKey: 'sizeKey',
  FNum: 'quantity',
} satisfies LineColumns

export const print = {
  modelCode: 'styleCode',
  modelName: 'styleName',
  color: 'colour',
  unit: 'unit',
  num: 'quantity',
  price: 'price',
  money: 'money',
  modelRemark: 'remark',
} satisfies Record<string, Source>

export const onePriceRows = {
  shape: 'rows',
  prices: 'one',
  stock: true,
  keypadMinus: true,
  newQuantity: '1',
  print,
} satisfies Partial<LineSpec>

/** Transfers, production receipts, gain and loss, opening stock. */
export const onePriceGrid: LineSpec = {
  shape: 'grid',
  prices: 'one',
  stock: true,
  fold: true,
  keypadMinus: true,
  columns: {
    cells: { ...cell, FMUnit: 'unit', FPrice: 'price', FMoney: 'money', FRemark: 'remark', FKey: 'key' },
    styles: {
      FFormKey: 'formKey',
      FMaterialKey: 'styleKey',
      FMUnit: 'unit',
      FNum: 'quantity',
      FPrice: 'price',
      FMoney: 'money',
      FRemark: 'remark',
      FKey: 'key',
    },
  },
  print,
}
