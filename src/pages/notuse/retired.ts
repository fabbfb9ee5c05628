import { dates } from '@/report/filters'
import type { FilterValues, LineTotal, PickFilter } from '@/report/types'
import { getAgoDay } from '@/utils/dates'
import type { Row } from '@/utils/rows'

/** A filter with a picker. On these screens nothing is searched until the user taps 搜索. */
export const picked = (label: string, picker: PickFilter['picker'], more?: Partial<PickFilter>): PickFilter => ({
  kind: 'pick',
  label,
  picker,
  // A function, so that the name is taken in whichever search mode the picker was left.
  take: ({ FName }) => FName,
  within: true,
  waits: true,
  placeholder: '请输入',
  ...more,
})

export const store = (column?: string) => picked('仓库', '/pages/select/selectStore', { column })
export const supplier = picked('供应商', '/pages/select/selectSuppiler')
export const goods = picked('货品', '/pages/select/selectModel', { column: 'FMaterialName' })

export const today = dates(getAgoDay, { waits: true })
export const daysOf = (values: FilterValues) => values.日期!.list.map(String)

export const orDashes = (field: string) => (row: Row) => row[field] || '--'

export const stockTotals: LineTotal[] = [
  { label: '库存匹数:', field: 'FNum02' },
  { label: '进货金额:', field: 'FJHMoney' },
  { label: '销售金额:', field: 'FXSMoney' },
  { label: '入库金额:', field: 'FRKMoney' },
  { label: '库存数量:', field: 'FNum' },
]
