/*
 * Shows stock by warehouse as cards, found by warehouse, supplier, goods and colour through an
 * older route.
 */
import { getStoreStockList } from '@/api/legacy'
import { cardReport } from '@/report/cards'
import { dataSource, legacyText, olderRoute } from '@/report/sources'
import type { PickFilter } from '@/report/types'

/** By name, whichever way the picker searches. */
const named = (label: string, picker: PickFilter['picker']): PickFilter => ({
  kind: 'pick',
  label,
  picker,
  // The whole picked row comes in and its FName is kept, so a picker used here must return rows
  // with that field.
  take: ({ FName }) => FName,
  placeholder: '请输入',
})

/**
 * The route takes the data source first, then the four names in this order. As map also hands
 * legacyText an index, an optional second parameter added to that function would change what is
 * sent.
 */
export default cardReport({
  title: '货品分仓库存',
  source: olderRoute(getStoreStockList, ({ 仓库, 供应商, 货品, 颜色 }) => [
    dataSource(),
    ...[仓库, 供应商, 货品, 颜色].map(legacyText),
  ]),
  filters: [
    named('仓库', '/pages/select/selectStore'),
    named('供应商', '/pages/select/selectSuppiler'),
    named('货品', '/pages/select/selectModel'),
    named('颜色', '/pages/select/selectColor'),
  ],
  bar: [
    ['仓库', '供应商'],
    ['货品', '颜色'],
  ],
  reloadOnShow: true,
  totals: [
    { label: '库存匹数:', field: 'FNum02' },
    { label: '进货金额:', field: 'FJHMoney' },
    { label: '销售金额:', field: 'FXSMoney' },
    { label: '入库金额:', field: 'FRKMoney' },
    { label: '库存数量:', field: 'FNum' },
  ],
  card: {
    title: { '仓库名称:': 'FOrganName' },
    lines: [
      { '货品编号:': 'FOrganCode', '货品名称:': 'FMaterialName' },
      { '供应商名:': 'FDJGYSName', '大类:': 'FDName' },
      { '幅宽规格:': 'FCalcuItem02', '小类:': 'FXName' },
      { '库存数量:': 'FNum', '单位:': 'FMUnit' },
    ],
  },
})
