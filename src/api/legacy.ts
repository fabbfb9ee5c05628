/*
 * Makes a function for each report route out of the route and a list of field names. A call pairs
 * its values with those names by position, puts a mark before some of them and posts the result as
 * a form to the host and port in storage. Logging out uses the same form request without page
 * fields, while the customer query posts an envelope without the form option.
 */
import { storage } from '@/platform/storage'
import { post, type Body, type Options } from '@/utils/request'

// The list of these routes is complete, for screens to come; few are called yet.

/** The reply of an older report route. */
export interface LegacyReply extends Body {
  success?: boolean
  totalCount?: number
  data?: Record<string, unknown>[]
  /** Its first element holds the totals. */
  dataSum?: Record<string, unknown>[]
}

/**
 * Storage is read on each call, so a changed host or port counts from the next request on.
 */
const address = (route: string) => `https://${storage.get('FSaleHost')}:${storage.get('FSalePort')}${route}`

const send = (route: string, form: Body, options?: Options): Promise<LegacyReply> =>
  post(address(route), form, { form: true, ...options })

/** Some values carry a mark of their type in front. */
const marks: Record<string, string> = {
  DateStart: '2_',
  DateEnd: '2_',
  aDateStart: '2_',
  aDateEnd: '2_',
  FusePrice: '1_',
  FPrice: '1_',
}

/**
 * A report route as a function of the page number, the page size and its fields in this order. Its member `until` gives
 * the same function with the signal of a search.
 */
function report(route: string, names = 'dataSource', fixed: Body = {}) {
  // The order of the names is the order of the arguments. As all values are strings, the compiler
  // doesn't notice when two names are swapped; each value would then go out under the wrong field.
  const fields = names.split(' ')
  // The first name decides how the page fields are spelled: "aDateSource aCode" begins with "a"
  // and a capital, which gives `aPageNum`, while "dataSource FOrganCode" gives `pageNum`.
  const [number, size] = /^a[A-Z]/.test(names) ? ['aPageNum', 'aPageSize'] : ['pageNum', 'pageSize']
  const until =
    (signal?: AbortSignal) =>
    (pageNum: number, pageSize: number, ...values: string[]) => {
      // A value left out goes as an empty string, but its mark stays: `DateStart` without a value
      // is sent as "2_", and `FPrice` with "9" as "1_9". Values beyond the last name are dropped.
      // The fixed fields come last and so win over a field of the same name.
      const form = {
        [number!]: String(pageNum),
        [size!]: String(pageSize),
        ...Object.fromEntries(fields.map((name, at) => [name, (marks[name] ?? '') + (values[at] ?? '')])),
        ...fixed,
      }
      return send(`/HYSKP/${route}`, form, { signal, reads: true })
    }
  // The plain function is `until()` without a signal. A search that may be aborted calls, for
  // instance, `getBillList.until(signal)(1, 20, 'db')`.
  return Object.assign(until(), { until })
}

/**
 * Without a list of names the functions from here to `getSupplierList` take one value after the
 * page size, the data source.
 */
export const getBillList = report('select/bill')
export const getColorList = report('select/color')
export const getCustomerList = report('select/customer')
export const getMaterialList = report('select/material')
export const getOutFactoryList = report('select/outFactory')
export const getProduceCenterList = report('select/produceCenter')
export const getSizeList = report('select/size')
export const getStoreList = report('select/store')
export const getStyleList = report('select/style')
export const getSupplierList = report('select/supplier')

/**
 * `FKind` is fixed here, so callers neither pass it nor can change it.
 */
export const getCustomerTotalIncomeList = report('common/customerCheckBill', 'dataSource FOrganCode FOrganName', {
  FKind: '0_0',
})
export const getStoreStockList = report(
  'common/storeStock',
  'dataSource FOrganName FDJGYSName FMaterialName FCalcuItem01',
)
export const getTotalSalesReportList = report('common/totalSalesReport', 'aDateSource aCode')
export const gettotalStockReportList = report('common/totalStockReport', 'aDateSource aCode aDateStart aDateEnd')
/**
 * This route has no data source: the first value after the page size is `aCode`, and passing a
 * source there would shift the code and both dates by one field.
 */
export const getdailySalesReportList = report('common/dailySalesReport', 'aCode aDateStart aDateEnd')
export const getnewReplenishmentReportList = report(
  'common/newReplenishmentReport',
  'aDateSource aKHName aMaterialCode aDateStart aDateEnd',
)
export const getsalesProfitReportList = report('common/salesProfitReport', 'aOrganName aCode aDateStart aDateEnd')
export const getallBalanceList = report(
  'common/allBalance',
  'dataSource FOrganName FMaterialName FRemark DateStart DateEnd',
)
export const getreconciliationList = report(
  'common/reconciliation',
  'dataSource FOrganName FMaterialName FRemark DateStart DateEnd',
)
export const getclothPurchaseBackDetailList = report(
  'common/clothPurchaseBackDetail',
  'FOrganName FMaterialName FOrgan1Name DateStart DateEnd',
)
export const getcustomerSendProductDetailList = report(
  'common/customerSendProductDetail',
  'dataSource ApproveState DJCode CKName KHName HPName DateStart DateEnd',
)
/**
 * The state goes out as `FApproveState` here but as `ApproveState` in the list above; names are
 * sent exactly as spelled.
 */
export const getproductStorageDetailReportList = report(
  'common/productStorageDetailReport',
  'dataSource FApproveState DJCode CKName KHName HPName DateStart DateEnd',
)
export const getproductSaleReturnDetailReportList = report(
  'common/productSaleReturnDetailReport',
  'dataSource DJCode KHName HPName DateStart DateEnd',
)
export const getcutStorageDiffList = report('common/cutStorageDiff', 'FOrganName FMaterialName')
export const getglobalReportList = report('common/globalReport', 'FOrganCode DateStart DateEnd')
export const getprofitReportList = report('common/profitReport', 'FOrganName FMaterialName DateStart DateEnd')
export const getstoreStockDetailList = report('common/storeStockDetail', 'FOrganName FMaterialName')
export const getstoreStockSimpleList = report('common/storeStockSimple', 'FOrganName FMaterialName')
export const getsuppliersDetailList = report('common/suppliersDetail', 'FOrganCode DateStart DateEnd')
export const getsuppliersPriceList = report('common/suppliersPrice', 'dataSource khFName gysFName FusePrice FPrice')

export const logout = (dataSource: string) => send('/HYSKP/login/logout', { dataSource })

/** The first ten customers, from the query route. */
export const getSuppliersCheckBillList = () =>
  post(address('/api/db_query'), {
    datasource: 'main',
    response: 'json',
    list: [
      {
        id: 'main',
        sql: {
          file: 'Customer.sql',
          type: 'IPHONE_Comm',
          page: { type: 1, index: 0, size: 10 },
          rep_params: { $rep_condi$: ' and 1=1' },
        },
      },
    ],
  })
