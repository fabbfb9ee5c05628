/*
 * Declares the order execution report by style, across customers. It therefore has no customer
 * column or filter and sorts by FMaterialCode at first.
 */
import { styles } from '@/report/filters'
import { orderExecution, orderFigures, orderState, orderStates, tracer } from './orderExecution'
import { styleCode, styleName } from './summaries'

export default orderExecution({
  title: '订单执行(款)',
  table: 'reportOrderExecutionInfoCustomer5',
  file: 'CustomerOrderBillExecute5',
  sort: 'FMaterialCode DESC',
  filters: [styles(), orderStates],
  bar: [['状态'], ['款号']],
  columns: [styleCode, styleName, tracer, orderState, ...orderFigures],
})
