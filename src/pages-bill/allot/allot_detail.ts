/*
 * Reports the lines of transfers with a column block for sizes. It gives `details` just what sets
 * this report apart: its SQL files, order, frozen columns and the columns in the middle of the
 * table.
 */
import { details } from './details'

export default details({
  title: '调拨明细',
  module: '12031707',
  table: 'allotDetail',
  source: {
    rows: 'DepotAllotBillDetailRep.Sql',
    totals: 'DepotAllotBillDetailSum.Sql',
    type: 'IPHONE_Bill',
    condition: '$rep_Condi$',
  },
  order: 'FMaterialCode,FColorName DESC',
  frozen: ['FMaterialCode', 'FColorName'],
  columns: [
    { field: 'FColorName', label: '颜色' },
    { field: 'FMUnit', label: '单位' },
    'sizes',
    { field: 'FPrice', label: '价格', as: 'number', beforeSizesWhenFrozen: true },
    { field: 'FSizeTotalNum', label: '数量', total: true },
    { field: 'FSizeTotalMoney', label: '金额', total: true },
  ],
})
