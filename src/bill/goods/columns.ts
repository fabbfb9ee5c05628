import type { Columns, LineSpec, Source } from './lineSpec'

/** The goods bills' lines. Spelling and order of the columns are the server's. */

const cell = {
  FFormKey: 'formKey',
  FMaterialKey: 'styleKey',
  FMasterKey: 'lineKey',
  FColorKey: 'colourKey',
  FSizeKey: 'sizeKey',
  FNum: 'quantity',
} satisfies Columns

const onePriceGrid = {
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
} satisfies LineSpec['columns']

const print = {
  modelCode: 'styleCode',
  modelName: 'styleName',
  color: 'colour',
  unit: 'unit',
  num: 'quantity',
  price: 'price',
  money: 'money',
  modelRemark: 'remark',
} satisfies Record<string, Source>

const salesPrint = { ...print, originPrice: 'listPrice', discount: 'discount' } satisfies Record<string, Source>

const salesCells = {
  ...cell,
  FMUnit: 'unit',
  FOriginalPrice: 'listPrice',
  FDiscount: 'discount',
  FPrice: 'price',
  FUnitPrice: 'reduction',
  FMoney: 'money',
  FRemark: 'remark',
  FTempText01: 'saleType',
} satisfies Columns

/** Shipments and customer returns. */
const soldGrid = {
  edition: 'grid',
  prices: 'discount',
  stock: true,
  fold: true,
  keypadMinus: true,
  initialOnly: true,
  wholeDeletes: true,
  columns: {
    cells: { ...salesCells, FSoFormKey: 'orderKey', FKey: 'key' },
    styles: {
      FFormKey: 'formKey',
      FMaterialKey: 'styleKey',
      FMUnit: 'unit',
      FNum: 'quantity',
      FOriginalPrice: 'listPrice',
      FDiscount: 'discount',
      FPrice: 'price',
      FMoney: 'money',
      FUnitPrice: 'reduction',
      FRemark: 'remark',
      FSoFormKey: 'orderKey',
      FOrdMasterKey: 'orderLineKey',
      FKey: 'key',
    },
  },
  print: salesPrint,
} satisfies LineSpec

export const shipmentGrid: LineSpec = {
  ...soldGrid,
  orderLink: '订单',
  addLabel: '新增款号',
  extras: ['saleType'],
  quantityRule: 'filled',
}

export const returnGrid: LineSpec = { ...soldGrid, orderLink: '发单', addLabel: '新增款号' }

export const orderGrid: LineSpec = {
  ...soldGrid,
  wholeDeletes: false,
  columns: {
    cells: { ...salesCells, FKey: 'key' },
    styles: {
      FFormKey: 'formKey',
      FMaterialKey: 'styleKey',
      FMUnit: 'unit',
      FNum: 'quantity',
      FOriginalprice: 'listPrice',
      FDiscount: 'discount',
      FPrice: 'price',
      FMoney: 'money',
      FUnitPrice: 'reduction',
      FRemark: 'remark',
      FKey: 'key',
    },
  },
}

export const orderRows: LineSpec = {
  edition: 'rows',
  prices: 'discount',
  extras: ['colour', 'spec'],
  stock: true,
  keypadMinus: true,
  newQuantity: '1',
  columns: {
    rows: {
      FFormKey: 'formKey',
      FKey: 'key',
      FMaterialKey: 'styleKey',
      FCalcuItem02: 'colour',
      FCalcuItem01: 'spec',
      FOrganKey: { header: 'customer' },
      FOrderTime: { fixed: '0' },
      FMUnit: 'unit',
      FNum: 'quantity',
      FOriginalPrice: 'listPrice',
      FDiscount: 'discount',
      FPrice: 'price',
      FUnitPrice: 'reduction',
      FMoney: 'money',
      FRemark: 'remark',
      FTempText01: 'saleType',
      FSOFormKey: 'orderKey',
    },
  },
  print: salesPrint,
}

export const shipmentRows: LineSpec = {
  ...orderRows,
  orderLink: '订单',
  addLabel: '新增款号',
  extras: ['saleType', 'colour', 'spec'],
}

export const returnRows: LineSpec = { ...orderRows, orderLink: '发单', addLabel: '新增款号' }

const onePriceRows = {
  edition: 'rows',
  prices: 'one',
  stock: true,
  keypadMinus: true,
  newQuantity: '1',
  print,
} satisfies Partial<LineSpec>

