/*
 * Describes the lines of sales bills as data: which columns a record has and from which source
 * each is filled. Two bases carry the rest, soldGrid for bills with a grid of sizes and orderRows
 * for those with rows. The other specs spread a base and change some keys. A spread is shallow, so
 * a key given again, such as columns, replaces the old one whole.
 */
import { cell, print } from '@/bill/goods/columns'
import type { LineColumns, LineSpec, Source } from '@/bill/goods/lineSpec'
import { customer } from '@/bill/sales/customer'

/**
 * Adds list price and discount to the common print sources; grids and rows both print with these.
 */
const salesPrint = { ...print, originPrice: 'listPrice', discount: 'discount' } satisfies Record<string, Source>

/**
 * Spread over the common cell columns, so a name given here wins over the same name there.
 */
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
} satisfies LineColumns

/** Shipments and customer returns. */
const soldGrid = {
  shape: 'grid',
  prices: 'discount',
  stock: true,
  fold: true,
  keypadMinus: true,
  initialOnly: true,
  wholeDeletes: true,
  columns: {
    cells: { ...salesCells, FSoFormKey: { onceChosen: 'orderKey' }, FKey: 'key' },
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
      FSoFormKey: { onceChosen: 'orderKey' },
      FOrdMasterKey: { onceChosen: 'orderLineKey' },
      FKey: 'key',
    },
  },
  print: salesPrint,
} satisfies LineSpec

/**
 * Differs from returnGrid in more than its labels: a shipment also has a sale type and the filled
 * rule for quantities.
 */
export const shipmentGrid: LineSpec = {
  ...soldGrid,
  orderLink: '订单',
  addLabel: '新增款号',
  details: ['saleType'],
  quantityRule: 'filled',
}

export const returnGrid: LineSpec = { ...soldGrid, orderLink: '发单', addLabel: '新增款号' }

/**
 * The columns are written out again without FSoFormKey and FOrdMasterKey, as an order's own lines
 * carry no link to another order.
 */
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

/**
 * FOrganKey comes from the customer in the header and FOrderTime is a fixed 0, so neither is read
 * from the line. A new row starts with the quantity 1.
 */
export const orderRows: LineSpec = {
  shape: 'rows',
  prices: 'discount',
  details: ['colour', 'spec'],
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
      FOrganKey: { header: customer },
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
      FSOFormKey: { onceChosen: 'orderKey' },
    },
  },
  print: salesPrint,
}

/**
 * Naming details replaces the list of orderRows, so colour and spec must be repeated beside
 * saleType.
 */
export const shipmentRows: LineSpec = {
  ...orderRows,
  orderLink: '订单',
  addLabel: '新增款号',
  details: ['saleType', 'colour', 'spec'],
}

/**
 * Keeps colour and spec as its details, and links to 发单 where a shipment links to 订单.
 */
export const returnRows: LineSpec = { ...orderRows, orderLink: '发单', addLabel: '新增款号' }
