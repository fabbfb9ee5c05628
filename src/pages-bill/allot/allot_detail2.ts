/*
 * Reports transfer lines without size columns, ten rows to a page, on the frame that `details`
 * builds. The kind 3905 goes to the rows query alone; the totals query gets an empty set of
 * parameters.
 */
import { details } from './details'

export default details({
  title: '调拨2明细',
  module: '18040704',
  table: 'allotDetail2',
  pageSize: 10,
  source: {
    rows: 'DepotAllot2BillDetailRep.Sql',
    totals: 'DepotAllot2BillDetailSum.Sql',
    type: 'IPHONE_Bill',
    params: { rows: { $rep_kind$: '3905' }, totals: {} },
  },
  order: 'FCodeEx ASC',
  frozen: ['FMaterialCode', 'FCalcuItem02'],
  columns: [
    { field: 'FCalcuItem02', label: '颜色' },
    { field: 'FMUnit', label: '单位' },
    { field: 'FSpec', label: '规格' },
    { field: 'FPrice', label: '价格', as: 'number' },
    { field: 'FNum', label: '数量', total: true },
    { field: 'FMoney', label: '金额', total: true },
  ],
})