export const transferGrid: LineSpec = {
  edition: 'grid',
  prices: 'one',
  stock: true,
  fold: true,
  keypadMinus: false,
  columns: onePriceGrid,
  print,
}

/** The two warehouses are the header's; the bill writes them on deleted lines too. */
export const transferRows: LineSpec = {
  ...onePriceRows,
  extras: ['colour', 'spec', 'supplier'],
  keypadMinus: false,
  columns: {
    rows: {
      FFormKey: 'formKey',
      FKey: 'key',
      FMaterialKey: 'styleKey',
      FOrgan1Key: { header: 'out' },
      FOrgan2Key: { header: 'in' },
      FCalcuItem02: 'colour',
      FSpec: 'spec',
      FMUnit: 'unit',
      FNum: 'quantity',
      FPrice: 'price',
      FMoney: 'money',
      FAccountFlag: { fixed: '0' },
      FRemark: 'remark',
      FSupplierKey: 'supplierKey',
    },
  },
}

/** Production receipts, gain and loss, opening stock. */
export const stockGrid: LineSpec = { ...transferGrid, keypadMinus: true }

export const productionReceiptRows: LineSpec = {
  ...onePriceRows,
  extras: ['colour'],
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

export const gainAndLossRows: LineSpec = {
  ...onePriceRows,
  extras: ['colour', 'spec', 'supplier'],
  columns: {
    rows: {
      FFormKey: 'formKey',
      FKey: 'key',
      FMaterialKey: 'styleKey',
      FOrgan2Key: { header: 'store' },
      FCalcuItem02: 'colour',
      FSpec: 'spec',
      FMUnit: 'unit',
      FNum: 'quantity',
      FPrice: 'price',
      FMoney: 'money',
      FRemark: 'remark',
      FSupplierKey: 'supplierKey',
    },
  },
}

export const purchaseReturnRows: LineSpec = {
  ...onePriceRows,
  prices: 'two',
  labels: { listPrice: '原单价' },
  extras: ['colour', 'spec'],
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

export const returnedGoodsGrid: LineSpec = {
  edition: 'grid',
  prices: 'one',
  labels: { price: '加工价' },
  addLabel: '新增款号',
  stock: false,
  keypadMinus: true,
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

const endSectionPrint = {
  modelCode: 'styleCode',
  modelName: 'styleName',
  color: 'colour',
  unit: 'unit',
  num: 'quantity',
  cmNum: 'bedNo',
  wjNum: 'openQuantity',
  backGroupName: 'groupName',
  backWork: 'process',
  backLevel: 'grade',
  modelRemark: 'remark',
} satisfies Record<string, Source>

const endSectionGrid = {
  edition: 'grid',
  prices: 'none',
  stock: true,
  fold: true,
  keypadMinus: false,
  print: endSectionPrint,
} satisfies Partial<LineSpec>

const endSectionRows = {
  edition: 'rows',
  prices: 'none',
  stock: true,
  keypadMinus: false,
  newQuantity: '',
  print: endSectionPrint,
} satisfies Partial<LineSpec>

const endSectionCells = { ...cell, FRemark: 'remark', FKey: 'key' } satisfies Columns

const endSectionLine = {
  FFormKey: 'formKey',
  FKey: 'key',
  FMaterialKey: 'styleKey',
  FCommonText02: 'bedNo',
  FMUnit: 'unit',
  FNum: 'quantity',
  FRemark: 'remark',
} satisfies Columns

const received = { ...endSectionLine, FWJNum: 'openQuantity' } satisfies Columns
const repaired = { ...endSectionLine, FPcTechnic: 'process', FTempText01: 'grade' } satisfies Columns
const repairedBy = { ...repaired, FOrgan1Key: 'groupKey' } satisfies Columns

export const endSectionReceiptGrid: LineSpec = {
  ...endSectionGrid,
  extras: ['bedNo', 'openQuantity'],
  columns: { cells: endSectionCells, styles: received },
}

export const endSectionRepairGrid: LineSpec = {
  ...endSectionGrid,
  extras: ['group', 'process', 'bedNo', 'grade'],
  columns: { cells: endSectionCells, styles: repairedBy },
}

export const endSectionReceiptRows: LineSpec = {
  ...endSectionRows,
  extras: ['bedNo', 'openQuantity'],
  columns: { rows: received },
}

export const endSectionRepairRows: LineSpec = {
  ...endSectionRows,
  extras: ['group', 'process', 'bedNo', 'grade'],
  columns: { rows: repairedBy },
}
