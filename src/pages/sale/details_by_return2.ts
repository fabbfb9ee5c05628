/*
 * Shows the lines of returns 2, without the order-only parts.
 */
import { details2 } from './details2'

export default details2({
  title: '退货2明细',
  module: '18040904',
  table: 'detailsByReturn2',
  file: 'CustomerSaleReturn2Detail',
})
