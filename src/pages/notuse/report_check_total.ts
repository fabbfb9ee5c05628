/*
 * Shows what customers owe as cards, fed by an older server route through `olderRoute`. The label
 * 客户 ties the parts together: the filter, `bar`, the route's arguments and the refusal all use it.
 */
import { getCustomerTotalIncomeList } from '@/api/legacy'
import { cardReport } from '@/report/cards'
import { dataSource, legacyText, olderRoute } from '@/report/sources'
import { picked } from './retired'

export default cardReport({
  title: '客户总应收',
  source: olderRoute(getCustomerTotalIncomeList, ({ 客户 }) => [dataSource(), '', legacyText(客户)]),
  filters: [picked('客户', '/pages-devovi/base/customer')],
  bar: [['客户']],
  // Stops only a search without a customer; for other causes it gives undefined, even if none is
  // picked.
  refuses: ({ 客户 }, cause) => (cause === 'searching' && !客户!.list.length ? '请选择客户' : undefined),
  totals: [
    { label: '应收总金额:', field: 'FysMoney' },
    { label: '收款总金额:', field: 'FskMoney' },
    { label: '期末总余额:', field: 'FqmMoney' },
  ],
  card: {
    title: { '客户名称:': 'FOrganName' },
    lines: [
      { '客户编号：': 'FOrganCode', '应收金额：': 'FysMoney' },
      { '收款金额：': 'FskMoney', '期末余额：': 'FqmMoney' },
      { '联系人：': 'FLinkMan', '联系电话：': 'FLinkTel' },
    ],
  },
})
