/*
 * Shows cloth sales as cards, with the rows and the totals each read by their own SQL file.
 */
import { cardReport } from '@/report/cards'
import { goods, orDashes, picked, stockTotals, store, supplier, today } from './retired'

/**
 * The label holds a non-breaking space, so the bar takes it from colour.label; a retyped name with
 * a plain space wouldn't match.
 */
const colour = picked('颜\u00a0色', '/pages/select/selectColor')

/**
 * The spread keeps the shared date filter but replaces its bounds with 1900-01-01 and 9999-12-31,
 * which span practically all dates.
 */
export default cardReport({
  title: '布料销售单明细',
  source: { rows: 'CustomerOrderDetailRep.sql', totals: 'CustomerOrderDetailSum.sql', type: 'IPHONE_RII' },
  // Supplier, colour and 快速选择 aren't sent to the server.
  filters: [
    store('FCkName'),
    supplier,
    goods,
    colour,
    { ...today, from: () => '1900-01-01', to: () => '9999-12-31' },
    { kind: 'wheel', label: '快速选择', options: () => ['今天', '昨天', '本月', '本年'], waits: true, onClear: 'keep' },
  ],
  bar: [['仓库', '供应商'], ['货品', colour.label], ['日期'], ['快速选择']],
  // Of these the file fills only the quantity.
  totals: stockTotals.map((total) => (total.field === 'FNum' ? total : { ...total, field: () => 0 })),
  card: {
    title: { '仓库名称:': orDashes('FOrganName') },
    lines: [
      { '货品编号:': 'FOrganCode', '货品名称:': 'FMaterialName' },
      { '供应商名:': 'FDJGYSName', '大类名称:': 'FDName' },
      { '幅宽规格:': orDashes('FCalcuItem02'), '小类名称:': orDashes('FXName') },
      { '库存数量:': 'FNum', '单位:': 'FMUnit' },
    ],
  },
})
