/*
 * Declares the order execution report by customer whose rows also carry two dates beside the
 * shared figures. It starts with the latest FFormDate, and `bar` refers to the filters by their
 * labels.
 */
import { customers } from '@/report/filters'
import { orderDates, orderExecution, orderFigures, orderState, orderStates, tracer } from './orderExecution'
import { customer } from './summaries'

export default orderExecution({
  title: '订单执行(客批)',
  table: 'reportOrderExecutionInfoCustomer',
  file: 'CustomerOrderBillExecute2',
  sort: 'FFormDate DESC',
  filters: [customers(), orderStates, orderDates],
  bar: [['状态'], ['客户'], ['日期']],
  columns: [
    customer,
    tracer,
    orderState,
    ...orderFigures,
    { field: 'FHFFormDate', label: '订货日期' },
    { field: 'FFormDate', label: '单据日期' },
  ],
})
