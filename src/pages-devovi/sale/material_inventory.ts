/*
 * Declares the table of material stock by store, colour and specification, with totals for the
 * amount and the pieces. Code and colour stay frozen at the left, with the picture columns right
 * after them.
 */
import { pictures } from '@/report/cells'
import { colours, materials, stores } from '@/report/filters'
import { tableReport } from '@/report/table'

/**
 * The bar names filters by their labels, as 规格 shows, so a label changed in one place must be
 * changed in the other.
 */
export default tableReport({
  title: '材料库存',
  module: '12033404',
  table: 'materialInventory',
  settings: true,
  hidesAll: true,
  source: { rows: 'RawMaterialMultStoreRep.sql', totals: 'RawMaterialMultStoreSum.sql', type: 'IPHONE_BL' },
  filters: [materials(), stores(), colours('FCalcuItem02'), { kind: 'text', label: '规格', column: 'FCalcuItem01' }],
  bar: [
    ['材料', '仓库'],
    ['规格', '颜色'],
  ],
  sort: { fields: { 材料: 'FMaterialCode' }, initial: 'FMaterialCode Desc', onClear: 'keep' },
  frozen: ['FMaterialCode', 'FCalcuItem02'],
  columns: [
    { field: 'FMaterialCode', label: '材料编号' },
    { field: 'FCalcuItem02', label: '颜色' },
    ...pictures,
    { field: 'FStoreName', label: '仓库' },
    { field: 'FMaterialName', label: '材料名称' },
    { field: 'FCalcuItem01', label: '规格' },
    { field: 'FMUnit', label: '单位' },
    { field: 'FNum', label: '明细', total: true },
    { field: 'FNum02', label: '件(匹)', total: true },
  ],
})
