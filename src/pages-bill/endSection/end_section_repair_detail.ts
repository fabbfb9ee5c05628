/*
 * Reports the lines of end-section repairs with grids, adding repaired quantity and unit to the
 * shared columns.
 */
import { billKinds } from '@/bill/kinds'
import { details, repairColumns } from './details'

export default details(billKinds.endSectionRepair, {
  module: '42291405',
  table: 'endSectionRepairDetail',
  noted: [
    ...repairColumns,
    { field: 'FRePairNum', label: '返修数量', as: 'number' },
    { field: 'FMUnit', label: '单位' },
  ],
})
