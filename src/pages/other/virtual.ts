/*
 * Holds the filters and column groups that the virtual inventory tables spread into their own
 * definitions. The small kinds come from a query, while the other choices are fixed lists. A
 * change to a group reaches each table that uses it.
 */
import { query } from '@/api/comm'
import { fromList } from '@/report/filters'
import type { ReportColumn } from '@/report/types'

/** What the three reports of the virtual inventory share. */
export const smallKinds = fromList('小类', 'FSKindName', (asker) =>
  query('GetSmallKindList.Sql', 'IPHONE_Comm', { $rep_condi$: ' and 1=1' }, asker),
)
/**
 * The reports repeat this label in their bar and as their season setting, so it must be changed
 * there too.
 */
export const seasons = fromList('季节', 'FSeasonName', ['春', '夏', '秋', '冬'])
export const virtualStates = fromList('虚拟状态', 'FXnkcStateName', ['有库存', '无库存', '负库存'])
export const availableStates = fromList('可用状态', 'FKykcStateName', ['库存充足', '库存平衡', '库存不足'])

/**
 * The order here is the order on screen, as the tables spread the group in place.
 */
export const pipeline: ReportColumn[] = [
  { field: 'FYCCS', label: '预裁', total: true },
  { field: 'FCJS', label: '裁剪', total: true },
  { field: 'FSHS', label: '送货', total: true },
  { field: 'FSCYS', label: '生产余数', total: true },
  { field: 'FWCS', label: '未裁', total: true },
  { field: 'FKCS', label: '库存数', total: true },
  { field: 'FKYKCS', label: '可用库存', total: true },
  { field: 'FXSS', label: '已销售', total: true },
]

export const kindAndSeason: ReportColumn[] = [
  { field: 'FSKindName', label: '小类' },
  { field: 'FSeasonName', label: '季节' },
]

export const outcome: ReportColumn[] = [
  { field: 'FXNKCS', label: '虚拟库存', total: true },
  { field: 'FXnkcStateName', label: '虚拟状态' },
  { field: 'FKykcStateName', label: '可用状态' },
]
