/*
 * Shows the totals of `processPlant`, with the detail report's route handed to `plantTotal`. The
 * entries after the spread take the place of its own.
 */
import { processPlant, subtitle } from '@/pages/finance/ledgers/parties'
import { plantTotal } from '@/pages/finance/ledgers/totals'
import { tableReport } from '@/report/table'

export default tableReport(() => ({
  ...plantTotal(processPlant, 'SecProcessCheckBill', '/pages-bill/secProcess/sec_process_detail'),
  title: '二次工艺总账',
  module: subtitle(42610004, processPlant),
  table: 'secProcessTotal',
  settings: true,
}))
