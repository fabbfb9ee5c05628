/*
 * Declares the table of single bills with what each one sold, took in and left owing. The route's
 * dates and customer fill the filters, and the user can't change the customer. The shared daily
 * settings are spread first, so an entry below replaces one of the same name.
 */
import { billNumber, customers, dates, preset } from '@/report/filters'
import { tableReport } from '@/report/table'
import { daily, dailySource, routeDay, signed, summed } from './daily'

export default tableReport(({ param }) => ({
  ...daily,
  title: '销售收款日报详情',
  table: 'saleDetailsDay2',
  headerSort: 'FFormDate DESC',
  source: dailySource('SaleRecMoneyDay'),
  filters: [
    dates(() => routeDay(param('date1')), { to: () => routeDay(param('date2')) }),
    customers('FOrganName', { initial: preset(param('customer')), locked: true, onClear: 'keep', placeholder: '全部' }),
    billNumber('FBillCode'),
  ],
  bar: [['客户'], ['单号'], ['日期']],
  reloadOnShow: true,
  columns: [
    {
      field: 'FBillTime',
      label: '时间',
      // Keeps the first two parts between colons: '09:15:30' becomes '09:15', and null becomes an
      // empty text.
      value: ({ FBillTime }) =>
        String(FBillTime ?? '')
          .split(':', 2)
          .join(':'),
    },
    { field: 'FOrganName', label: '客户' },
    { field: 'FMaterialCodeList', label: '款号' },
    summed('FTotalNum', '单量'),
    signed('FBillMoney', '单额'),
    signed('FRecvMoney', '单收'),
    signed('FDebtMoney', '单欠'),
    { field: 'FBillCode', label: '单号' },
    { field: 'FBillDate', label: '日期' },
  ],
}))
