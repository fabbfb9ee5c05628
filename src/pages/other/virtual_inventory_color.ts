/*
 * Shows virtual stock by style and colour, built from the same shared groups as the table by
 * style.
 */
import { colours, goodsByCode } from '@/report/filters'
import { tableReport } from '@/report/table'
import { availableStates, kindAndSeason, outcome, pipeline, seasons, smallKinds, virtualStates } from './virtual'

/**
 * The settings list takes its field names from pipeline, so a column added to that group also
 * moves to the front of the settings here. Colour is frozen beside the number because one style
 * can have a row for each colour.
 */
export default tableReport({
  title: '虚拟库存(款色)',
  module: '41040004',
  table: 'virtualInventoryColor',
  settings: true,
  settingsFirst: ['FMaterialCode', 'FYCCS', 'FSHS', ...pipeline.map(({ field }) => field), 'FYDS', 'FMaterialName'],
  hidesAll: true,
  headerSort: 'FMaterialCode DESC',
  season: '季节',
  source: { rows: 'VirtualInventoryColorRep.sql', totals: 'VirtualInventoryColorSum.sql', type: 'IPHONE_Comm' },
  filters: [goodsByCode(), colours(), smallKinds, seasons, virtualStates, availableStates],
  bar: [
    ['货品', '颜色'],
    ['小类', '季节'],
    ['虚拟状态', '可用状态'],
  ],
  roundsTotals: true,
  frozen: ['FMaterialCode', 'FColorName'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FColorName', label: '颜色' },
    ...pipeline,
    { field: 'FYDS', label: '预定数', total: true },
    { field: 'FMaterialName', label: '货名' },
    ...kindAndSeason,
    ...outcome,
  ],
})
