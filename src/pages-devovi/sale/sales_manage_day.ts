/*
 * Declares the daily table of sales bills, with a column for each way to pay. Route options fill
 * the customer and day filters. A tap on the number of a bill that moved goods opens a popup,
 * which loads that bill's lines and totals.
 */
import { query } from '@/api/comm'
import { customers, datesApart, preset } from '@/report/filters'
import { tableReport } from '@/report/table'
import { popUp } from '@/report/table/popUp'
import { recordIn } from '@/screens/params'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { daily, dailySource, routeDay, summed } from './daily'

/**
 * The position is part of the column name: 现金 reads FReceiveType0 and 其他支付 FReceiveType5.
 * Reordering the labels would put them over the wrong money.
 */
const waysToPay = ['现金', '微信', '支付宝', '刷卡', '转账', '其他支付']
/** Shipments and returns. */
const kindsWithGoods = [2, 3]

const showGoods = (bill: Row) =>
  popUp(async () => {
    // Rows and totals go through the same bill key, so the sums belong to the lines shown.
    const ask = (file: string) => query(file, 'IPHONE_Comm', { $rep_Key$: quoted(bill.FFormKey) })
    // Both queries run at once. The totals are the first row of their answer, undefined if it is
    // empty.
    const [rows, [totals]] = await Promise.all([
      ask('GetSaleRetBillMaterialListRep.Sql'),
      ask('GetSaleRetBillMaterialListSum.Sql'),
    ])
    return {
      heading: { '客户:': bill.FOrganName, '单号:': bill.FBillCode },
      columns: [
        { field: 'FMaterialCode', label: '货号' },
        { field: 'FMaterialName', label: '货名' },
        summed('FNum', '数量'),
        { field: 'FPrice', label: '单价', as: 'number' },
        summed('FMoney', '金额'),
      ],
      rows,
      totals,
    }
  })

export default tableReport(({ params }) => {
  // The customer's type isn't known here, so anything but a text counts as no customer.
  const { customer, date1, date2 } = recordIn(params.options)
  return {
    ...daily,
    source: dailySource('SalesManagementDaily'),
    filters: [
      customers('FOrganName', { initial: preset(typeof customer === 'string' ? customer : '') }),
      datesApart(() => routeDay(date1), { to: () => routeDay(date2), days: true }),
    ],
    bar: [['客户'], ['日期']],
    frozen: ['FBillKindName'],
    columns: [
      { field: 'FBillKindName', label: '类型' },
      {
        field: 'FBillCode',
        label: '单号',
        tap: showGoods,
        // Number() lets the kind match as 2 or as '2'.
        tappable: (row) => kindsWithGoods.includes(Number(row.FBillKind)),
      },
      { field: 'FBillDate', label: '日期' },
      { field: 'FOrganName', label: '客户' },
      summed('FTotalNum', '单量'),
      summed('FTotalMoney', '单额'),
      summed('FRecMoney', '实收'),
      summed('FDebtMoney', '单欠'),
      summed('FOtherOddMoney', '其他(含抹零)'),
      summed('FOddMoney', '抹零'),
      ...waysToPay.map((label, at) => summed(`FReceiveType${at}`, label)),
    ],
  }
})
