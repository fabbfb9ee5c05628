import type { Component } from 'vue'
import type { Params } from '@/api/comm'
import type { KnownRoute } from '@/screens/routes'
import type { ScreenParams } from '@/screens/stack'
import type { ColumnSetting, ColumnSettings } from '@/store/tableSetting'
import type { SortFields } from '@/utils/rememberedSort'
import type { Row } from '@/utils/rows'
import type { ResultPage } from '@/utils/search'

/** The name of a column in the reply, or a function that works the value out from the row. */
export type CellSource = string | ((row: Row) => unknown)

export type Tone = 'bad' | 'good' | 'undone' | undefined

/** What a filter is set to: typed or chosen texts, ticked options, the first and the last day. */
export interface FilterValue {
  list: readonly (string | number)[]
  /** The text was typed, not chosen. */
  fuzzy?: boolean
  /** The picked rows themselves, for their keys and pictures. */
  rows?: readonly Row[]
  /** Work out the two days again when the report has stood open overnight; undefined for a day that the user picked. */
  days?: readonly ((() => string) | undefined)[]
}

/** What all filters are set to, by their labels. */
export type FilterValues = Readonly<Record<string, FilterValue>>

/** What a declaration's own buttons and components get of the open report. */
export interface OpenReport {
  values: Record<string, FilterValue>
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
  initial?: FilterValue
  /** Makes its part of the condition, where the usual comparison with its `column` won't do. */
  term?: (value: FilterValue) => string | undefined
  /** Parameters that it sends beside the condition, even while it is empty. */
  sends?: (value: FilterValue) => Params
  /** Neither a choice nor the keyboard's confirm key starts the search, only 搜索. */
  waits?: true
  /** 清空 leaves it, or gives it its first value again, instead of emptying it. */
  onClear?: 'keep' | 'reset'
  /** What it says while it is empty. */
  placeholder?: string | ((values: FilterValues) => string)
}

type ColumnNames = string | readonly string[]

interface Matching extends Named {
  /** The column that the condition compares, or several of which one must match. Without any only a `term` counts. */
  column?: ColumnNames
  /** A typed text must match the whole text of the column, not just a part of it. */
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
  /** What it takes from a picked row. A column that the user chooses in the picker goes before a name given here. */
  take: 'FCode' | 'FName' | ((row: Row) => unknown)
  /** A single picked text also matches where it is only a part of the column's text. */
  within?: true
  /** Where a typed text is searched, if not in `column`. */
  fuzzyColumn?: ColumnNames
  /** The user sees its value, but can't change it. */
  locked?: true
  /** A button beside the field. */
  beside?: Action
}

export interface WheelFilter extends Named {
  kind: 'wheel'
  column?: string
  /** Gives undefined when there is nothing to choose from yet; by then it has told the user why. */
  options: (values: FilterValues) => readonly string[] | undefined | Promise<readonly string[]>
  /** Adapts the other filters to a choice, before the search. */
  chosen?: (values: Record<string, FilterValue>) => Promise<void>
}

export interface DateFilter extends Named {
  kind: 'dates'
  /** The first day when the report opens. */
  from: () => string
  /** The last one; today when absent. */
  to?: () => string
  column?: string
  /** Days are sent without a time of day; only the last one in the condition still ends at 23:59:59. */
  days?: true
  /** The time of the first day, where that isn't midnight. */
  start?: '00:00:01'
  /** Parameters of their own in which the days are sent, quoted. */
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
  /** A last term that the condition always has, whatever the filters are set to. */
  ends?: string
  /** The parameter that holds the order; $rep_orderby$ when absent. */
  order?: string
  /** Further parameters of the queries. */
  params?: Params | PerQuery<Params>
  /** The size lists that each query sends. When absent, that of the totals sends all, that of the rows the first two. */
  sizeLists?: PerQuery<readonly SizeList[]> & { prepare?: readonly SizeList[] }
  /** Runs once before the queries of a search. It is given the condition, and they send what it returns instead. */
  prepare?: Prepare
}

/** The filters' values when a search began, and the signal that it is over. */
export interface Asking {
  values: FilterValues
  signal: AbortSignal
}

