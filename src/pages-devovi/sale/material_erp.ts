/*
 * Reports how the stock of materials moved between two dates, as quantities and as pieces, with
 * cost. Two of its filters are linked wheels fed from one loaded tree, in which each big kind
 * carries its small kinds. Choosing a big kind sets the small one, and the wheels' values filter
 * by name.
 */
import { query } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { datesApart, materials, stores } from '@/report/filters'
import { once } from '@/report/query'
import { tableReport } from '@/report/table'
import type { FilterValues, ReportColumn, WheelFilter } from '@/report/types'
import { edition } from '@/store/login'
import { getMinDate } from '@/utils/dates'
import { listsIn, stringIn, type Row } from '@/utils/rows'

const clothEditions = [2211, 2221, 2152, 2153]

async function loadKinds(): Promise<Row[]> {
  const $rep_Kind$ = clothEditions.includes(edition()) ? '67' : '59'
  // The lists come packed in the FList field of the first row. No row counts as an empty one, and
  // a missing KindList gives an empty array.
  const [row = {}] = await query('GetRawBaseCommAttributeList.sql', 'IPHONE_Comm', { $rep_Kind$ })
  return listsIn(row, 'FList').KindList ?? []
}

/**
 * The default covers a big kind that isn't found or has no small kinds: undefined gives an empty
 * list.
 */
const namesOf = (kinds: readonly Row[] = []) => kinds.map((kind) => stringIn(kind, 'FName'))

/** Each is a column of quantities and one of pieces. */
const movements = {
  期初: 'FQcNum',
  采入: 'FCgrkNum',
  采退: 'FCgthNum',
  调入: 'FDbrkNum',
  调出: 'FDbckNum',
  报溢: 'FByNum',
  报损: 'FBsNum',
  销出: 'FXsckNum',
  销退: 'FXsthNum',
  期末: 'FQmNum',
}

/**
 * Relies on a filter labelled 大类 being among the report's filters. With nothing chosen the result
 * is undefined.
 */
const bigKindIn = (values: FilterValues) => values.大类!.list[0]
const bigKindFirst = '请先选择大类'

/** The small kinds are those of the chosen big one, and a choice there takes the first of them. */
function kindWheels(): WheelFilter[] {
  // Made inside the function so that both wheels share one loader, while another call gets its
  // own.
  const kinds = once(loadKinds)
  const smallKinds = async (values: FilterValues) =>
    namesOf((await kinds()).find(({ FName }) => FName === bigKindIn(values))?.FSKindList as Row[] | undefined)
  return [
    {
      kind: 'wheel',
      label: '大类',
      column: 'FBKindName',
      options: async () => namesOf(await kinds()),
      // The former small kind belongs to another big one and has to go. With small kinds A and B
      // the new list is [A]; with none it is empty, since slice never fails on a short list.
      async chosen(values) {
        values.小类 = { list: (await smallKinds(values)).slice(0, 1) }
      },
    },
    {
      kind: 'wheel',
      label: '小类',
      column: 'FSKindName',
      placeholder: (values) => (bigKindIn(values) ? '请选择' : bigKindFirst),
      // Without a big kind there is nothing to offer: the hint is shown, and void turns the result
      // into undefined.
      options: (values) => (bigKindIn(values) ? smallKinds(values) : void toast(bigKindFirst)),
    },
  ]
}

/**
 * The ten movements become twenty columns: 期初 with FQcNum gives 期初数 from FQcNum and 期初匹 from
 * FQcNum2. A new movement therefore needs both fields in the rows.
 */
export default tableReport(() => ({
  title: '材料进销存',
  module: '22026103',
  table: 'materialErp',
  settings: true,
  settingsFirst: ['FMaterialCode', 'FMaterialName'],
  hidesAll: true,
  source: { rows: 'Material3_JxcRep.sql', totals: 'Material3_JxcSum.sql', type: 'IPHONE_BL' },
  filters: [stores('FStorageName'), materials({ label: '货品' }), ...kindWheels(), datesApart(getMinDate)],
  bar: [['仓库', '货品'], ['大类', '小类'], ['日期']],
  roundsTotals: true,
  frozen: ['FMaterialCode', 'FColorName'],
  columns: [
    { field: 'FMaterialCode', label: '货号' },
    { field: 'FColorName', label: '颜色' },
    { field: 'FMaterialName', label: '货名' },
    { field: 'FStorageName', label: '仓库' },
    { field: 'FSupplierName', label: '供应商' },
    { field: 'FBKindName', label: '大类' },
    { field: 'FSKindName', label: '小类' },
    { field: 'FColorCode', label: '色号' },
    { field: 'FSpecName', label: '规格' },
    { field: 'FMUnit', label: '单位' },
    ...Object.entries(movements).flatMap(([name, field]): ReportColumn[] => [
      { field, label: `${name}数`, total: true },
      { field: `${field}2`, label: `${name}匹`, total: true },
    ]),
    { field: 'FCostPrice', label: '成本价', as: 'number' },
    { field: 'FCostMoney', label: '成本额', total: true },
  ],
}))
