/*
 * Lists customers' cloth orders as cards, newest form date first. Sharing takes the customer's
 * name from the row, where the entry screen takes it from the header field, and both use the same
 * 'order' text.
 */
import { billDate, byStateAndDate, signed, withPieces } from '@/bill/cloth/cards'
import { billKinds } from '@/bill/kinds'
import { billList, billState, billTotals } from '@/bill/list'
import { sharedAs } from '@/bill/shareTexts'
import { approval, billNumber, customers, dates } from '@/report/filters'
import { aWeekAgo } from '@/utils/dates'

/**
 * The dates start from `aWeekAgo`, a much shorter span than the line report's `getAgoYear`.
 */
export default billList(billKinds.customerOrder3, () => ({
  source: { rows: 'CustomerOrder3_ListRep.sql', totals: 'CustomerOrder3_ListSum.sql', type: 'IPHONE_Bill' },
  filters: [approval(), billNumber('FBillCode'), customers('FClientName'), dates(aWeekAgo)],
  bar: [['状态'], ['单号', '客户'], ['日期']],
  sort: { fields: { 单号: 'FBillCode', 客户: 'FClientName', ...byStateAndDate }, initial: 'FFormDate DESC' },
  totals: billTotals,
  reloadOnShow: true,
  share: sharedAs('order', (row) => row.FClientName),
  card: {
    title: { '客户: ': 'FClientName' },
    lines: [
      { '单号:': 'FBillCode', '单据状态:': billState },
      { '总数量:': withPieces('FTotalNum', 'FTotalPieceNum'), '总金额:': 'FTotalMoney' },
      billDate,
    ],
    folded: signed('备注:'),
  },
}))
