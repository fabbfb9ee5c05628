import { approval, billNumber, colours, dates, stores, styles } from '@/report/filters'
import { byStyle } from '@/report/sorts'
import type { ReportColumn, TableReport } from '@/report/types'

/** What the line reports of transfers, receipts, returns and counts share. */

export const styleColumns: ReportColumn[] = [
  { field: 'FMaterialCode', label: '款号' },
  { field: 'FMaterialName', label: '款名' },
]

/** The filters on delivered goods, but for the days. */
export const deliveryFilters = [billNumber(), stores('FStoreName', { exact: true }), styles(), colours(), approval()]

export const deliveryBar = [['状态'], ['单号', '款号'], ['仓库', '颜色'], ['日期']]

export const delivered = { filters: [...deliveryFilters, dates(undefined, { days: true })], bar: deliveryBar }

interface GridWords {
  party: string
  clerk: string
  /** The entries of the column settings behind 单位, as far as their order isn't the table's. */
  lastSettings: readonly string[]
}

/** Grids that a centre or factory has delivered: a row for each colour of a style. */
export const deliveredGrids = ({ party, clerk, lastSettings }: GridWords) =>
  ({
    ...delivered,
    frozen: ['FMaterialCode', 'FColorName'],
    columns: [
      { field: 'FApproveStateEx', label: '审核状态', as: 'state' },
      { field: 'FCodeEx', label: '单据编号' },
      { field: 'FFormDateEx', label: '单据日期', as: 'date' },
      { field: 'FPlantNameEx', label: party },
      { field: 'FStoreNameEx', label: '仓库' },
      ...styleColumns,
      { field: 'FColorName', label: '颜色' },
      'sizes',
      { field: 'FMUnit', label: '单位' },
      { field: 'FTotalNumEx', label: '总数量', total: 'FSizeTotalNum' },
      { field: 'FTotalMoneyEx', label: '总金额', total: 'FSizeTotalMoney' },
      { field: 'FTRManEx', label: clerk },
      { field: 'FApproverEx', label: '审核人' },
      { field: 'FApproveTimeEx', label: '审核日期', as: 'date' },
      { field: 'FRemark', label: '备注' },
    ],
    settingsFirst: [
      ...['FCodeEx', 'FFormDateEx', 'FApproveStateEx', 'FApproveTimeEx', 'FApproverEx', 'FPlantNameEx'],
      ...['FStoreNameEx', 'FMaterialCode', 'FMaterialName', 'FColorName', 'FMUnit', ...lastSettings],
    ],
  }) satisfies Partial<TableReport>

export const supplierColumn: ReportColumn = { field: 'FSupplierName', label: '供应商' }
export const storeColumn: ReportColumn = { field: 'FStorageName', label: '仓库' }

/** The rows of bills with prices; `clerk` is what their salesman is called, where they have one. */
export const pricedRows = (parties: readonly ReportColumn[], clerk?: string) =>
  ({
    pageSize: 10,
    sort: { fields: byStyle, initial: 'FBillCode ASC' },
    frozen: ['FMaterialCode', 'FCalcuItem02'],
    columns: [
      { field: 'FApproveStateName', label: '单据状态', as: 'state' },
      { field: 'FBillCode', label: '单据编号' },
      ...parties,
      ...styleColumns,
      { field: 'FCalcuItem02', label: '颜色' },
      { field: 'FMUnit', label: '单位' },
      { field: 'FSpec', label: '规格' },
      { field: 'FPrice', label: '价格', as: 'number' },
      { field: 'FNum', label: '数量', total: true },
      { field: 'FMoney', label: '金额', total: true },
      ...(clerk ? [{ field: 'FTrMan', label: clerk }] : []),
      { field: 'FFormDate', label: '单据日期', as: 'date' },
      { field: 'FApproveTime', label: '审核日期', as: 'date' },
      { field: 'FRemark', label: '备注' },
    ],
    settingsFirst: ['FBillCode'],
  }) satisfies Partial<TableReport>
