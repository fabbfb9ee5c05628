/*
 * Declares the lists of end-section receipts and repairs, with grids or with rows. `billList` gets
 * a map from route number to bill kind and a function that turns the kind into a list; only the
 * source files differ between kinds, through `filesOf`.
 */
import { byNumberStateAndDate, goodsStores, history } from '@/bill/goods/stockLists'
import { billKinds } from '@/bill/kinds'
import { billList, billTotals, openingStates } from '@/bill/list'
import { stateByCode } from '@/report/cells'
import { billNumber, dates } from '@/report/filters'
import { getAgoMonth } from '@/utils/dates'
import { filesOf } from './kinds'

/** Bills with grids and bills with rows share their kinds, so the route names the latter with a leading 2. */
const kinds = {
  890002: billKinds.endSectionReceipt,
  890003: billKinds.endSectionRepair,
  2890002: billKinds.endSectionReceipt2,
  2890003: billKinds.endSectionRepair2,
}

/**
 * A receipt with rows reads BackPathIntoStorage2_ListRep.Sql, one with grids the same name without
 * the 2. The month-ago date is passed as a function, so it isn't fixed when the module loads.
 */
export default billList(kinds, (kind) => ({
  source: { rows: `${filesOf(kind)}_ListRep.Sql`, totals: `${filesOf(kind)}_ListSum.Sql`, type: 'IPHONE_Bill' },
  filters: [
    openingStates(),
    billNumber(),
    goodsStores('FOrgan2Name'),
    dates(() => getAgoMonth(1), { start: '00:00:01' }),
  ],
  bar: [['状态'], ['单号', '仓库'], ['日期']],
  sort: { fields: { 仓库: 'FStorageName', ...byNumberStateAndDate }, initial: 'FFormDate DESC' },
  totals: billTotals,
  card: {
    title: { '尾段车间: ': 'FBackPathName' },
    lines: [
      { '单号:': 'FBillCode', '单据状态:': stateByCode },
      { '仓库:': 'FStoreName', '数量:': 'FTotalNum' },
      ...history(),
    ],
  },
}))
