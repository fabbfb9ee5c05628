/*
 * Declares the order execution report broken down by customer, style, colour and size. It lists
 * its quantity columns itself, each with a total, instead of spreading `orderFigures`, and has
 * neither the state column nor the state filter. `bar` spreads the five filters over three groups
 * by label.
 */
import { colours, customers, sizes, styles } from '@/report/filters'
import { orderDates, orderExecution, tracer } from './orderExecution'
import { colourName, customer, styleCode, styleName } from './summaries'

export default orderExecution({
  title: '订单执行(客款色码)',
  module: '12045904(41100004)',
  table: 'reportOrderExecutionInfoCustomer2',
  file: 'CustomerOrderBillExecute',
  sort: 'FOrderBillCode DESC',
  filters: [customers(), styles(), colours(), sizes(), orderDates],
  bar: [['客户', '款号'], ['颜色', '尺码'], ['日期']],
  columns: [
    customer,
    styleCode,
    { field: 'FFinishRate', label: '完成率' },
    { field: 'FOrderBillCode', label: '单号' },
    styleName,
    colourName,
    { field: 'FSizeName', label: '尺码' },
    tracer,
    { field: 'FFhNum', label: '发货数', total: true },
    { field: 'FNum', label: '订货数', total: true },
    { field: 'FThNum', label: '退货数', total: true },
    { field: 'FQdNum', label: '弃订数', total: true },
    { field: 'FDeliverDate', label: '交货日期' },
  ],
})
