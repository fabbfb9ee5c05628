/*
 * Reports the lines of end-section repairs with rows, totalling the repaired quantity; 清空 puts the
 * oldest first.
 */
import { billKinds } from '@/bill/kinds'
import { details, repairColumns } from './details'

export default details(billKinds.endSectionRepair2, {
  module: '42291301',
  table: 'endSectionRepairDetail2',
  noted: [...repairColumns, { field: 'FRePairNum', label: '返修数量', total: true }],
  cleared: 'FFormDate ASC',
})
