/*
 * Serves one list for four kinds of bill: gain and loss and opening stock, each with grids or with
 * rows. Filters, sorting, totals and card are common to them; the query files and the $rep_kind$
 * parameter depend on the kind.
 */
import { byNumberStateAndDate, goodsStores, history } from '@/bill/goods/stockLists'
import { billKinds } from '@/bill/kinds'
import { billList, billTotals, openingDates, openingStates } from '@/bill/list'
import { stateByCode } from '@/report/cells'
import { billNumber } from '@/report/filters'

const { profitLoss, openingStock, profitLoss2, openingStock2 } = billKinds

const gridFiles = { rows: 'Init_ProfitAndLoss_ListRep.sql', totals: 'Init_ProfitAndLoss_ListSum.Sql' }
const rowFiles = { rows: 'Init_ProfitAndLoss2_ListRep.Sql', totals: 'Init_ProfitAndLoss2_ListSum.Sql' }

/**
 * The files go by entry, not by kind: a kind whose entry equals that of profitLoss reads
 * gridFiles, and the others read rowFiles. A new kind with its own entry would thus get rowFiles.
 */
export default billList([profitLoss, openingStock, profitLoss2, openingStock2], ({ kind, entry }) => ({
  source: { ...(entry === profitLoss.entry ? gridFiles : rowFiles), type: 'IPHONE_Bill', params: { $rep_kind$: kind } },
  filters: [openingStates(), billNumber('FBillCode'), goodsStores('FStorageName'), openingDates()],
  bar: [['状态'], ['单号', '仓库'], ['日期']],
  sort: { fields: { 仓库: 'FStorageName', ...byNumberStateAndDate }, initial: 'FFormDate DESC' },
  totals: billTotals,
  card: {
    title: { '仓库: ': 'FStorageName' },
    lines: [
      { '单号:': 'FBillCode', '单据状态:': stateByCode },
      { '数量:': 'FTotalNum', '金额:': 'FTotalMoney' },
      ...history(),
    ],
  },
}))
