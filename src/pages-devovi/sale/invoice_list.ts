/*
 * Lists shipments and customer returns, both those kept as grids and those kept as rows, with a
 * definition made for each of the four kinds. The kind goes to the server with the query and picks
 * the text for sharing; filters, sorting, totals and card are the same for all.
 */
import { billKinds } from '@/bill/kinds'
import { billList, billState, billTotals, openingDates, openingStates } from '@/bill/list'
import { sharedAs } from '@/bill/shareTexts'
import { moment } from '@/report/cells'
import { billNumber, customers, stores } from '@/report/filters'

/**
 * Kinds are told apart by identity below, so the list must be given these very objects.
 */
const { shipment, customerReturn, shipment2, customerReturn2 } = billKinds

export default billList([shipment, customerReturn, shipment2, customerReturn2], (kind) => {
  // Both return kinds have to be named here: one left out would be shared with the text of a
  // shipment.
  const isReturn = kind === customerReturn || kind === customerReturn2
  return {
    source: {
      rows: 'CustomerSale_ListRep.sql',
      totals: 'CustomerSale_ListSum.Sql',
      type: 'IPHONE_Bill',
      params: { $rep_kind$: kind.kind },
    },
    filters: [openingStates(), billNumber(), customers('FKHName'), stores('FCKName'), openingDates()],
    bar: [['状态'], ['单号', '仓库'], ['客户'], ['日期']],
    sort: {
      fields: { 客户名称: 'FKHName', 单号: 'FCode', 单据状态: 'FApproveState', 单据日期: 'FFormDate' },
      initial: 'FFormDate DESC',
    },
    totals: billTotals,
    card: {
      title: { '客户名称: ': 'FKHName' },
      lines: [
        { '单号:': 'FCode', '单据状态:': billState },
        { '电话:': 'FTel', '传真:': 'FFax' },
        { '地址:': 'FDeliveryAddr' },
        { '仓库:': 'FCKName' },
        { '业务员:': 'ftrman', '经手人:': 'FHandlerName' },
        { '本单数量:': 'FTotalNum', '本单金额:': 'FTotalMoney' },
        { '收款金额:': 'FRecvMoney', '其它金额:': 'FOtherMoney' },
        { '单据日期:': moment('FFormDate') },
        { '本单备注:': 'FRemark' },
      ],
    },
    share: sharedAs(isReturn ? 'return' : 'shipment', (row) => row.FKHName),
  }
})
