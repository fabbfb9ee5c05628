/*
 * Shows the lines of orders 2, with the order-only filter and columns.
 */
import { details2 } from './details2'

export default details2({
  title: '订货2明细',
  module: '46050101',
  table: 'detailsByOrder2',
  file: 'CustomerOrderBill2Detail',
  orders: true,
})
