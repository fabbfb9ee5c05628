/*
 * Declares the daily sales report by customer, from the earlier debt through sales, returns and
 * receipts to the closing balance. Tapping a customer or a date opens a further page for that
 * customer.
 */
import { customers, dates } from '@/report/filters'
import { tableReport } from '@/report/table'
import type { OpenReport, Tone } from '@/report/types'
import { open } from '@/screens/stack'
import { getAgoDay } from '@/utils/dates'
import type { Row } from '@/utils/rows'
import { daily, dailySource, signed, summed } from './daily'

/**
 * The days come from the report's filter and not from the tapped row, so the next page covers the
 * same range.
 */
function customerAndDays({ FOrganName }: Row, { values }: OpenReport) {
  const [date1, date2] = values.日期!.list
  return { customer: FOrganName, date1, date2 }
}

/**
 * Here a positive number is the bad one: 120 gives bad, -5 gives undone and 0 gives good.
 */
function balanceTone({ FQmMoney }: Row): Tone {
  const owed = Number(FQmMoney)
  return owed > 0 ? 'bad' : owed < 0 ? 'undone' : 'good'
}

export default tableReport({
  ...daily,
  table: 'saleDetailsDay',
  headerSort: 'FDebtMoney ASC',
  source: dailySource('SaleRecMoneyDayTotal'),
  filters: [customers(), dates(getAgoDay, { days: true })],
  bar: [['客户'], ['日期']],
  frozen: ['FOrganName'],
  totalsHead: (count) => ['合计:', `${count}笔`],
  columns: [
    {
      field: 'FOrganName',
      label: '客户',
      // This page takes its values as one JSON text under options; the date column passes them as
      // separate parameters.
      tap: (row, report) =>
        open('/pages-devovi/sale/sales_manage_day', { options: JSON.stringify(customerAndDays(row, report)) }),
    },
    { ...signed('FSqMoney', '上欠'), totalTone: undefined },
    summed('FSaleNum', '销数'),
    summed('FSaleMoney', '销额'),
    summed('FSaleRetNum', '销退数'),
    summed('FSaleRetMoney', '销退额'),
    summed('FTotalNum', '净销数'),
    signed('FBillMoney', '净销额'),
    signed('FRecvMoney', '实收'),
    signed('FDebtMoney', '单欠'),
    { ...summed('FQmMoney', '期末'), value: (row) => row.FQmMoneyRemark, tone: balanceTone, totalTone: balanceTone },
    {
      field: 'FFormDate',
      label: '日期',
      tap: (row, report) => open('/pages-devovi/sale/sales_details_day2', customerAndDays(row, report)),
    },
  ],
})
