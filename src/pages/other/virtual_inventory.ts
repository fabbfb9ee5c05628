/*
 * Shows virtual stock by style, built mostly from the shared filters and column groups.
 */
import { goodsByCode } from '@/report/filters'
import { tableReport } from '@/report/table'
import { availableStates, kindAndSeason, outcome, pipeline, seasons, smallKinds, virtualStates } from './virtual'

/**
 * Three columns of its own, for goods shipped without an order, booked and owed, stand between the
 * shared figures and the kind and season. The names in bar must match the filters' labels,
 * including those defined with the shared filters.
 */
export default tableReport({
  title: '虚拟库存(款)',
  module: '42370008(49020104)',
  table: 'virtualInventory',
  settings: true,
  settingsFirst: ['FMaterialCode', 'FYCCS', 'FSHS'],
  hidesAll: true,
  headerSort: 'FMaterialCode DESC',
  season: '季节',
  source: { rows: 'VirtualInventoryRep.sql', totals: 'VirtualInventorySum.sql', type: 'IPHONE_Comm' },
  filters: [goodsByCode(), smallKinds, seasons, virtualStates, availableStates],
  bar: [['货品'], ['小类', '季节'], ['虚拟状态', '可用状态']],
  roundsTotals: true,
  frozen: ['FMaterialCode'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    ...pipeline,
    { field: 'FFDFHS', label: '发(非订)货数', total: true },
    { field: 'FYDS', label: '预定数', total: true },
    { field: 'FDQHS', label: '欠(订)货数', total: true },
    ...kindAndSeason,
    ...outcome,
  ],
})
