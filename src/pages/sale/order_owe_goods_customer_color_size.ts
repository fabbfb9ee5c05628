/*
 * Shows what is still owed to customers, by order date, style and colour, with a column for each
 * size.
 */
import { colours, customers, dates, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import { colourName, customer, styleCode, styleName } from './summaries'

/**
 * Shared by the style, customer and colour filters, so changing it here alters how all three
 * match; the date filter isn't affected.
 */
const exact = true

export default tableReport({
  title: '订欠货(客款色码)',
  module: '12047904',
  table: 'orderOweGoodsCustomerColorSize',
  source: {
    rows: 'CustomerOrderBill_MaterialQh2Rep.sql',
    totals: 'CustomerOrderBill_MaterialQh2Sum.sql',
    type: 'IPHONE_Comm',
  },
  filters: [
    styles('FMaterialCode', { exact }),
    customers('FOrganName', { exact }),
    colours('FColorName', { exact }),
    dates(),
  ],
  bar: [['款号', '颜色'], ['客户'], ['日期']],
  frozen: ['FMaterialCode', 'FColorName'],
  columns: [
    { field: 'FFormDate', label: '订货日期' },
    customer,
    styleCode,
    styleName,
    colourName,
    'sizes',
    { field: 'FQhNum', label: '欠货合计', total: true },
  ],
})
