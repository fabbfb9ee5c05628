/*
 * Shows the profit by style as a table, with processing and material cost set against sales.
 * `money` makes the columns for prices and amounts, and `cost` computes the one figure that is put
 * together here from two fields of the row.
 */
import { rounded } from '@/report/cells'
import { datesApart, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import type { ReportColumn } from '@/report/types'
import { edition } from '@/store/login'
import { getAgoYear } from '@/utils/dates'
import { fprice, toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'

/**
 * The same function serves the cells and the total, so both are worked out and rounded alike.
 */
const money = (field: string, label: string, value = rounded(field)): ReportColumn => ({
  field,
  label,
  value,
  total: value,
})
/**
 * `toNumber` comes before the sum because amounts sent as text would be joined: "12" and "8" must
 * give 20, not "128".
 */
const cost = ({ FJGMoney, FJBMoney }: Row) => fprice(toNumber(FJGMoney) + toNumber(FJBMoney))

export default tableReport(() => {
  // Edition 2262 reads 2262_Material2ProfitRep.sql and its Sum twin, other editions the plain
  // names. Rows and totals share the stem, so they can't come from different variants.
  const stem = [2262, 2232].includes(edition()) ? `${edition()}_Material2Profit` : 'Material2Profit'
  return {
    title: '利润报表(款成本)',
    module: '41180004(41170004)',
    table: 'reportProfit',
    headerSort: 'FLRMoney DESC',
    source: { rows: `${stem}Rep.sql`, totals: `${stem}Sum.sql`, type: 'IPHONE_RV' },
    filters: [styles('FMaterialCode', { label: '货品' }), datesApart(getAgoYear)],
    bar: [['货品'], ['日期']],
    frozen: ['FMaterialCode'],
    columns: [
      { field: 'FMaterialCode', label: '货号' },
      { field: 'FMaterialName', label: '货名' },
      { field: 'FXSNum', label: '销量', total: true },
      money('FJGPrice', '加工价'),
      money('FJGMoney', '加工成本'),
      money('FKCBPrice', '材料价'),
      money('FJBMoney', '物料成本'),
      money('FXSPrice', '售价'),
      money('FXSMoney', '销售额'),
      { ...money('cost', '总成本', cost), sorts: false },
      money('FLRMoney', '利润'),
    ],
  }
})
