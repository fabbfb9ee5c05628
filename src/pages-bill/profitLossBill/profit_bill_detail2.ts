/*
 * Reports the lines of opening stock bills with rows.
 */
import { billKinds } from '@/bill/kinds'
import { rowDetails } from './details'

export default rowDetails(billKinds.openingStock2, {
  title: '货品期初2明细',
  module: '18010401(18030504)',
  table: 'profitBillDetail2',
})
