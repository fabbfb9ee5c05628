/*
 * Shows order lines with a column for each size; unlike shipments and returns, they are filtered
 * by colour and closing state and have three more columns.
 */
import { closing, colours } from '@/report/filters'
import { details } from './details'

export default details({
  title: '订货明细',
  module: '12040110',
  table: 'detailsByOrder',
  file: 'CustomerOrderBillDetail',
  approvalLabel: '审核状态',
  closing: closing(),
  fourth: colours(),
  more: [
    { field: 'FDeliveryDateEx', label: '交货日期' },
    { field: 'FIsProduceEx', label: '是否生产', as: 'yesNo' },
    { field: 'FuturesFlagEx', label: '是否期货' },
  ],
})
