import type { Component } from 'vue'
import type { Params, Row } from '@/api/comm'
import type { KnownRoute } from '@/screens/routes'
import type { Params as ScreenParams } from '@/screens/stack'
import type { ColumnSetting, ColumnSettings } from '@/store/tableSetting'
import type { SortFields } from '@/utils/rememberedSort'
import type { Page } from '@/utils/search'

/** A column of a reply, or what the row gives instead. */
export type Cell = string | ((row: Row) => unknown)

export type Tone = 'bad' | 'good' | 'undone' | undefined

/** What a filter is set to: typed or chosen texts, ticked options, the first and the last day. */
export interface Value {
  list: readonly (string | number)[]
  /** The text was typed, not chosen. */
  fuzzy?: boolean
  /** The picked rows themselves, for their keys and pictures. */
  rows?: readonly Row[]
  /** Gives each of two days anew when the report has stood open overnight; undefined for one that the user picked. */
  days?: readonly ((() => string) | undefined)[]
}

/** By the labels of the filters. */
export type Values = Readonly<Record<string, Value>>

/** What a declaration's own buttons and components get of the open report. */
export interface OpenReport {
  values: Record<string, Value>
  search: () => Promise<void>
}

export interface Action {
  label: string
  tap: (report: OpenReport) => unknown
}

export type RowTap = (row: Row, report: OpenReport) => unknown

/** Buttons on a row, by their texts. */
export type Links = Readonly<Record<string, RowTap>>

interface Named {
  /** Stands before the field, and names the filter in the `bar`. */
  label: string
  /** What it holds when the report opens. */
  initial?: Value
  /** Its term of the condition while it is set, instead of the usual one on its `column`. */
  term?: (value: Value) => string | undefined
  /** What it sends beside the condition, set or not. */
  sends?: (value: Value) => Params
  /** A choice, or the keyboard's confirm key, doesn't search at once: it waits for 搜索. */
  waits?: true
  /** 清空 leaves it, or gives it its first value again, instead of emptying it. */
  onClear?: 'keep' | 'reset'
  /** What it says while it is empty. */
  placeholder?: string | ((values: Values) => string)
}

type ColumnNames = string | readonly string[]

interface Matching extends Named {
  /** What the condition compares: of several columns one match is enough. Without any, only `term` adds to it. */
  column?: ColumnNames
  /** A typed text must be the whole text of the column; else it may stand anywhere in that. */
  exact?: true
}

export interface TextFilter extends Matching {
  kind: 'text'
}

export interface TickFilter extends Named {
  kind: 'ticks'
  column?: string
  options: Readonly<Record<string, number | string>>
  ticked?: readonly number[]
}

export interface PickFilter extends Matching {
  kind: 'pick'
  picker: KnownRoute
  /** A function is asked each time the picker opens. */
  params?: ScreenParams | (() => Promise<ScreenParams>)
  /** What it holds of a picked row. Pickers that let the user choose the column overrule a name, but not a function. */
  take: 'FCode' | 'FName' | ((row: Row) => unknown)
  /** A single choice, too, may stand anywhere in the column's text. */
  within?: true
  /** Where a typed text is searched, if not in `column`. */
  fuzzyColumn?: ColumnNames
  /** A tap does nothing. */
  locked?: true
  /** A button beside the field. */
  beside?: Action
}

export interface WheelFilter extends Named {
  kind: 'wheel'
  column?: string
  /** Undefined where there is nothing to choose yet, and the user has been told. */
  options: (values: Values) => readonly string[] | undefined | Promise<readonly string[]>
  /** What follows from a choice for the other filters, before the search. */
  chosen?: (values: Record<string, Value>) => Promise<void>
}

export interface DateFilter extends Named {
  kind: 'dates'
  /** The first day when the report opens. */
  from: () => string
  /** The last one; today when absent. */
  to?: () => string
  column?: string
  /** Days are sent without a time; only in the condition the last one ends at 23:59:59. */
  days?: true
  /** The time of the first day, where that isn't midnight. */
  start?: '00:00:01'
  /** The days go, quoted, in parameters of their own. */
  params?: { first: string; last: string }
  /** What stands between the two days, instead of "-". */
  between?: string
  /** What a tap on the label offers, instead of the usual ranges. */
  ranges?: readonly { label: string; range: () => [start: string, end: string] }[]
}

