import { colours, customers, sizes, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import { headedPage, isSubtotal } from './groups'
import './groups.css'

export default tableReport({
  title: '裁剪情况报表2',
  module: '49020204',
  table: 'ClippingCondition2',
  settings: 'clippingCondition2',
  source: { rows: 'CuttingConditionRep.Sql', totals: 'CuttingConditionSum.Sql', type: 'IPHONE_COMM' },
  filters: [
    customers('FOrganName', {
      label: '往来单位',
      picker: '/pages-devovi/select/selectBtype2',
      params: { multiple: false },
    }),
    styles(),
    colours(),
    sizes(),
  ],
  bar: [
    ['往来单位', '款号'],
    ['颜色', '尺码'],
  ],
  sort: { fields: { 货号: 'FMaterialCode', 货名: 'FMaterialName' }, initial: 'FOrganName DESC' },
  rowTone: (row) => (isSubtotal(row) ? 'subtotal' : undefined),
  turnedPage: headedPage,
  frozen: ['FMaterialCodeEx'],
  columns: [
    { field: 'FOrganNameEx', label: '往来单位' },
    { field: 'FMaterialCodeEx', label: '款号', locked: true },
    { field: 'FMaterialNameEx', label: '款名' },
    { field: 'FColorNameEx', label: '颜色', locked: true },
    { field: 'FSizeName', label: '尺码', locked: true },
    { field: 'FCutNum', label: '下裁数', total: true, locked: true },
    { field: 'FRkNum', label: '入库数', total: true, locked: true },
    { field: 'FQhNum', label: '欠货数', total: true, locked: true },
    { field: 'FFhNum', label: '发活数', total: true, locked: true },
    { field: 'FWFNum', label: '未发数', total: true, locked: true },
  ],
})
