/*
 * Declares the order execution report by customer and style, sorted by customer name at first. It
 * filters by state but not by date, and takes its quantities from `orderFigures`.
 */
import { customers, styles } from '@/report/filters'
import { orderExecution, orderFigures, orderState, orderStates, tracer } from './orderExecution'
import { customer, styleCode, styleName } from './summaries'

export default orderExecution({
  title: '订单执行(客款)',
  table: 'reportOrderExecutionInfoCustomer3',
  file: 'CustomerOrderBillExecute3',
  sort: 'FOrganName DESC',
  filters: [customers(), styles(), orderStates],
  bar: [['状态'], ['客户', '款号']],
  columns: [customer, styleCode, orderState, tracer, styleName, ...orderFigures],
})