export type Filter = TextFilter | TickFilter | PickFilter | WheelFilter | DateFilter

/** Something that differs between the query of the rows and that of the totals. */
export interface PerQuery<Value> {
  rows: Value
  totals: Value
}

export type SizeList = '$rep_SizeList$' | '$rep_TotalSizeList$' | '$rep_SumSizeList$'

/** The SQL files that the figures come from, spelled as the server has them. */
export interface FileSource {
  rows: string
  totals?: string
  type: string | PerQuery<string>
  /** The parameter that holds the condition; $rep_condi$ when absent. */
  condition?: string | PerQuery<string>
  /** What the condition begins with; "and 1=1" when absent. */
  begins?: string
  /** Its last term, whatever the filters say. */
  ends?: string
  /** The parameter that holds the order; $rep_orderby$ when absent. */
  order?: string
  /** Further parameters of the queries. */
  params?: Params | PerQuery<Params>
  /** The size lists that each step sends; when absent the totals send all, the rows all but the sums. */
  sizeLists?: PerQuery<readonly SizeList[]> & { prepare?: readonly SizeList[] }
  /** Runs once for a search, with the condition and the filters' parameters; the queries carry its answer instead. */
  prepare?: Prepare
}

/** The filters' values when a search began, and the signal that it is over. */
export interface Asking {
  values: Values
  signal: AbortSignal
}

export type Prepare = (asked: Params, search: Asking) => Promise<Params>

/** Reads a page, from 0, by itself; the first one brings count and totals. */
export type ReadSource = (search: Asking, index: number, size: number) => Promise<Page & { totals?: Row }>

export type PageReader = (index: number, read: (index: number) => Promise<Page>) => Promise<Page>

interface Sorting {
  fields: SortFields
  initial: string
  /** The server's own order stands until the user chooses one. */
  onlyChosen?: true
  /** When absent 清空 resets the order of a table and keeps that of cards. */
  onClear?: 'keep' | 'reset' | { order: string }
  /** The next opening doesn't remember it. */
  forgotten?: true
}

export interface LineTotal {
  label: string
  field: Cell
  /** Only for users who may see money totals. */
  money?: true
}

/** Why a search is about to run. */
export type Cause = 'opening' | 'clearing' | 'searching' | 'reloading'

/** What every report declares, however it is drawn. */
interface BareReport {
  title: string
  /** The module number, shown under the title. */
  module?: string
  source: FileSource | ReadSource
  /** In the order of the condition. */
  filters: readonly Filter[]
  /** The lines of the filter bar: the labels of one or two filters each. */
  bar: readonly (readonly string[])[]
  /** Further buttons between 清空 and 搜索; false for a bar without any. */
  buttons?: readonly Action[] | false
  /** Why a search can't run: the user is told, unless the text is empty. */
  refuses?: (values: Values, cause: Cause) => string | undefined
  /** The orders that the user chooses from, the one that always holds, or what gives it for each search. */
  sort?: Sorting | string | (() => string)
  /** Rows of a page; when absent ten cards, or as many rows of a table as fit. */
  pageSize?: number
  /** A line under the filter bar: the number of rows and these. */
  totals?: readonly LineTotal[]
  /** What stands before the number of rows there. */
  countLabel?: string
  /** All totals show with two decimals at most. */
  roundsTotals?: true
  /** Loads again when the user comes back from another screen than a picker or one that a row opened. */
  reloadOnShow?: true
}

