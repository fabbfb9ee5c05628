/*
 * Holds three untitled sections without blocks, so visibleMenu passes on an id and no entries for
 * each one whose show flag is on.
 */
import type { Section } from './entries'

export const desktop: Section[] = [
  { id: 'ImageTotal', flag: '0_1', setting: '图形界面', blocks: [] },
  { id: 'SaleBoard', flag: '0_2', setting: '销售看板', blocks: [] },
  { id: 'SaleRank', flag: '0_3', setting: '销售排行', blocks: [] },
]
