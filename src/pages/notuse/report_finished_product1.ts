/*
 * Shows stock by warehouse and goods as cards, with one total.
 */
import { cardReport } from '@/report/cards'
import { goods, store } from './retired'

/**
 * Rows and totals are asked for under different types, so type is given as a pair here, not as one
 * string.
 */
export default cardReport({
  title: '分仓库存',
  source: { rows: 'MultStoreRep.sql', totals: 'MultStoreSum.sql', type: { rows: 'IPHONE_Comm', totals: 'IPHONE_RII' } },
  filters: [store('FOrganName'), goods],
  bar: [['仓库', '货品']],
  totals: [{ label: '结存:', field: 'FNum' }],
  card: {
    title: { '仓库编号:': 'FOrganCode' },
    lines: [
      { '库名:': 'FOrganName', '款名:': 'FMaterialName' },
      { '款号:': 'FMaterialCode', '单位:': 'FMUnit' },
      { '结存:': 'FNum', '颜色:': 'FCalcuItem02' },
    ],
  },
})
