/*
 * Builds the report that shows the separate lines of end-section bills for one bill kind. Title,
 * source files, store label and column shape are derived from the kind through the helpers in
 * `./kinds`, while the caller supplies the module, the table name and the columns peculiar to its
 * report. The result goes straight to `tableReport`, so a change here reaches the receipt and
 * repair reports alike.
 */
import { goodsStores } from '@/bill/goods/stockLists'
import { styleColumns } from '@/bill/goods/stockReports'
import type { BillKind } from '@/bill/kinds'
import { approval, billNumber, dates, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import type { ReportColumn, TableReport } from '@/report/types'
import { filesOf, hasGrids, storeLabel } from './kinds'

/**
 * An empty `cleared` counts as none, because `details` tests it for truth and then falls back to
 * 'reset'.
 */
interface Details extends Pick<TableReport, 'module' | 'table'> {
  /** The columns between 床次 and the quantities. */
  noted: readonly ReportColumn[]
  /** The order after 清空, where that isn't the first one. */
  cleared?: string
}

/**
 * Both repair reports spread these ahead of their own repaired quantity.
 */
export const repairColumns: ReportColumn[] = [
  { field: 'FRePairGroupName', label: '返修小组' },
  { field: 'FTempText01', label: '返修品级' },
  { field: 'FPcTechnic', label: '返修工艺' },
]

/**
 * With grids the colour is a column of its own, frozen and sortable, and the sizes come before the
 * total. With rows there is one quantity, from another field, and pages of 10. `as const` keeps
 * words such as 'sizes' and 'number' as literal types instead of plain strings.
 */
const byShape = {
  grid: {
    colour: [{ field: 'FColorName', label: '颜色' }],
    quantities: ['sizes', { field: 'FSizeTotalNum', label: '数量', total: true }],
    pageSize: undefined,
  },
  rows: { colour: [], quantities: [{ field: 'FTotalNumEx', label: '数量', as: 'number' }], pageSize: 10 },
} as const

/** The lines of end-section bills of one kind. */
export function details(kind: BillKind, { noted, cleared, ...names }: Details) {
  // The file names follow the same test: a repair with grids reads
  // BackPathRePairStorageDetailRep.Sql, one with rows BackPathRePairStorage2DetailRep.Sql.
  const { colour, quantities, pageSize } = byShape[hasGrids(kind) ? 'grid' : 'rows']
  const store = storeLabel(kind)
  return tableReport({
    ...names,
    settings: true,
    title: `${kind.title}明细`,
    source: { rows: `${filesOf(kind)}DetailRep.Sql`, totals: `${filesOf(kind)}DetailSum.Sql`, type: 'IPHONE_Bill' },
    pageSize,
    filters: [
      billNumber(),
      goodsStores('FPlantName', {
        label: '尾段车间',
        picker: '/pages-bill/endSection/select_workshop',
        onClear: 'keep',
      }),
      goodsStores('FStoreName', { label: store, onClear: 'keep' }),
      styles(),
      approval(),
      dates(undefined, { start: '00:00:01' }),
    ],
    bar: [['状态'], ['单号', '款号'], ['尾段车间', store], ['日期']],
    sort: {
      fields: { 货号: 'FMaterialCode', 货名: 'FMaterialName', ...(hasGrids(kind) && { 颜色: 'FColorName' }) },
      initial: 'FFormDate DESC',
      onClear: cleared ? { order: cleared } : 'reset',
    },
    frozen: ['FMaterialCode', ...colour.map(({ field }) => field)],
    columns: [
      { field: 'FApproveStateEx', label: '单据状态', as: 'state' },
      { field: 'FCodeEx', label: '单据编号' },
      { field: 'FBackPathNameEx', label: '尾段车间' },
      { field: 'FStoreNameEx', label: store },
      ...styleColumns,
      ...colour,
      { field: 'FBedOrder', label: '床次' },
      ...noted,
      ...quantities,
      { field: 'FFormDateEx', label: '单据日期', as: 'date' },
      { field: 'FApproveTimeEx', label: '审核日期', as: 'date' },
      { field: 'FRemark', label: '备注' },
    ],
    settingsFirst: ['FCodeEx', 'FFormDateEx', 'FApproveStateEx', 'FApproveTimeEx'],
  })
}
