/*
 * Declares the order execution report by customer alone. Without style columns it needs no style
 * filter, just those for customer and state.
 */
import { customers } from '@/report/filters'
import { orderExecution, orderFigures, orderState, orderStates, tracer } from './orderExecution'
import { customer } from './summaries'

export default orderExecution({
  title: '订单执行(客)',
  table: 'reportOrderExecutionInfoCustomer4',
  file: 'CustomerOrderBillExecute4',
  sort: 'FOrganName DESC',
  filters: [customers(), orderStates],
  bar: [['状态'], ['客户']],
  columns: [customer, tracer, orderState, ...orderFigures],
})
