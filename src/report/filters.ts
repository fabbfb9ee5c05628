import type { Asker } from '@/api/comm'
import { loadStaff } from '@/api/records'
import { approvalStates } from '@/utils/approval'
import { getMinDate } from '@/utils/dates'
import { Refusal } from '@/utils/failure'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { termOf } from './condition'
import type { DateFilter, Filter, FilterValue, PickFilter, TextFilter, TickFilter, WheelFilter } from './types'

/** The filters that most reports share; `more` changes what differs. */
export const billNumber = (column = 'FCode', more?: Partial<TextFilter>): TextFilter => ({
  kind: 'text',
  label: '单号',
  column,
  ...more,
})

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

/** Picked by their codes; a typed text is searched in code and name. */
export const goodsByCode = (more?: Partial<PickFilter>) =>
  styles('FMaterialCode', { label: '货品', fuzzyColumn: ['FMaterialCode', 'FMaterialName'], ...more })

export const materials = (more?: Partial<PickFilter>) =>
  goodsByCode({ label: '材料', params: { label: '材料', type: 2 }, ...more })

export const colours = (column = 'FColorName', more?: Partial<PickFilter>): PickFilter => ({
  kind: 'pick',
  label: '颜色',
  column,
  picker: '/pages-devovi/base/base_items',
  params: { kind: 51 },
  take: 'FName',
  ...more,
})

export const sizes = (column = 'FSizeName', more?: Partial<PickFilter>) =>
  colours(column, { label: '尺码', params: { kind: 50 }, ...more })

export const suppliers = (column = 'FOrganName', more?: Partial<PickFilter>) =>
  customers(column, { label: '供应商', picker: '/pages-devovi/base/suppiler', ...more })

/** Picked from these names, or from rows that are loaded; where the server has none a text can still be typed. */
export const fromList = (
  label: string,
  column: string,
  list: readonly string[] | ((asker: Asker) => Promise<Row[]>),
): PickFilter => ({
  kind: 'pick',
  label,
  column,
  picker: '/pages-devovi/base/select',
  params: async () => ({
    title: `选择${label}`,
    list: typeof list === 'function' ? await unlessRefused(list) : list.map((name) => ({ FName: name, FKey: name })),
  }),
  take: 'FName',
})

/** Nobody is told of a refusal, because a message would keep the picker closed. */
const unlessRefused = (load: (asker: Asker) => Promise<Row[]>) =>
  load({ callerTellsRefusal: true }).catch((failure: unknown) => {
    if (failure instanceof Refusal) return []
    throw failure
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

/** Days that move on with the calendar: a filter's first ones, or a range that was chosen by its name. */
export const movingDays = (range: () => readonly [first: string, last: string]): FilterValue => ({
  list: range(),
  days: [() => range()[0], () => range()[1]],
})

/** Days that go in two parameters of their own, not in the condition. */
export const datesApart = (from: () => string, more?: Partial<DateFilter>) =>
  dates(from, { column: undefined, params: { first: '$rep_StartDate$', last: '$rep_EndDate$' }, ...more })

const inOwnParameter = (filter: Filter, name: string, text: (value: FilterValue) => string): Filter => ({
  ...filter,
  term: () => undefined,
  sends: (value) => ({ [name]: text(value) }),
})

/** The filter's text goes quoted in a parameter of its own, not in the condition. */
export const textApart = (name: string, filter: Filter) =>
  inOwnParameter(filter, name, ({ list }) => quoted(list.join(',')))

/** The filter's term goes in a parameter of its own, not in the condition. */
export const termApart = (name: string, filter: Filter) =>
  inOwnParameter(filter, name, (value) => (value.list.length ? ` AND ${termOf(filter, value)}` : ''))

/** What a filter holds at first when the route names it, with the `row` that the picker would have given. */
export const preset = (text: string, row?: Row): FilterValue =>
  text ? { list: [text], rows: row && [row] } : { list: [] }
