/*
 * Shows shipment lines by size, with the warehouse filter matched on FDepotName.
 */
import { stores } from '@/report/filters'
import { details } from './details'

export default details({
  title: '发货明细',
  module: '12042237',
  table: 'detailsBySales',
  file: 'CustomerSaleBillDetail',
  approvalLabel: '状态',
  fourth: stores('FDepotName'),
})
