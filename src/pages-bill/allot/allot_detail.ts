import { details } from './details'

export default details({
  title: '调拨明细',
  module: '12031707',
  table: 'AllotDetail',
  settings: 'allotDetail',
  source: {
    rows: 'DepotAllotBillDetailRep.Sql',
    totals: 'DepotAllotBillDetailSum.Sql',
    type: 'IPHONE_Bill',
    condition: '$rep_Condi$',
  },
  order: 'FMaterialCode,FColorName DESC',
  frozen: ['FMaterialCode', 'FColorName'],
  columns: [
    { field: 'FApproveStateEx', label: '单据状态', as: 'state' },
    { field: 'FCodeEx', label: '单据编号' },
    { field: 'FOutDepotNameEx', label: '调出仓库' },
    { field: 'FInDepotNameEx', label: '调入仓库' },
    { field: 'FMaterialCode', label: '款号' },
    { field: 'FMaterialName', label: '款名' },
    { field: 'FColorName', label: '颜色' },
    { field: 'FMUnit', label: '单位' },
    'sizes',
    { field: 'FPrice', label: '价格', as: 'number', beforeSizesWhenFrozen: true },
    { field: 'FSizeTotalNum', label: '数量', total: true },
    { field: 'FSizeTotalMoney', label: '金额', total: true },
    { field: 'FFormDateEx', label: '单据日期', as: 'date' },
    { field: 'FDetailRemark', label: '明细备注' },
    { field: 'FMainRemarkEx', label: '整单备注' },
  ],
})
