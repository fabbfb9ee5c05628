/*
 * Shows a supplier's statement as cards, the counterpart of the customer's, with its own picker
 * and closing lines.
 */
import { cardReport } from '@/report/cards'
import { statementCards, supplierStatement } from './ledgers/statements'

/**
 * `FRemark` and `bz` are joined by a space, and a null in either becomes empty text.
 */
export default cardReport((route) =>
  statementCards(supplierStatement, route, {
    picker: '/pages/select/selectSingleSuppiler',
    lastLines: [
      { '货品数量:': 'FNum', '已付金额 :': 'FSFMoney' },
      { '货品金额:': 'FMoney', '结欠金额 :': 'FXJMoney' },
      { '货品金额:': 'FMoney', '备注 :': ({ FRemark, bz }) => `${FRemark ?? ''} ${bz ?? ''}` },
    ],
  }),
)
