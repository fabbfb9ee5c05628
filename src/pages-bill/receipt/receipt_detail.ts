/*
 * Reports the lines of money receipts as customer cards.
 */
import { customerCard, historyInTurn } from '@/bill/money/cards'
import { byCustomers, moneyLineReport } from '@/bill/money/lists'

/**
 * The entries of historyInTurn are spread between the staff and the remark, so the remark stays
 * last.
 */
export default moneyLineReport({
  title: '收款单明细',
  module: '14020802',
  source: { rows: 'ReceiptDetailRep.sql', totals: 'ReceiptDetailSum.Sql', type: 'IPHONE_Comm' },
  ...byCustomers,
  forgetsSort: true,
  staysOnShow: true,
  card: customerCard(
    { '项目:': 'FItemName', '项目类型:': 'FItemType' },
    { '业务员:': 'FTrMan', '经手人:': 'FHandlerName' },
    ...historyInTurn,
    { '摘要:': 'Fremark' },
  ),
})
