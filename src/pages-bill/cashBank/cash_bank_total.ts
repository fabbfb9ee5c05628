/*
 * Reports money in, money out and the balance of each cash or bank account. The same `account`
 * party gives the module its subtitle, one filter its name and the last columns their link to the
 * detail statement. Bank and opening bank are filters with pickers of their own.
 */
import { statementColumns } from '@/pages/finance/ledgers/links'
import { account, named, subtitle } from '@/pages/finance/ledgers/parties'
import { datesApart } from '@/report/filters'
import { tableReport } from '@/report/table'
import { getMinDate } from '@/utils/dates'

/**
 * The first load sorts by account name descending, but clearing the sort gives the same field
 * ascending. `getMinDate` is passed as a function, not called here.
 */
export default tableReport(() => ({
  title: '现金银行总账',
  module: subtitle(14011203, account),
  table: 'cashBankTotal',
  settings: true,
  settingsFirst: ['FBankName'],
  source: { rows: 'CashBankInAndOutAccChkRep.Sql', totals: 'CashBankInAndOutAccChkSum.Sql', type: 'IPHONE_COMM' },
  filters: [
    named({ label: '银行', column: 'FBankName', list: { picker: '/pages-bill/cashBank/select_bank' } }),
    named(account),
    named({
      label: '开户行',
      column: 'FOpeningAccBank',
      list: { picker: '/pages-bill/cashBank/select_open_acc_bank' },
    }),
    datesApart(getMinDate, { days: true }),
  ],
  bar: [['银行', '账户'], ['开户行'], ['日期']],
  sort: {
    fields: {
      账户: 'FAccName',
      银行: 'FBankName',
      开户行: 'FOpeningAccBank',
      总进账: 'FInMoney',
      总支出: 'FOutMoney',
      余额: 'FEndMoney',
    },
    initial: 'FAccName DESC',
    onClear: { order: 'FAccName ASC' },
  },
  frozen: ['FAccName'],
  columns: [
    { field: 'FAccName', label: '账户' },
    { field: 'FBankName', label: '银行' },
    { field: 'FOpeningAccBank', label: '开户行' },
    { field: 'FInMoney', label: '总进账', total: true },
    { field: 'FOutMoney', label: '总支出', total: true },
    { field: 'FEndMoney', label: '余额', total: true },
    ...statementColumns(account, '/pages-bill/cashBank/cash_bank_detail'),
  ],
}))