export interface Column {
  field: string
  label: string
  as?: 'number' | 'date' | 'state' | 'yesNo' | 'picture'
  /** Instead of the reply's field. */
  value?: (row: Row) => unknown
  tone?: (row: Row) => Tone
  /** Its text is a link, in the rows that are `tappable` or else in all. */
  tap?: RowTap
  tappable?: (row: Row) => boolean
  /** It holds these buttons and no value. */
  links?: Links
  /** A tap on one of them marks the row, for tables where its name can be out of sight. */
  marksRow?: true
  /** What the totals row shows of it: a column of the totals (true: the same one), or what they and the rows give. */
  total?: string | true | ((totals: Row, rows: readonly Row[]) => unknown)
  totalTone?: (totals: Row) => Tone
  /** In 750ths of the screen's width. A longer text widens it; when absent its texts alone decide. */
  width?: number
  /** While the table is frozen it stands before the sizes, even if it is declared behind them. */
  beforeSizesWhenFrozen?: true
  /** Its entry in the column settings, where that isn't field and label. Columns can share one; false is none. */
  setting?: (Partial<ColumnSetting> & { key?: string }) | false
  /** Its header doesn't sort, although the others do. */
  sorts?: false
}

/** The columns that show, in their order; the first ones stay in sight while the others scroll. */
export interface Layout {
  frozen: readonly Column[]
  scrolling: readonly Column[]
  /** The fields under which the totals row begins, shown or not; the first two columns when absent. */
  heads?: readonly string[]
}

export interface Drawn {
  layout: Layout
  rows: readonly Row[]
}

/** How the user has set a table. */
export interface TableView {
  frozen: boolean
  /** Pages are added by scrolling, not turned. */
  scrolls: boolean
  settings?: ColumnSettings
}

export interface TableReport extends BareReport {
  /** The name under which a phone keeps how the user has set it; no other table may have it. */
  table?: string
  /** The fields that stay in sight while the table is frozen. Without a `table` it always is. */
  frozen?: readonly string[]
  /** 'sizes' is the place of one column for each size in use. */
  columns: readonly (Column | 'sizes')[]
  /** It has no column 序号. */
  unnumbered?: true
  /** The size 无 has its column, whatever the user's display setting says. */
  allSizes?: true
  /** The user chooses the columns that show. */
  settings?: true
  /** Entries of the column settings that are no columns: their labels by their keys. */
  settingsAlso?: Readonly<Record<string, string>>
  /** The keys that head the column settings, where these have another order than the table. */
  settingsFirst?: readonly string[]
  /** The row number and the frozen columns can be hidden too, and saved settings show without a new search. */
  hidesAll?: true
  /** A tap on a header sorts it; this is the order that it has by itself. */
  headerSort?: string
  /** The label of the filter that can follow the current season. */
  season?: string
  /** Further entries of the sheet behind the screen's button. */
  sheet?: () => readonly Action[]
  rowTone?: (row: Row) => 'subtotal' | 'good' | undefined
  /** The first cells of the totals row, instead of "合计" and the count. */
  totalsHead?: (count: number, frozen: boolean) => readonly string[]
  /** Stands in the place of the table and its page bar when nothing is found. */
  empty?: string
  /** What a page shows that is turned to, not scrolled to; it can read other pages of the search for that. */
  turnedPage?: PageReader
  /** The last word on the columns and rows that are drawn. */
  arrange?: (drawn: Drawn, view: TableView) => Drawn
  /** Stands under the rows, and gets the `report`. */
  below?: Component
}

export type Item = Cell | { value: Cell; tone: (row: Row) => Tone } | { links: Links }

/** What stands side by side on a card, by label; an undefined item is left out. */
export type CardLine = Readonly<Record<string, Item | undefined>>

export interface BillShare {
  moduleIndex: string | undefined
  title: string
  summary: (row: Row, company: string) => string
}

export interface CardReport extends BareReport {
  /** The `folded` lines show after a tap on 展开全部. */
  card: { title: CardLine; lines: readonly CardLine[]; folded?: readonly CardLine[] }
  totals: readonly LineTotal[]
  /** 新建, for users who may create in the module. */
  create?: { module: number | readonly number[]; open: () => void }
  /** 打开单据 */
  open?: (row: Row) => void
  /** 分享到微信, for audited bills */
  share?: BillShare
}

export type AnyReport = CardReport | TableReport | BareReport
