/*
 * Declares a report that follows a style from cutting through storage and orders to shipment, one
 * quantity per stage. `tableReport` gets the whole declaration, with the style as the only filter,
 * and calls `arrange` with the layout and the rows, of which only the layout is altered.
 */
import { styles } from '@/report/filters'
import { tableReport } from '@/report/table'

export default tableReport({
  title: '货品业务链路',
  module: '50020010',
  table: 'modelBusinesAnalysis',
  settings: true,
  pageSize: 10,
  source: { rows: 'MaterialBusinesLinkRep.Sql', totals: 'MaterialBusinesLinkSum.Sql', type: 'IPHONE_Comm' },
  filters: [styles()],
  bar: [['款号']],
  sort: { fields: { 货号: 'FMaterialCode', 货名: 'FMaterialName' }, initial: 'FMaterialCode DESC' },
  frozen: ['FMaterialCode'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FMaterialName', label: '货名' },
    { field: 'FPhoto1Path', label: '图片1', as: 'picture' },
    { field: 'FPhoto2Path', label: '图片2', as: 'picture' },
    { field: 'FCutNum', label: '裁剪数', total: true },
    { field: 'FRkNum', label: '入库数', total: true },
    { field: 'FTkNum', label: '退库数', total: true },
    { field: 'FNoRkNum', label: '未入库数', total: true },
    { field: 'FSyNum', label: '损益数', total: true },
    { field: 'FOrderNum', label: '订货数', total: true },
    { field: 'FFhNum', label: '发货数', total: true },
    { field: 'FThNum', label: '返货数', total: true },
    { field: 'FNoFhNum', label: '未发数', total: true },
  ],
  // Among the frozen columns the style's code has another heading.
  arrange({ layout, rows }) {
    // Finds the column by its label, so renaming 货号 in `columns` would leave this without effect.
    // The column and the layout are copied rather than changed in place, which keeps the heading
    // 货号 wherever else the same column object is used.
    const frozen = layout.frozen.map((column) => (column.label === '货号' ? { ...column, label: '款号' } : column))
    return { layout: { ...layout, frozen }, rows }
  },
})
