/*
 * Shows what one customer bought and returned by article, colour and size, within the chosen
 * dates.
 */
import { tableReport } from '@/report/table'
import { eq } from '@/utils/sql'
import { boardDates, quantities, totalsHead, type } from './board'

/**
 * The route's `customer` is both the title and the fixed condition on FOrganName, so the caller
 * passes the customer's name and not a key.
 */
export default tableReport(({ param }) => ({
  title: param('customer'),
  source: {
    rows: 'CustomerMaterial2DetailNetSaleRep.sql',
    totals: 'CustomerMaterial2DetailNetSaleSum.sql',
    type,
    begins: 'AND 1=1',
    ends: eq('FOrganName', param('customer')),
  },
  filters: [boardDates()],
  bar: [['日期']],
  buttons: false,
  totalsHead,
  roundsTotals: true,
  columns: [
    { field: 'FMaterialName', label: '货品' },
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FColorName', label: '颜色' },
    { field: 'FSizeName', label: '尺码' },
    ...quantities,
    { field: 'FStockNum', label: '库存数', total: true },
  ],
}))
