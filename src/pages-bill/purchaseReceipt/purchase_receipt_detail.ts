/*
 * Reports the lines of cloth receipts or returns as cards headed by the material. The page
 * parameter kind chooses between the two, which differ in title, module and the FKind condition;
 * queries, filters and card are common to them.
 */
import { billDate, byStateAndDate, bySupplier, colourIn, signed, withPieces } from '@/bill/cloth/cards'
import { billState, billTotals } from '@/bill/list'
import { cardReport } from '@/report/cards'
import { material } from '@/report/cells'
import { approval, billNumber, dates, stores, styles } from '@/report/filters'
import { getAgoYear } from '@/utils/dates'

/**
 * The number only ends up inside the text of the condition, while the page parameter is compared
 * as text.
 */
const receipts = { kind: 6001, title: '采购入库明细', module: '22030204' }
const returns = { kind: 6002, title: '采购退货明细', module: '22030304' }

export default cardReport(({ param }) => {
  // Only the exact text '6002' chooses returns; a missing or different value gives receipts. kind
  // is split off so that just title and module are spread into the report.
  const { kind, ...heading } = param('kind') === '6002' ? returns : receipts
  return {
    ...heading,
    source: {
      rows: 'PurchasingStorage3DetailRep.sql',
      totals: 'PurchasingStorage3DetailSum.sql',
      type: 'IPHONE_BL',
      ends: `FKind=${kind}`,
    },
    filters: [
      approval(),
      billNumber('FBillCode'),
      bySupplier,
      stores(),
      styles('FMaterialCode', { label: '货号' }),
      dates(getAgoYear),
    ],
    bar: [['状态'], ['单号', '供应商'], ['货号', '仓库'], ['日期']],
    sort: {
      fields: { 单号: 'FBillCode', 供应商: 'FSupplierName', 仓库: 'FStoreName', ...byStateAndDate },
      initial: 'FBillCode DESC',
    },
    totals: billTotals,
    card: {
      title: { '货品: ': material },
      lines: [
        { '单号:': 'FBillCode', '单据状态:': billState },
        { '仓库:': 'FStoreName', '供应商:': 'FSupplierName' },
        { '业务员:': 'FTRMan', '单价:': 'FPrice' },
        { '总数量:': withPieces('FUseNum002', 'FNum02'), '颜色:': colourIn('FColorName') },
        { '总金额:': 'FMoney', '其他金额:': 'FOtherMoney' },
        billDate,
      ],
      folded: signed('本单备注:'),
    },
  }
})
