import { approval, billNumber, customers, dates, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import type { Filter, ReportColumn, TableReport } from '@/report/types'
import type { Row } from '@/utils/rows'

interface Details {
  title: string
  module: string
  table: string
  /** The name of the report's two files. */
  file: string
  approvalLabel: string
  /** 颜色 or 仓库 */
  fourth: Filter
  closing?: Filter
  /** Further columns, which orders have. */
  more?: readonly ReportColumn[]
}

/** For replies without a quantity: the sum of all sizes, including those that have no column here. */
const quantity = (row: Row) =>
  row.FSizeTotalNum ??
  Object.entries(row).reduce((sum, [field, value]) => (/^FSIZE_/i.test(field) ? sum + Number(value) : sum), 0)

/** The lines of orders, shipments or returns: a row for each style and colour of a bill, a column for each size. */
export const details = ({ title, module, table, file, approvalLabel, fourth, closing, more = [] }: Details) =>
  tableReport({
    title,
    module,
    table,
    source: {
      rows: `${file}Rep.sql`,
      totals: `${file}Sum.sql`,
      type: 'IPHONE_BILL',
      condition: '$rep_Condi$',
    },
    filters: [
      billNumber(),
      customers(),
      styles(),
      fourth,
      approval(approvalLabel, 'FApproveFlag'),
      ...(closing ? [closing] : []),
      dates(),
    ],
    bar: [[approvalLabel], ...(closing ? [[closing.label]] : []), ['单号', '款号'], ['客户', fourth.label], ['日期']],
    frozen: ['FMaterialCode', 'FColorName'],
    columns: [
      { field: 'FCodeEx', label: '单据编号' },
      { field: 'FFormDateEx', label: '单据日期' },
      { field: 'FOrganNameEx', label: '客户' },
      { field: 'FStoreNameEx', label: '仓库' },
      { field: 'FTotalNumEx', label: '本单数量', as: 'number' },
      { field: 'FTotalMoneyEx', label: '本单金额', as: 'number' },
      ...more,
      { field: 'FMaterialCode', label: '款号' },
      { field: 'FMaterialName', label: '款名' },
      { field: 'FColorName', label: '颜色' },
      'sizes',
      { field: 'FPrice', label: '单价', as: 'number' },
      { field: 'FSizeTotalNum', label: '合计数量', value: quantity, total: true },
      { field: 'FSizeTotalMoney', label: '合计金额', total: true },
      { field: 'FMUnit', label: '单位' },
      { field: 'FTRManEx', label: '业务员' },
      { field: 'FHandlerName', label: '经手人' },
      { field: 'FApproveStateEx', label: '审核状态', as: 'state' },
      { field: 'FApproverEx', label: '审核人' },
      { field: 'FApproveTimeEx', label: '审核日期' },
      { field: 'FRemark', label: '备注' },
    ],
  } satisfies TableReport)
