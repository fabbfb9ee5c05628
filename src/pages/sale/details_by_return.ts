/*
 * Shows return lines by size, with the warehouse filter matched on FDepotName.
 */
import { stores } from '@/report/filters'
import { details } from './details'

export default details({
  title: '退货明细',
  module: '12042319',
  table: 'detailsByReturn',
  file: 'CustomerSaleReturnBillDetail',
  approvalLabel: '状态',
  fourth: stores('FDepotName'),
})
