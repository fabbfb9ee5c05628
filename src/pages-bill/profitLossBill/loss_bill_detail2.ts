/*
 * Reports the lines of gain and loss bills with rows.
 */
import { billKinds } from '@/bill/kinds'
import { rowDetails } from './details'

export default rowDetails(billKinds.profitLoss2, {
  title: '损益2明细',
  module: '18030704',
  table: 'lossBillDetail2',
})
