/*
 * Reports the lines of opening stock bills with grids.
 */
import { billKinds } from '@/bill/kinds'
import { gridDetails } from './details'

export default gridDetails(billKinds.openingStock, {
  title: '货品期初明细',
  module: '12031308',
  table: 'profitBillDetail',
})
