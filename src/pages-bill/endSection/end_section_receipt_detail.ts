/*
 * Reports the lines of end-section receipts with grids, noting delivered and open quantities as
 * numbers.
 */
import { billKinds } from '@/bill/kinds'
import { details } from './details'

export default details(billKinds.endSectionReceipt, {
  module: '42290404',
  table: 'endSectionReceiptDetail',
  noted: [
    { field: 'YJNum', label: '已交数', as: 'number' },
    { field: 'FWJNum', label: '未交数', as: 'number' },
  ],
})
