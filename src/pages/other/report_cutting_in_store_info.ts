/*
 * Compares cut quantities with those put into store, a card for each row.
 */
import { cardReport } from '@/report/cards'
import { styles, suppliers } from '@/report/filters'

/**
 * The goods filter covers both name and number, whichever the picker returns. Sorting is offered
 * by supplier or goods and starts with suppliers in descending order. The list is loaded again
 * when the screen is shown, so it doesn't stay stale after a visit elsewhere.
 */
export default cardReport({
  title: '裁剪入库对比',
  source: { rows: 'CutStorageDiffRep.sql', totals: 'CutStorageDiffSum.sql', type: 'IPHONE_R', begins: '' },
  filters: [
    suppliers('FOrganName', { picker: '/pages/select/selectSuppiler', within: true }),
    styles(['FMaterialName', 'FMaterialCode'], { label: '货品', picker: '/pages/select/selectModel' }),
  ],
  bar: [['供应商', '货品']],
  sort: { fields: { 供应商: 'FOrganName', 货品: 'FMaterialName' }, initial: 'FOrganName DESC' },
  reloadOnShow: true,
  countLabel: '合计笔数:',
  totals: [
    { label: '裁减总数:', field: 'FCJNum' },
    { label: '入库总数:', field: 'FRKNum' },
    { label: '差异总数:', field: 'FCYNum' },
  ],
  card: {
    title: { '供应商名: ': 'FOrganName' },
    lines: [
      { '货品编号:': 'FMaterialCode', '货品名称:': 'FMaterialName' },
      { '颜色名称:': 'FColorName', '裁剪数量:': 'FCJName' },
      { '入库总数:': 'FRKNum', '差异数量:': 'FCYName' },
    ],
  },
})
