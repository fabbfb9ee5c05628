import { reactive } from 'vue'
import { loadStaff } from '@/api/records'
import { approvalStates } from '@/utils/approval'
import { getAgoDay, getMinDate } from '@/utils/dates'
import type { Value } from './condition'
import type { DateFilter, Filter, PickFilter, TextFilter, TickFilter, WheelFilter } from './types'

/** The filters that most reports share; `more` changes what differs. */
export const billNumber = (column = 'FCode'): TextFilter => ({ kind: 'text', label: '单号', column })

export const customers = (column = 'FOrganName', more?: Partial<PickFilter>): PickFilter => ({
  kind: 'pick',
  label: '客户',
  column,
  picker: '/pages-devovi/base/customer',
  take: 'FName',
  ...more,
})

export const styles = (column: PickFilter['column'] = 'FMaterialCode', more?: Partial<PickFilter>): PickFilter => ({
  kind: 'pick',
  label: '款号',
  column,
  picker: '/pages-devovi/base/model',
  take: 'FCode',
  ...more,
})

export const colours = (column = 'FColorName'): PickFilter => ({
  kind: 'pick',
  label: '颜色',
  column,
  picker: '/pages-devovi/base/base_items',
  params: { kind: 51 },
  take: 'FName',
})

export const stores = (column = 'FStoreName', more?: Partial<PickFilter>): PickFilter => ({
  kind: 'pick',
  label: '仓库',
  column,
  picker: '/pages-devovi/base/base_btype',
  params: { kind: 'CK' },
  take: 'FName',
  ...more,
})

const stateOptions = Object.fromEntries(approvalStates.map(({ text }, code) => [text, code]))
export const approval = (label = '状态', column = 'FApproveState', ticked?: readonly number[]): TickFilter => ({
  kind: 'ticks',
  label,
  column,
  options: stateOptions,
  ticked,
})

/** Closed orders are out of sight at first. */
export const closing = (column = 'ISNULL(FClosed,0)'): TickFilter => ({
  kind: 'ticks',
  label: '结案状态',
  column,
  options: { 未结: 0, 已结: 1, 反结: 2 },
  ticked: [0, 2],
})

export const salesmen = (column: string): WheelFilter => ({
  kind: 'wheel',
  label: '业务员',
  column,
  options: staffNames,
})

const staffNames = async () => (await loadStaff()).map(({ FName }) => String(FName))

export const dates = (from: () => string = getMinDate, more?: Partial<DateFilter>): DateFilter => ({
  kind: 'dates',
  label: '日期',
  column: 'FFormDate',
  from,
  ...more,
})

/** What the user has set the filters of one open report to. */
export function useFilters(filters: readonly Filter[]) {
  const values: Record<string, Value> = reactive(
    Object.fromEntries(filters.map((filter) => [filter.label, initial(filter)])),
  )
  return {
    values,
    /** Empties all but the dates; boxes that were ticked at first are unticked too. */
    clear() {
      for (const { kind, label } of filters) if (kind !== 'dates') values[label] = { list: [] }
    },
  }
}

function initial(filter: Filter): Value {
  if (filter.kind === 'dates') return { list: [filter.from(), getAgoDay()] }
  return { list: filter.kind === 'ticks' ? (filter.ticked ?? []) : [] }
}
