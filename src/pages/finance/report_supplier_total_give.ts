/*
 * Shows what is owed to suppliers as cards, on the shared `payables` base, each with a line to the
 * supplier's statement.
 */
import { cardReport } from '@/report/cards'
import { statementLine } from './ledgers/links'
import { supplier } from './ledgers/parties'
import { payables } from './ledgers/totals'

/**
 * The picker replaces the list of the filter alone; `statementLine` still gets `supplier`
 * unchanged.
 */
export default cardReport(() => ({
  ...payables({ 供应商: 'FOrganName' }, { picker: '/pages/select/selectSuppiler' }),
  card: {
    title: { '供应商名称: ': 'FOrganName' },
    lines: [
      statementLine(supplier, '/pages/finance/report_supply_info'),
      { '总应付款:': 'FysMoney', '已付金额:': 'FskMoney' },
      { '期末应付:': 'qmyyk', '联系人名:': 'FLinkMan' },
      { '联系电话:': 'FLinkTel' },
    ],
  },
}))
