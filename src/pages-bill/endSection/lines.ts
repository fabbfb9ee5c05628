/*
 * Specifies how lines of end-section receipts and repairs are shown, printed and saved, as grids
 * or as rows. The specs are layered by spreading: a base for the shape, then the details and the
 * columns for the kind of bill. A change to a shared piece therefore reaches each spec built on
 * it.
 */
import { cell } from '@/bill/goods/columns'
import type { LineColumns, LineSpec, Source } from '@/bill/goods/lineSpec'

/**
 * Receipts and repairs share this map, so it holds the open quantity of the one and the group,
 * process and grade of the other.
 */
const endSectionPrint = {
  modelCode: 'styleCode',
  modelName: 'styleName',
  color: 'colour',
  unit: 'unit',
  num: 'quantity',
  cmNum: 'bedNo',
  wjNum: 'openQuantity',
  backGroupName: 'group',
  backWork: 'process',
  backLevel: 'grade',
  modelRemark: 'remark',
} satisfies Record<string, Source>

const endSectionGrid = {
  shape: 'grid',
  prices: 'none',
  stock: true,
  fold: true,
  keypadMinus: false,
  print: endSectionPrint,
} satisfies Partial<LineSpec>

const endSectionRows = {
  shape: 'rows',
  prices: 'none',
  stock: true,
  keypadMinus: false,
  newQuantity: '',
  print: endSectionPrint,
} satisfies Partial<LineSpec>

/**
 * Used by the grids alone, which save cells and styles as separate column sets where the rows have
 * a single one.
 */
const endSectionCells = { ...cell, FRemark: 'remark', FKey: 'key' } satisfies LineColumns

const endSectionLine = {
  FFormKey: 'formKey',
  FKey: 'key',
  FMaterialKey: 'styleKey',
  FCommonText02: 'bedNo',
  FMUnit: 'unit',
  FNum: 'quantity',
  FRemark: 'remark',
} satisfies LineColumns

const received = { ...endSectionLine, FWJNum: 'openQuantity' } satisfies LineColumns
const repaired = { ...endSectionLine, FPcTechnic: 'process', FTempText01: 'grade' } satisfies LineColumns
/**
 * FOrgan1Key holds the repair group here. That is why `endSection` keeps the warehouse off the
 * lines of a repair with rows, where both would claim this column.
 */
const repairedBy = { ...repaired, FOrgan1Key: { onceChosen: 'group' } } satisfies LineColumns

export const endSectionReceiptGrid: LineSpec = {
  ...endSectionGrid,
  details: ['bedNo', 'openQuantity'],
  columns: { cells: endSectionCells, styles: received },
}

export const endSectionRepairGrid: LineSpec = {
  ...endSectionGrid,
  details: ['group', 'process', 'bedNo', 'grade'],
  columns: { cells: endSectionCells, styles: repairedBy },
}

export const endSectionReceiptRows: LineSpec = {
  ...endSectionRows,
  details: ['bedNo', 'openQuantity'],
  columns: { rows: received },
}

export const endSectionRepairRows: LineSpec = {
  ...endSectionRows,
  details: ['group', 'process', 'bedNo', 'grade'],
  columns: { rows: repairedBy },
}
