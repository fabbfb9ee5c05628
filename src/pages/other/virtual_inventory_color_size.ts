/*
 * Shows virtual stock by style and colour with a column for each size. The user can set the width
 * of the size columns and hide those without stock, both from the sheet. Those two choices are
 * read in arrange, which reshapes the scrolling columns and leaves the rows as they are.
 */
import { colours, goodsByCode } from '@/report/filters'
import { byStyle } from '@/report/sorts'
import { tableReport } from '@/report/table'
import { cellWidth, emptyColumnFilter } from '@/report/table/sizeCells'
import { everySizeList, isSize } from '@/report/table/sizes'
import type { ReportColumn } from '@/report/types'
import { kindAndSeason, seasons, smallKinds, virtualStates } from './virtual'

/**
 * Kept as one shared object because arrange finds this column by identity; a copy in columns would
 * miss its wider width. Its total comes from another field, FSizeTotalNum.
 */
const sum: ReportColumn = { field: 'FTotalNum', label: '合计', total: 'FSizeTotalNum' }

/**
 * A function, so that sheet and arrange share the same width and filter.
 */
export default tableReport(() => {
  const { width, entry: widthEntry } = cellWidth('VirtualInventoryColorSizeCustomWidth', (now) => ({
    message: `当前设置宽度: ${now} (默认：80)`,
    placeholder: '请输入数字',
  }))
  const filter = emptyColumnFilter('VirtualInventoryColorSizeFilterEmptyCol')

  return {
    title: '虚拟库存(款色码)',
    module: '41040004',
    table: 'virtualInventoryColorSize',
    settings: true,
    settingsFirst: ['FMaterialCode', 'FMaterialName'],
    hidesAll: true,
    season: '季节',
    source: {
      rows: 'VirtualInventoryDetailRep.sql',
      totals: 'VirtualInventoryDetailSum.sql',
      type: 'IPHONE_Comm',
      sizeLists: { rows: everySizeList, totals: everySizeList },
    },
    filters: [goodsByCode(), colours(), smallKinds, seasons, virtualStates],
    bar: [['货品', '颜色'], ['小类', '季节'], ['虚拟状态']],
    sort: { fields: byStyle, initial: 'FMaterialCode,FColorName DESC' },
    frozen: ['FMaterialCode', 'FColorName'],
    columns: [
      { field: 'FMaterialCode', label: '货号' },
      { field: 'FColorName', label: '颜色' },
      { field: 'FMaterialName', label: '货名' },
      'sizes',
      ...kindAndSeason,
      sum,
      { field: 'FXnkcStateName', label: '虚拟状态' },
    ],
    sheet: () => [widthEntry, filter.entry()],
    arrange({ layout, rows }) {
      // Null or absent counts as 0. Without the length check, every would be true for no rows and
      // all size columns would vanish.
      const empty = ({ field }: ReportColumn) => rows.length > 0 && rows.every((row) => Number(row[field] ?? 0) === 0)
      const scrolling = layout.scrolling.flatMap((column) => {
        // The sum gets 1.6 times the size width, so 80 gives 128.
        if (!isSize(column)) return column === sum ? { ...sum, width: 1.6 * width.value } : column
        // An empty array makes flatMap drop the column.
        return filter.on.value && empty(column) ? [] : { ...column, width: width.value }
      })
      return { layout: { ...layout, scrolling }, rows }
    },
  }
})
