/*
 * Declares one list for two kinds of transfer bill. The function passed to `billList` takes the
 * kind, and the kind's number in `$rep_kind$` is all that differs: both kinds read the same two
 * SQL files and share filters, sorting and card. The warehouse names in `bar` are the very labels
 * given to the filters, so a label changed in one place has to change in the other.
 */
import { billKinds } from '@/bill/kinds'
import { billList, billState, billTotals, openingDates, openingStates } from '@/bill/list'
import { moment } from '@/report/cells'
import { billNumber, stores } from '@/report/filters'

/**
 * Spread into both warehouse filters, so they open the same picker. It sends no parameters, unlike
 * the detail reports' picker.
 */
const picker = { picker: '/pages-bill/endSection/select_store', params: {} } as const

export default billList([billKinds.transfer, billKinds.transfer2], (kind) => ({
  source: {
    rows: 'StoreAllotBill_ListRep.sql',
    totals: 'StoreAllotBill_ListSum.Sql',
    type: 'IPHONE_Bill',
    params: { $rep_kind$: kind.kind },
  },
  filters: [
    openingStates(),
    billNumber(),
    stores('FOutStoreName', { label: '调出仓库', ...picker }),
    stores('FInStoreName', { label: '调入仓库', ...picker }),
    openingDates(),
  ],
  bar: [['状态'], ['单号'], ['调出仓库', '调入仓库'], ['日期']],
  sort: {
    fields: {
      调出仓名: 'FOutStoreName',
      调入仓名: 'FInStoreName',
      单号: 'FCode',
      单据状态: 'FApproveState',
      单据日期: 'FFormDate',
    },
    initial: 'FFormDate DESC',
  },
  totals: billTotals,
  card: {
    title: { '单号: ': 'FCode' },
    lines: [
      { '制单人:': 'FUpbuilder', '单据状态:': billState },
      { '调出仓库:': 'FOutStoreName', '调入仓库:': 'FInStoreName' },
      { '数量:': 'FTotalNum', '金额:': 'FTotalMoney' },
      { '单据日期:': moment('FFormDate') },
      { '制单日期:': moment('FUpbuildTime') },
      { '审核人:': 'FApprover' },
      { '审核日期:': moment('FApproveTime') },
      { '本单备注:': 'FRemark' },
    ],
  },
}))
