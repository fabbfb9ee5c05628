/*
 * Reports cutting, receipt and issue numbers by style, colour and size, with subtotal rows among
 * the data. When a page is turned, `headedPage` reads it, drops a subtotal standing last and heads
 * a continued group with its subtotal from an earlier page. Rows with FRow equal to 1 are the
 * subtotals.
 */
import { colours, customers, sizes, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import { headedPage, isSubtotal } from './groups'
import './groups.css'

/**
 * Disables the setting of the columns that carry it; partner and style name go without.
 */
const shownAlways = { disabled: true }

export default tableReport({
  title: '裁剪情况报表2',
  module: '49020204',
  table: 'clippingCondition2',
  settings: true,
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
  // Ordinary rows get no tone. The test is the one that `headedPage` uses, so colouring and paging
  // agree on what a subtotal is.
  rowTone: (row) => (isSubtotal(row) ? 'subtotal' : undefined),
  turnedPage: headedPage,
  frozen: ['FMaterialCodeEx'],
  columns: [
    { field: 'FOrganNameEx', label: '往来单位' },
    { field: 'FMaterialCodeEx', label: '款号', setting: shownAlways },
    { field: 'FMaterialNameEx', label: '款名' },
    { field: 'FColorNameEx', label: '颜色', setting: shownAlways },
    { field: 'FSizeName', label: '尺码', setting: shownAlways },
    { field: 'FCutNum', label: '下裁数', total: true, setting: shownAlways },
    { field: 'FRkNum', label: '入库数', total: true, setting: shownAlways },
    { field: 'FQhNum', label: '欠货数', total: true, setting: shownAlways },
    { field: 'FFhNum', label: '发活数', total: true, setting: shownAlways },
    { field: 'FWFNum', label: '未发数', total: true, setting: shownAlways },
  ],
})
