/*
 * Shows a table that follows each style from cutting and sewing to finished and virtual stock. The
 * style and date filters feed two SQL files, one for the rows and one for the totals. A link in
 * the last column opens the details of a row.
 */
import { datesApart, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import { open } from '@/screens/stack'
import { getAgoYear } from '@/utils/dates'

/**
 * The details page gets the whole row as JSON text in info, so a field renamed in the query can
 * affect that page as well. Every column but the number, the name and the link carries a total.
 */
export default tableReport({
  title: '生产销售全局报表',
  module: '42281804',
  table: 'reportAllTotal',
  settings: true,
  hidesAll: true,
  source: { rows: 'ProductAndSellGlobalRep.sql', totals: 'ProductAndSellGlobalSum.sql', type: 'IPHONE_RV' },
  filters: [styles('FMaterialCode', { label: '货品', exact: true }), datesApart(getAgoYear)],
  bar: [['货品'], ['日期']],
  sort: 'FMaterialCode DESC',
  frozen: ['FMaterialCode'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FMaterialName', label: '货名' },
    { field: 'QC', label: '期初数量', total: true },
    { field: 'CJKC', label: '裁剪未发', total: true },
    { field: 'FZKC', label: '缝制未交', total: true },
    { field: 'WDKC', label: '尾段未出', total: true },
    { field: 'ZZKC', label: '本厂库存', total: true },
    { field: 'WXKC', label: '外发未送', total: true },
    { field: 'CPDR', label: '外厂库存', total: true },
    { field: 'LJJX', label: '累计净发', total: true },
    { field: 'SY', label: '损溢数量', total: true },
    { field: 'CPKC', label: '成品库存', total: true },
    { field: 'TJS', label: '虚拟调节', total: true },
    { field: 'XYKC', label: '虚拟库存', total: true },
    {
      field: 'action',
      label: '操作',
      links: { 查看详情: (row) => open('/pages/info/report_all_total_info', { info: JSON.stringify(row) }) },
    },
  ],
})
