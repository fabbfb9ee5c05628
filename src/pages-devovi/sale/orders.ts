import type { BillKind } from '@/bill/kinds'
import { billList, billState, billTotals } from '@/bill/list'
import { sharedAs } from '@/bill/shareTexts'
import { moment } from '@/report/cells'
import { approval, billNumber, closing, customers, dates, salesmen, stores } from '@/report/filters'
import { aWeekAgo } from '@/utils/dates'

/** The lists of both kinds of customer order. */
export const orderList = (kind: BillKind, salesman: string) =>
  billList(kind, () => ({
    source: {
      rows: 'CustomerOrder_listRep.sql',
      totals: 'CustomerOrder_ListSum.Sql',
      type: 'IPHONE_Bill',
      params: { rows: { $rep_kind$: kind.kind }, totals: { $rep_Kind$: kind.kind } },
    },
    filters: [
      approval('审核状态'),
      closing('ISNULL(f_m.FClosed,0)'),
      billNumber('f_m.FCode'),
      customers('k_h.FName'),
      stores('c_k.FName'),
      salesmen('b_ry.FName'),
      dates(aWeekAgo, { column: 'f_m.FFormDate' }),
    ],
    bar: [['审核状态'], ['结案状态'], ['单号', '仓库'], ['客户', '业务员'], ['日期']],
    sort: {
      fields: { 客户名称: 'FClientName', 单号: 'FCode', 单据状态: 'FApproveState', 单据日期: 'FFormDate' },
      initial: 'FFormDate DESC',
    },
    totals: billTotals.map(({ label, field }) => ({ label, field })),
    card: {
      title: { '客户名称: ': 'FClientName' },
      lines: [
        { '单号:': 'FCode', '单据状态:': billState },
        { '仓库:': 'FStoreName' },
        { '业务员:': salesman, '经手人:': 'FHandlerName' },
        { '本单数量:': 'FTotalNum', '本单金额:': 'FTotalMoney' },
        { '预付金额:': 'FYSMoney', '其它金额:': 'FOtherMoney' },
        { '单据日期:': moment('FFormDate') },
        { '本单备注:': 'FRemark' },
      ],
    },
    share: sharedAs('order', (row) => row.FKHName),
    reloadOnShow: true,
  }))
