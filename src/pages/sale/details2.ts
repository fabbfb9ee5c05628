/*
 * Builds the table of bill lines for the second kind of orders, shipments and returns. Each caller
 * gives a title, module, table name and file name, from which the two SQL file names are formed.
 * Orders alone get a closing filter and three more columns. The table is otherwise the same for
 * all callers.
 */
import { approval, billNumber, closing, customers, dates, stores, styles } from '@/report/filters'
import { byStyle } from '@/report/sorts'
import { tableReport } from '@/report/table'
import type { ReportColumn } from '@/report/types'

interface Details2 {
  title: string
  module: string
  table: string
  /** The name of the report's two files. */
  file: string
  /**
   * Left out for shipments and returns; the type allows no false.
   */
  orders?: true
}

/** The lines of orders, shipments or returns 2: the user chooses the columns. */
export function details2({ title, module, table, file, orders }: Details2) {
  // The same text labels the filter and names it in the bar, so the two can't drift apart. The
  // column heading below stays 审核状态 in both cases.
  const approvalLabel = orders ? '审核状态' : '状态'
  // Gives an empty array when these aren't orders, so that spreading it adds nothing and the
  // columns around it keep their order.
  const ofOrders = (...columns: ReportColumn[]) => (orders ? columns : [])
  // The condition's placeholder is spelled with a capital C for the rows and a small one for the
  // totals; keep each as it is. FTotalNumEx and FTotalMoneyEx take their totals from fields
  // without the Ex.
  return tableReport({
    title,
    module,
    table,
    settings: true,
    settingsFirst: ['FCodeEx'],
    pageSize: 10,
    source: {
      rows: `${file}Rep.Sql`,
      totals: `${file}Sum.Sql`,
      type: 'IPHONE_BILL',
      condition: { rows: '$rep_Condi$', totals: '$rep_condi$' },
    },
    filters: [
      billNumber(),
      customers(),
      stores(),
      styles(),
      approval(approvalLabel),
      ...(orders ? [closing()] : []),
      dates(undefined, { days: true }),
    ],
    bar: [[approvalLabel], ...(orders ? [['结案状态']] : []), ['单号', '款号'], ['客户', '仓库'], ['日期']],
    sort: { fields: byStyle, initial: 'FBillCode ASC', onlyChosen: true },
    frozen: ['FMaterialCode', 'FColorName'],
    columns: [
      { field: 'FApproveStateEx', label: '审核状态', as: 'state' },
      { field: 'FCodeEx', label: '单据编号' },
      { field: 'FOrganNameEx', label: '客户' },
      { field: 'FStoreNameEx', label: '仓库' },
      { field: 'FMaterialCode', label: '款号' },
      { field: 'FMaterialName', label: '款名' },
      { field: 'FColorName', label: '颜色' },
      { field: 'FMUnit', label: '单位' },
      ...ofOrders(
        { field: 'FIsProduceEx', label: '是否生产', as: 'yesNo' },
        { field: 'FuturesFlagEx', label: '是否期货' },
      ),
      { field: 'FPrice', label: '单价', as: 'number' },
      { field: 'FTotalNumEx', label: '总数量', total: 'FTotalNum' },
      { field: 'FTotalMoneyEx', label: '总金额', total: 'FTotalMoney' },
      { field: 'FTRManEx', label: '业务员' },
      { field: 'FHandlerName', label: '经手人' },
      { field: 'FFormDateEx', label: '单据日期', as: 'date' },
      ...ofOrders({ field: 'FDeliveryDateEx', label: '交货日期', as: 'date' }),
      { field: 'FApproverEx', label: '审核人' },
      { field: 'FApproveTimeEx', label: '审核日期', as: 'date' },
      { field: 'FRemark', label: '备注' },
    ],
  })
}
