import type { Params, Row } from '@/api/comm'
import type { KnownRoute } from '@/screens/routes'
import type { Params as ScreenParams } from '@/screens/stack'
import type { SortFields } from '@/utils/rememberedSort'

/** A column of a reply, or what the row gives instead. */
export type Cell = string | ((row: Row) => unknown)

export type Tone = 'bad' | 'good' | 'undone' | undefined

interface Named {
  /** Stands before the field, and names the filter in the `bar`. */
  label: string
}

interface Matching extends Named {
  /** What the condition compares; one match of several columns is enough. */
  column: string | readonly string[]
}

export interface TextFilter extends Matching {
  kind: 'text'
}

export interface TickFilter extends Named {
  kind: 'ticks'
  column: string
  options: Readonly<Record<string, number>>
  ticked?: readonly number[]
}

export interface PickFilter extends Matching {
  kind: 'pick'
  picker: KnownRoute
  params?: ScreenParams
  take: 'FCode' | 'FName'
  /** A single choice is searched within the column's text, as a typed one always is. */
  within?: true
}

export interface WheelFilter extends Named {
  kind: 'wheel'
  column: string
  options: () => Promise<readonly string[]>
}

export interface DateFilter extends Named {
  kind: 'dates'
  /** The first day when the report opens; the last is today. */
  from: () => string
  column?: string
  /** The days go without a time, but for the end of a range in the condition. */
  days?: true
  /** The days go in parameters of their own, not in the condition. */
  params?: { first: string; last: string }
  /** A chosen day waits for the next search. */
  waits?: true
}

export type Filter = TextFilter | TickFilter | PickFilter | WheelFilter | DateFilter

/** What the query of the rows and that of the totals don't have alike. */
export interface PerQuery<Value> {
  rows: Value
  totals: Value
}

/** Where the figures come from, spelled as the server has it. */
interface Source {
  rows: string
  totals?: string
  type: string
  /** The parameter that holds the condition; $rep_condi$ when absent. */
  condition?: string | PerQuery<string>
  order?: string
  /** What the queries are told besides. */
  params?: Params | PerQuery<Params>
}

interface Sorting {
  fields: SortFields
  initial: string
  /** The server's own order stands until the user chooses one. */
  onlyChosen?: true
}

interface Report {
  title: string
  /** The module number, shown under the title. */
  module: string
  source: Source
  /** In the order of the condition. */
  filters: readonly Filter[]
  /** The lines of the filter bar: the labels of one or two filters each. */
  bar: readonly (readonly string[])[]
  sort?: Sorting
}

export interface Column {
  field: string
  label: string
  /** Its label among the frozen columns, where that differs. */
  frozenLabel?: string
  as?: 'number' | 'date' | 'state' | 'yesNo' | 'picture'
  /** Instead of the reply's field. */
  value?: (row: Row) => unknown
  /** The column of the totals that stands under it; true when it has the same name. */
  total?: string | true
  /** While the table is frozen it stands before the sizes, wherever else otherwise. */
  beforeSizesWhenFrozen?: true
  /** The user may not hide it. */
  locked?: true
}

export interface TableReport extends Report {
  /** Its key among the tables that remember whether they are frozen. */
  table: string
  /** Its key among the column settings; without one the columns are fixed. */
  settings?: string
  /** The fields that head the column settings, where these have another order than the table. */
  settingsFirst?: readonly string[]
  /** The row number and the frozen columns can be hidden too. */
  hidesAll?: true
  /** Its key among the tables that a tap on a header sorts. */
  headerSort?: string
  /** The label of the filter that can follow the current season. */
  season?: string
  /** 'sizes' is the place of one column for each size in use. */
  columns: readonly (Column | 'sizes')[]
  /** The fields that stay in sight while the table is frozen. */
  frozen: readonly string[]
  /** Rows of a page; as many as fit when absent. */
  pageSize?: number
}

export type Item = Cell | { value: Cell; tone: (row: Row) => Tone }

/** What stands side by side on a card, by label; an undefined item is left out. */
export type CardLine = Readonly<Record<string, Item | undefined>>

export interface CardTotal {
  label: string
  field: string
  /** Only for users who may see money totals. */
  money?: true
}

export interface BillShare {
  moduleIndex: string
  title: string
  summary: (row: Row, company: string) => string
}

export interface CardReport extends Report {
  card: { title: CardLine; lines: readonly CardLine[] }
  /** What stands before the number of rows. */
  countLabel?: string
  totals: readonly CardTotal[]
  /** 新建, for users who may create in the module. */
  create?: { module: number | readonly number[]; open: () => void }
  /** 打开单据 */
  open?: (row: Row) => void
  /** 分享到微信, for audited bills */
  share?: BillShare
  /** Loads again when the user comes back from another screen than a picker or an opened bill. */
  reloadOnShow?: true
}
