/*
 * Declares the stock report with sizes across and, below its table, a view of the chosen style.
 * Two refs say whether that view and its names are shown: actions in the sheet flip them and
 * `below` reads them. They are made inside the callback, so each call has its own pair.
 */
import { h, ref, type Ref } from 'vue'
import { colours, goodsByCode, stores } from '@/report/filters'
import { tempTable } from '@/report/sources'
import { tableReport } from '@/report/table'
import type { Action, OpenReport } from '@/report/types'
import ChosenStyle from './ChosenStyle.vue'
import { pivot } from './pivot'

/** What shows under the table decides how long its page is, so it is searched again. */
const toggle = (what: string, shown: Ref<boolean>): Action => ({
  label: `${shown.value ? '隐藏' : '显示'}${what}`,
  // The flag flips before the search, which has to find the new state. The label is fixed when
  // `sheet` runs, so it turns only with the next call.
  tap({ search }) {
    shown.value = !shown.value
    return search()
  },
})

export default tableReport(() => {
  const table = pivot('结存')
  const [pictures, names] = [ref(true), ref(false)]
  return {
    ...table,
    title: '成品库存(按尺码横排)',
    module: '12039404',
    table: 'inventorySize',
    settings: true,
    source: {
      prepare: tempTable('Material2StoreSp', 'Material2StoreSizePivotExecTmp.Sql', 'IPHONE_Comm'),
      rows: 'Material2StoreSizePivotRep.sql',
      totals: 'Material2StoreSizePivotSum.sql',
      type: 'IPHONE_Comm',
      sizeLists: {
        prepare: ['$rep_TotalSizeList$', '$rep_SizeList$'],
        rows: ['$rep_SumSizeList$'],
        totals: ['$rep_SumSizeList$'],
      },
    },
    filters: [stores(), goodsByCode(), colours()],
    bar: [['仓库', '货品'], ['颜色']],
    // This replaces the `sheet` spread from `table`, whose actions would be lost if they weren't
    // repeated here.
    sheet: () => [...table.sheet(), toggle('货品图片', pictures), toggle('货品图片款号名称', names)],
    // Of several chosen goods only the first is shown.
    below: ({ report }: { report: OpenReport }) => {
      const [chosen] = report.values.货品!.rows ?? []
      return chosen && pictures.value ? h(ChosenStyle, { chosen, named: names.value }) : null
    },
  }
})
