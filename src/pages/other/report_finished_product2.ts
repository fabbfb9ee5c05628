/*
 * Shows finished goods in stock down to colour and size, with their cost and sales value.
 */
import { colours, goodsByCode, sizes, stores } from '@/report/filters'
import { tableReport } from '@/report/table'

/**
 * Quantities and amounts have totals, but the two prices don't, since a sum of unit prices would
 * mean nothing. The initial order goes by warehouse, style, size and colour. Style and colour are
 * both frozen because a style can fill several rows, which the number alone wouldn't tell apart.
 */
export default tableReport({
  title: '成品库存(仓款色码)',
  module: '12039404',
  table: 'reportFinishedProduct2',
  settings: true,
  settingsFirst: ['FMaterialCode', 'FMaterialName', 'FStoreName'],
  hidesAll: true,
  headerSort: 'FStoreName ASC, FMaterialCode ASC, FSizeName ASC, FColorName ASC',
  source: { rows: 'MultStoreDetailRep.sql', totals: 'MultStoreDetailSum.sql', type: 'IPHONE_Comm' },
  filters: [stores(), goodsByCode(), colours(), sizes()],
  bar: [
    ['仓库', '货品'],
    ['颜色', '尺码'],
  ],
  roundsTotals: true,
  frozen: ['FMaterialCode', 'FColorName'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FColorName', label: '颜色' },
    { field: 'FMaterialName', label: '货名' },
    { field: 'FSizeName', label: '尺码' },
    { field: 'FNum', label: '结存', setting: { label: '数量' }, total: true },
    { field: 'FMUnit', label: '单位' },
    { field: 'FRefPrice01', label: '成本价格', as: 'number' },
    { field: 'FPrice02', label: '销售价格', as: 'number' },
    { field: 'CKMoney', label: '成本金额', total: true },
    { field: 'XSMoney', label: '销售金额', total: true },
    { field: 'FStoreName', label: '仓库' },
  ],
})
