/*
 * Reports the lines of gain and loss bills with grids.
 */
import { billKinds } from '@/bill/kinds'
import { gridDetails } from './details'

export default gridDetails(billKinds.profitLoss, {
  title: '损益明细',
  module: '12032003',
  table: 'lossBillDetail',
})
