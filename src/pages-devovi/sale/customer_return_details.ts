/*
 * Reports customer returns line by line, on the base of clothDetails.
 */
import { cardReport } from '@/report/cards'
import { getAgoDay, getAgoYear } from '@/utils/dates'
import { between } from '@/utils/sql'
import { auditLines, clothDetails, clothLines } from './clothDetails'

export default cardReport(() => ({
  ...clothDetails,
  title: '退货3明细',
  module: '22030504',
  source: {
    rows: 'RawMaterialSaleReturnDetailRep.sql',
    totals: 'RawMaterialSaleReturnDetailSum.sql',
    type: 'IPHONE_BL',
    // The report has no date filter, so its range is set here. The getter works out the days at
    // each read, and the stored object never holds stale ones.
    get ends() {
      return between('FFormDate', `${getAgoYear()} 00:00:00`, `${getAgoDay()} 23:59:59`)
    },
  },
  card: {
    title: { '客户名称: ': 'FOrganName' },
    lines: [...clothLines, { '其他金额:': 'FOtherMoney', '信用额度:': 'FCreditLimit' }],
    folded: [{ '业务员:': 'FTRMan' }, ...auditLines],
  },
}))
