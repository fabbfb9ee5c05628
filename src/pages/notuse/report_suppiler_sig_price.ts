/*
 * Shows suppliers' goods prices as cards, fetched through an older route that takes its arguments
 * by position. The two price limits are typed as text, checked before the search and then sent
 * after goods and supplier.
 */
import { getsuppliersPriceList } from '@/api/legacy'
import { cardReport } from '@/report/cards'
import { dataSource, legacyText, olderRoute } from '@/report/sources'
import type { FilterValues, TextFilter } from '@/report/types'
import { goods, orDashes, stockTotals, supplier, today } from './retired'

/**
 * These labels name the filters, key their values and fill a bar row; their order is also that of
 * the route's last two arguments.
 */
const limits = ['前单价', '后单价']
const price = (label: string): TextFilter => ({ kind: 'text', label, initial: { list: ['0'] }, onClear: 'reset' })
/**
 * An empty list counts as 0, but an emptied text stays empty and is refused below.
 */
const pricesOf = (values: FilterValues) => limits.map((label) => String(values[label]!.list[0] ?? 0).trim())

export default cardReport({
  title: '供应商货品单价',
  // The route takes no dates.
  source: olderRoute(getsuppliersPriceList, (values) => [
    dataSource(),
    legacyText(values.货品),
    legacyText(values.供应商),
    ...pricesOf(values),
  ]),
  filters: [supplier, goods, ...limits.map(price), today],
  bar: [['供应商', '货品'], limits, ['日期']],
  // Both limits must pass: '12', '0.5' and '.5' do, while '', '5.' and '-1' don't.
  refuses: (values) => (pricesOf(values).every((text) => /^\d*\.?\d+$/.test(text)) ? undefined : '单价只能输入数字'),
  totals: stockTotals,
  card: {
    title: { '仓库名称:': 'FOrganName' },
    lines: [
      { '货品编号：': orDashes('FOrganCode'), '货品名称：': orDashes('FMaterialName') },
      { '供应商名：': orDashes('FDJGYSName'), '大类：': orDashes('FDName') },
      { '幅宽规格：': orDashes('FCalcuItem02'), '小类：': orDashes('FXName') },
      { '库存数量：': orDashes('FNum'), '单位：': orDashes('FMUnit') },
    ],
  },
})
