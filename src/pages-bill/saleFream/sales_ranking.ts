/*
 * Ranks goods by their sales through the shared ranking table and links each row to the details of
 * its article.
 */
import { goodsByCode } from '@/report/filters'
import { open } from '@/screens/stack'
import { goodsRanking } from './rankings'
import { figure, goods, rankingTable, share } from './rankingTable'

/**
 * Setting `days` to undefined takes back the `days: true` that `boardDates` sets.
 */
export default rankingTable(goodsRanking, {
  picks: [goodsByCode({ label: '款号', column: 'FMaterialName', take: 'FName' })],
  dates: { days: undefined },
  columns: [
    goods,
    figure('FSaleNum', '销售数'),
    figure('FSaleRetNum', '销退数'),
    figure('FNetSaleNum', '净销数'),
    share('FSaleNumRatio', '销售数点比'),
    figure('FSaleMoney', '销售额'),
    figure('FSaleRetMoney', '销退额'),
    figure('FNetSaleMoney', '净销额'),
    share('FSaleMoneyRatio', '净销额点比'),
    {
      field: 'details',
      label: '详情',
      links: {
        // The names of the parameters have to match those that the detail screen reads from its
        // route.
        查看: (row) =>
          open('/pages-bill/saleFream/sales_detail', { modelName: row.FMaterialName, modelCode: row.FMaterialCode }),
      },
    },
  ],
})
