/*
 * Shows finished goods in stock as a table by warehouse, style and colour, with pictures beside
 * each row.
 */
import { pictures } from '@/report/cells'
import { goodsByCode, stores } from '@/report/filters'
import { tableReport } from '@/report/table'

/**
 * A column's setting gives it a fuller name in the settings than in the narrow header, as 结存数 量
 * for 结存. The two SQL files also serve the card report 分仓库存, so a change to them affects both
 * screens.
 */
export default tableReport({
  title: '成品库存(仓款)',
  module: '18031804',
  table: 'reportFinishedProduct',
  settings: true,
  settingsFirst: ['FMaterialCode', 'FMaterialName', 'FOrganName'],
  hidesAll: true,
  headerSort: 'FNum DESC',
  source: { rows: 'MultStoreRep.sql', totals: 'MultStoreSum.sql', type: 'IPHONE_Comm' },
  filters: [stores('FOrganName'), goodsByCode()],
  bar: [['仓库', '货品']],
  frozen: ['FMaterialCode', 'FCalcuItem02'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FCalcuItem02', label: '颜色', setting: { label: '颜色名称' } },
    ...pictures,
    { field: 'FMaterialName', label: '货名' },
    { field: 'FDName', label: '大类', setting: { label: '货品大类' } },
    { field: 'FXName', label: '小类', setting: { label: '货品小类' } },
    { field: 'FNum', label: '结存', setting: { label: '结存数量' }, total: true },
    { field: 'FMUnit', label: '单位', setting: { label: '货品单位' } },
    { field: 'FOrganName', label: '仓库', setting: { label: '仓库名称' } },
  ],
})
