/*
 * Lists shipments and returns of cloth by the piece. Both kinds read the same two files and share
 * filters, sorting and card; the kind only sets the condition that separates their rows and the
 * wording used when a bill is shared.
 */
import { billDate, byStateAndDate, signed, withPieces } from '@/bill/cloth/cards'
import { billKinds } from '@/bill/kinds'
import { billList, billState, billTotals } from '@/bill/list'
import { sharedAs } from '@/bill/shareTexts'
import { approval, billNumber, customers, dates, stores } from '@/report/filters'
import { aWeekAgo } from '@/utils/dates'

/**
 * With a kind number of 5, say, `ends` would be FKind=5. Without it the two lists would ask the
 * shared files for the same rows. Sharing takes the customer from the row, whereas the entry
 * screen takes him from the bill.
 */
export default billList([billKinds.shipment3, billKinds.customerReturn3], (kind) => ({
  source: {
    rows: 'CustomerSale3_ListRep.sql',
    totals: 'CustomerSale3_ListSum.Sql',
    type: 'IPHONE_Bill',
    ends: `FKind=${kind.kind}`,
  },
  filters: [
    approval(),
    billNumber('FBillCode'),
    customers('FClientName', { placeholder: '请输入' }),
    stores('FStoreName', { placeholder: '请输入' }),
    dates(aWeekAgo),
  ],
  bar: [['状态'], ['单号', '仓库'], ['客户'], ['日期']],
  sort: { fields: { 客户名称: 'FKHName', 单号: 'FCode', ...byStateAndDate }, initial: 'FFormDate DESC' },
  totals: billTotals,
  reloadOnShow: true,
  share: sharedAs(kind === billKinds.shipment3 ? 'shipment' : 'return', (row) => row.FClientName),
  card: {
    title: { '客户名称: ': 'FClientName' },
    lines: [
      { '单号:': 'FBillCode', '单据状态:': billState },
      { '仓库:': 'FStoreName', '业务员:': 'FTRMan' },
      { '联系人:': 'FLinkMan', '电话:': 'FTel' },
      { '总数量:': withPieces('FTotalNum', 'FTotalNum02'), '总金额:': 'FTotalMoney' },
      { '收款金额:': 'FRecvMoney', '其它金额:': 'FOtherMoney' },
      billDate,
    ],
    folded: [{ '送货地址:': 'FDeliveryAddr' }, { '收款账户:': 'FRecvAccName' }, ...signed('本单备注:')],
  },
}))
