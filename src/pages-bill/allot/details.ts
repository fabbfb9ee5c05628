/*
 * Builds the table report behind both transfer detail pages. A caller's title, source and frozen
 * columns pass straight through, while its `order` becomes the initial sort and its `columns` are
 * set into a fixed frame. Filters, bar and settings are the same for each caller.
 */
import { styleColumns } from '@/bill/goods/stockReports'
import { approval, billNumber, dates, stores, styles } from '@/report/filters'
import { byStyle } from '@/report/sorts'
import { tableReport } from '@/report/table'
import type { TableReport } from '@/report/types'

/**
 * Here `multiple` is the text 'false', not a boolean, and both warehouse filters share it.
 */
const single = { picker: '/pages-devovi/base/store', params: { multiple: 'false' } } as const

/**
 * Leaves out filters and sorting, so the type checker stops a caller from passing its own.
 */
type Details = Pick<TableReport, 'title' | 'module' | 'table' | 'source' | 'frozen' | 'columns' | 'pageSize'>

/** The lines of transfers. Its `columns` stand between those of the bill and the style, and the remarks. */
export const details = ({ order, columns, ...report }: Details & { order: string }) =>
  tableReport({
    ...report,
    settings: true,
    settingsFirst: ['FCodeEx'],
    filters: [
      billNumber(),
      stores('FOutDepotNameEx', { label: '调出仓库', ...single }),
      stores('FInDepotNameEx', { label: '调入仓库', ...single }),
      styles(),
      approval(),
      dates(undefined, { days: true }),
    ],
    bar: [['状态'], ['单号', '款号'], ['调出仓库', '调入仓库'], ['日期']],
    sort: { fields: byStyle, initial: order },
    columns: [
      { field: 'FApproveStateEx', label: '单据状态', as: 'state' },
      { field: 'FCodeEx', label: '单据编号' },
      { field: 'FOutDepotNameEx', label: '调出仓库' },
      { field: 'FInDepotNameEx', label: '调入仓库' },
      ...styleColumns,
      ...columns,
      { field: 'FFormDateEx', label: '单据日期', as: 'date' },
      { field: 'FDetailRemark', label: '明细备注' },
      { field: 'FMainRemarkEx', label: '整单备注' },
    ],
  })
