/*
 * Builds two table reports on the lines of stock bills, one for bills with grids and one for bills
 * with rows. A page passes its bill kind and its names; of the kind only the code is used, as the
 * query parameter $rep_Kind$, so one pair of files serves gain and loss as well as opening stock.
 * The grid report lists its columns itself, while the row report takes them from pricedRows. Both
 * end with the same filters.
 */
import { pricedRows, storeColumn, styleColumns, supplierColumn } from '@/bill/goods/stockReports'
import type { BillKind } from '@/bill/kinds'
import { approval, billNumber, dates, stores, styles, suppliers } from '@/report/filters'
import { byStyle } from '@/report/sorts'
import { tableReport } from '@/report/table'
import type { TableReport } from '@/report/types'

/**
 * What a page has to supply. Both builders spread it first, so a key they set themselves would win
 * over it.
 */
type Names = Pick<TableReport, 'title' | 'module' | 'table'>

/**
 * Route of the store picker in both reports; the grid report also passes multiple as the text
 * 'false'.
 */
const picker = '/pages-devovi/base/store'
/**
 * Built once and spread into both reports, so a change here alters the two. The start time given
 * is one second past midnight.
 */
const lastFilters = [styles(), approval(), dates(undefined, { start: '00:00:01' })]

/** The lines of gain and loss or of opening stock with grids: a row for each colour of a style. */
export const gridDetails = ({ kind }: BillKind, names: Names) =>
  tableReport({
    ...names,
    settings: true,
    source: {
      rows: 'Init_ProfitAndLossDetailRep.Sql',
      totals: 'Init_ProfitAndLossDetailSum.Sql',
      type: 'IPHONE_Bill',
      params: { $rep_Kind$: kind },
    },
    filters: [billNumber(), stores('FStoreName', { picker, params: { multiple: 'false' } }), ...lastFilters],
    bar: [['状态'], ['单号'], ['仓库', '款号'], ['日期']],
    sort: { fields: byStyle, initial: 'FMaterialCode,FColorName DESC', onlyChosen: true },
    frozen: ['FMaterialCode', 'FColorName'],
    columns: [
      { field: 'FApproveStateEx', label: '单据状态', as: 'state' },
      { field: 'FCodeEx', label: '单据编号' },
      { field: 'FStoreNameEx', label: '仓库' },
      ...styleColumns,
      { field: 'FColorName', label: '颜色' },
      { field: 'FMUnit', label: '单位' },
      'sizes',
      { field: 'FPrice', label: '价格', as: 'number', beforeSizesWhenFrozen: true },
      { field: 'FSizeTotalNum', label: '数量', total: true },
      { field: 'FSizeTotalMoney', label: '金额', total: true },
      { field: 'FFormDateEx', label: '单据日期', as: 'date' },
      { field: 'FRemark', label: '备注' },
    ],
    settingsFirst: ['FCodeEx'],
  })

/** The same for the bills with rows. */
export const rowDetails = ({ kind }: BillKind, names: Names) =>
  tableReport({
    ...names,
    settings: true,
    ...pricedRows([storeColumn, supplierColumn]),
    source: {
      rows: 'Init_ProfitAndLoss2DetailRep.Sql',
      totals: 'Init_ProfitAndLoss2DetailSum.Sql',
      type: 'IPHONE_Bill',
      params: { $rep_Kind$: Number(kind) },
    },
    filters: [billNumber(), suppliers('FSupplierName'), stores('FStorageName', { picker, params: {} }), ...lastFilters],
    bar: [['状态'], ['单号', '款号'], ['仓库', '供应商'], ['日期']],
  })
