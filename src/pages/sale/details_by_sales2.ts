/*
 * Shows the lines of shipments 2, without the order-only parts.
 */
import { details2 } from './details2'

export default details2({
  title: '发货2明细',
  module: '18040804',
  table: 'detailsBySales2',
  file: 'CustomerSaleBill2Detail',
})
