/*
 * Ranks customers by month through the shared ranking table, with pickers for customer and article
 * above the dates.
 */
import { customers, goodsByCode } from '@/report/filters'
import { customerRanking } from './rankings'
import { figure, goods, rankingTable, share } from './rankingTable'

/**
 * `ending` makes the file of the grand totals end in "_ExecTemp.sql" instead of the default
 * "_ExecTemp.Sql".
 */
export default rankingTable(customerRanking, {
  picks: [customers('FOrganName', { exact: true }), goodsByCode({ label: '款号' })],
  ending: 'sql',
  columns: [
    { field: 'FOrganName', label: '客户' },
    { field: 'FYear', label: '年份' },
    { field: 'FMonth', label: '月份' },
    goods,
    figure('FTotalSaleNum', '销售数量'),
    figure('FTotalSaleMoney', '销售金额'),
    share('FSaleNumRatio2', '销售占比'),
    share('FSaleMoneyRatio2', '销额占比'),
  ],
})
