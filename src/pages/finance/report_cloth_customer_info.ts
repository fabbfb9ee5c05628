/*
 * Shows a customer's statement as cards, passing the route and the closing lines of each card to
 * `statementCards`.
 */
import { cardReport } from '@/report/cards'
import { customerStatement, statementCards } from './ledgers/statements'

/**
 * A remark "a" with `bz` "b" reads "a(b)"; without `bz` the brackets go too.
 */
export default cardReport((route) =>
  statementCards(customerStatement, route, {
    picker: '/pages/select/selectSingleCustomer',
    lastLines: [
      { '货品数量:': 'FNum', '已收金额:': 'FSFMoney' },
      { '货品金额:': 'FMoney', '结欠金额:': 'FXJMoney' },
      { '备注:': ({ FRemark, bz }) => `${FRemark ?? ''}${bz ? `(${bz})` : ''}` },
    ],
  }),
)
