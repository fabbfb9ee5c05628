import { details } from './details'

export default details({
  title: '调拨2明细',
  module: '18040704',
  table: 'AllotDetail2',
  settings: 'allotDetail2',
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
    { field: 'FApproveStateEx', label: '单据状态', as: 'state' },
    { field: 'FCodeEx', label: '单据编号' },
    { field: 'FOutDepotNameEx', label: '调出仓库' },
    { field: 'FInDepotNameEx', label: '调入仓库' },
    { field: 'FMaterialCode', label: '款号' },
    { field: 'FMaterialName', label: '款名' },
    { field: 'FCalcuItem02', label: '颜色' },
    { field: 'FMUnit', label: '单位' },
    { field: 'FSpec', label: '规格' },
    { field: 'FPrice', label: '价格', as: 'number' },
    { field: 'FNum', label: '数量', total: true },
    { field: 'FMoney', label: '金额', total: true },
    { field: 'FFormDateEx', label: '单据日期', as: 'date' },
    { field: 'FDetailRemark', label: '明细备注' },
    { field: 'FMainRemarkEx', label: '整单备注' },
  ],
})
