/*
 * Reports shipments line by line on the base of clothDetails, adding a date filter.
 */
import { cardReport } from '@/report/cards'
import { dates } from '@/report/filters'
import { getAgoYear } from '@/utils/dates'
import { auditLines, clothDetails, clothLines } from './clothDetails'

/**
 * Keys after the spread replace the shared ones, so filters and bar spread them again before
 * adding the date. Both need it: one declares the filter, the other places it.
 */
export default cardReport({
  ...clothDetails,
  title: '发货3明细',
  module: '22030404',
  source: { rows: 'RawMaterialSaleDetailRep.sql', totals: 'RawMaterialSaleDetailSum.sql', type: 'IPHONE_BL' },
  filters: [...clothDetails.filters, dates(getAgoYear)],
  bar: [...clothDetails.bar, ['日期']],
  card: {
    title: { '客户名称:': 'FOrganName' },
    lines: [...clothLines, { '其他金额:': 'FOtherMoney', '联系人:': 'FLinkMan' }],
    folded: [
      { '业务员:': 'FTRMan' },
      { '电话:': 'FTel', '信用额度:': 'FCreditLimit' },
      { '收货地址:': 'FDeliveryAddr' },
      ...auditLines,
    ],
  },
})
