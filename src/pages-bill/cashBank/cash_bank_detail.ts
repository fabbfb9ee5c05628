import { account, subtitle } from '@/pages/finance/ledgers/parties'
import { oneParty, period, shareChosen } from '@/pages/finance/ledgers/statements'
import { tempTable } from '@/report/sources'
import { tableReport } from '@/report/table'

/** Without an account it shows and shares the movements of all. */
export default tableReport((route) => ({
  title: '现金银行明细对账',
  module: subtitle(14011103, account),
  table: 'cashBankDetail',
  settings: true,
  settingsFirst: ['FBillDate', 'FBillCode', 'FBillKind'],
  source: {
    prepare: tempTable('xjyhmxdz', 'CashBankInAndOutDetailAccChk_ExecTmp.sql', 'IPHONE_COMM'),
    rows: 'CashBankInAndOutDetailAccChkRep.Sql',
    totals: 'CashBankInAndOutDetailAccChkSum.sql',
    type: 'IPHONE_COMM',
  },
  filters: [
    { ...oneParty(account, route, (values) => shareChosen(account, values)), placeholder: '请选择账户' },
    period(route),
  ],
  bar: [['账户'], ['日期']],
  frozen: ['FAccName'],
  columns: [
    { field: 'FBankName', label: '银行名称' },
    { field: 'FAccName', label: '账户' },
    { field: 'FOpeningAccBank', label: '开户行' },
    { field: 'FBillCode', label: '单据编号' },
    { field: 'FBillDate', label: '单据日期', as: 'date' },
    { field: 'FBillKind', label: '单据类型' },
    { field: 'FSqMoney', label: '上期金额', total: true },
    { field: 'FBqMoney', label: '本期金额', total: true },
    { field: 'FQmMoney', label: '期末金额', total: true },
    { field: 'FComeGoOrganName', label: '往来单位' },
    { field: 'FRemark', label: '备注' },
  ],
}))
