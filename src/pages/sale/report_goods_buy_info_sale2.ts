/*
 * Declares the net sales report with a row's colour in front. Rows spell the fields FFHNum and
 * FTHNum but the totals FFhNum and FThNum, so `total` names the field there.
 */
import { colour } from './detailCards'
import { netSales } from './netSales'
import { colourName } from './summaries'

export default netSales({
  title: '净销明细(客款色码)',
  module: '12048003',
  table: 'reportGoodsBuyInfoSale2',
  headerSort: 'FNetSalesNum DESC',
  file: 'CustomerSaleAndReturn2',
  columns: [
    { ...colourName, value: colour },
    { field: 'FFHNum', label: '发货数', total: 'FFhNum' },
    { field: 'FTHNum', label: '退货数', total: 'FThNum' },
    { field: 'FNetSalesNum', label: '净发数', total: true },
  ],
})
