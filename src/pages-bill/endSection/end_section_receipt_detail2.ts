/*
 * Reports the lines of end-section receipts with rows, totalling delivered and open quantities; 清空
 * orders by bill code.
 */
import { billKinds } from '@/bill/kinds'
import { details } from './details'

export default details(billKinds.endSectionReceipt2, {
  module: '42290213',
  table: 'endSectionReceiptDetail2',
  noted: [
    { field: 'FYJNum', label: '已交数', total: true },
    { field: 'FWJNum', label: '未交数', total: true },
  ],
  cleared: 'FBillCode ASC',
})