export type Prepare = (asked: Params, search: Asking) => Promise<Params>

/** Reads one page itself, where no SQL file does. Pages count from 0, and the first brings the count and the totals. */
export type ReadSource = (search: Asking, index: number, size: number) => Promise<ResultPage & { totals?: Row }>

export type PageReader = (index: number, read: (index: number) => Promise<ResultPage>) => Promise<ResultPage>

interface Sorting {
  fields: SortFields
  initial: string
  /** Until the user chooses an order none is sent, and the server's own one holds. */
  onlyChosen?: true
  /** When absent 清空 resets the order of a table and keeps that of cards. */
  onClear?: 'keep' | 'reset' | { order: string }
  /** The user's choice is forgotten when the report is closed. */
  forgotten?: true
}

export interface LineTotal {
  label: string
  field: CellSource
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
  /** In the order in which the condition names them. */
  filters: readonly Filter[]
  /** The lines of the filter bar: the labels of one or two filters each. */
  bar: readonly (readonly string[])[]
  /** Further buttons between 清空 and 搜索; false for a bar without any. */
  buttons?: readonly Action[] | false
  /** Gives the reason why a search can't run, which the user is told. An empty text stops it without a message. */
  refuses?: (values: FilterValues, cause: Cause) => string | undefined
  /** The orders that the user can choose from, one fixed order, or a function that gives the order of each search. */
  sort?: Sorting | string | (() => string)
  /** Rows on a page. When absent it has ten cards, or as many rows of a table as fit on the screen. */
  pageSize?: number
  /** Shown under the filter bar, behind the number of rows. */
  totals?: readonly LineTotal[]
  /** The label of that number of rows. */
  countLabel?: string
  /** All totals show with two decimals at most. */
  roundsTotals?: true
  /** Loads again when the user comes back from another screen than a picker or one that a row opened. */
  reloadOnShow?: true
}

export interface ReportColumn {
  field: string
  label: string
  as?: 'number' | 'date' | 'state' | 'yesNo' | 'picture'
  /** Works out what it shows, where that isn't simply the field of the reply. */
  value?: (row: Row) => unknown
  tone?: (row: Row) => Tone
  /** Makes its text a link: in all rows, or only in those that are `tappable`. */
  tap?: RowTap
  tappable?: (row: Row) => boolean
  /** It shows these buttons instead of a value. */
  links?: Links
  /** A tap on one of them marks the row, for tables where its name can be out of sight. */
  marksRow?: true
  /** What the totals row shows under it: this column of the totals (true), another one, or what a function gives. */
  total?: string | true | ((totals: Row, rows: readonly Row[]) => unknown)
  totalTone?: (totals: Row) => Tone
  /** In 750ths of the screen's width, though a longer text still widens it. When absent only its texts count. */
  width?: number
  /** While the table is frozen it stands before the sizes, even if it is declared behind them. */
  beforeSizesWhenFrozen?: true
  /** Its entry in the column settings, where that isn't field and label. Columns can share one; false: it has none. */
  setting?: (Partial<ColumnSetting> & { key?: string }) | false
  /** Its header doesn't sort, although the others do. */
  sorts?: false
}

/** The columns that show, in their order; the first ones stay in sight while the others scroll. */
export interface Layout {
  frozen: readonly ReportColumn[]
  scrolling: readonly ReportColumn[]
  /** The columns under which "合计" and the count stand, and with which they are hidden; the first two when absent. */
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
  columns: readonly (ReportColumn | 'sizes')[]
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
  /** A tap on a header sorts the table. This is its order as long as the user has chosen none. */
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
  /** Changes a page that the user turns to, and may read others for that. Pages added by scrolling stay as they are. */
  turnedPage?: PageReader
  /** Can change the columns and rows just before they are drawn. */
  arrange?: (drawn: Drawn, view: TableView) => Drawn
  /** A component to stand under the rows; it is given the open `report`. */
  below?: Component
}

export type Item = CellSource | { value: CellSource; tone: (row: Row) => Tone } | { links: Links }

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
