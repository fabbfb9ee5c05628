/*
 * Reports the lines of other receivables by customer. Its card is put together here: item and
 * note, then the two staff names, then the history.
 */
import { customerCard, historyInTurn } from '@/bill/money/cards'
import { byCustomers, moneyLineReport } from '@/bill/money/lists'

export default moneyLineReport({
  title: '其它应收款明细',
  module: '14021502',
  source: { rows: 'OtherReceiptDetailRep.sql', totals: 'OtherReceiptDetailSum.Sql', type: 'IPHONE_Comm' },
  ...byCustomers,
  forgetsSort: true,
  staysOnShow: true,
  card: customerCard(
    { '项目:': 'FItemName', '摘要:': 'FRemark' },
    { '业务员:': 'FTrMan', '经手人:': 'FHandlerName' },
    ...historyInTurn,
  ),
})
