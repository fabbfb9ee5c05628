/*
 * Shows ordered, shipped, returned and owed quantities for each style. A tap on the style number
 * opens a pop-up with the quantities owed by colour and size.
 */
import { query } from '@/api/comm'
import { styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import { popUp, sumOf } from '@/report/table/popUp'
import { loadSizes } from '@/report/table/sizes'
import type { Row } from '@/utils/rows'
import { eq } from '@/utils/sql'
import { colourName, styleCode, styleName } from './summaries'

const type = 'IPHONE_Comm'

const showSizes = (style: Row) =>
  popUp(async () => {
    // The size lists must be loaded before the query, which needs them as parameters, while the
    // columns from the same call show its results.
    const { columns, lists } = await loadSizes()
    // Limits the pop-up to the tapped style by its key, so the table's rows must carry
    // FMaterialKey even though no column shows it.
    const $rep_condi$ = `and ${eq('FMaterialKey', String(style.FMaterialKey))}`
    // The overall figure joins the sizes so that it gets a sum in the same way; the colour stays
    // outside, above the word 合计.
    const figures = [...columns, { field: 'FQhNum', label: '欠货合计' }]
    return {
      heading: { '款号:': style.FMaterialCode, '款名:': style.FMaterialName },
      columns: [colourName, ...figures.map((column) => ({ ...column, total: sumOf(column.field) }))],
      rows: await query('CustomerOrderBill_MaterialQhDetailRep.sql', type, { ...lists, $rep_condi$ }),
      totalsHead: ['合计'],
    }
  })

export default tableReport({
  title: '订欠货(客款)',
  module: '42720001(12023904)',
  table: 'orderOweGoodsCustomer',
  source: { rows: 'CustomerOrderBill_MaterialQhRep.sql', totals: 'CustomerOrderBill_MaterialQhSum.sql', type },
  filters: [styles('FMaterialCode', { exact: true })],
  bar: [['款号']],
  frozen: ['FMaterialCode'],
  columns: [
    { ...styleCode, tap: showSizes },
    styleName,
    { field: 'FDhNum', label: '订货数', total: true },
    { field: 'FDhMoney', label: '订货金额', total: true },
    { field: 'FFhNum', label: '发货数', total: true },
    { field: 'FThNum', label: '退货数', total: true },
    { field: 'FQhNum', label: '欠货数', total: true },
  ],
})
