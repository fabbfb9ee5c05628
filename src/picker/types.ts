import type { Component } from 'vue'
import type { Params } from '@/api/comm'
import type { StylePictures } from '@/common/stylePicture'
import type { KnownRoute } from '@/screens/routes'
import type { SortFields } from '@/utils/rememberedSort'
import type { Row } from '@/utils/rows'
import type { Picked } from './answer'

/** Where the rows of a list come from. */
export interface ListSource {
  file: string
  /** IPHONE_Comm when absent. */
  type?: string
  /** Parameters that this file alone takes. */
  params?: Params
  /** What the condition always holds; 1=1 when absent. */
  terms?: readonly string[]
  /** Columns that the search looks in; code, name and pinyin when absent, [] for a list without a search. */
  search?: readonly string[]
  /** Columns that it can be sorted by; code and name when absent, null for a file that takes no order. */
  sort?: SortFields | null
  order?: string
  /** One reply holds the whole list. */
  whole?: true
  /** Brings the rows to the columns of the other segments. */
  read?: (row: Row) => Row
}

export interface Segment extends ListSource {
  label: string
}

/** Values by their labels, in the order in which they stand. */
export type Facts = Readonly<Record<string, unknown>>

export interface RowText {
  title: string
  /** Behind the title, in red. */
  mark?: string
  /** Lines of one fact, or of two side by side. */
  facts?: readonly Facts[]
  pictures?: StylePictures
}

/**
 * browse: nothing is chosen; rows can be opened and deleted where the list says how.
 * one: a tap on a row is the answer. marked: one row is marked, then confirmed. many: rows are ticked, then confirmed.
 */
export type Mode = 'browse' | 'one' | 'marked' | 'many'

interface Opener {
  /** A route, with its own parameters. */
  route: KnownRoute
  text?: string
}

export interface ListDef {
  /** The registry's title when absent. */
  title?: string
  /** Module number, shown under the title. */
  module?: string | number
  source?: ListSource | readonly Segment[]
  /** Rows that the opener handed over, in place of a source. */
  rows?: readonly Row[]

  /** What the search field is for, and its hint. */
  label?: string
  hint?: string
  /** Each keystroke searches. */
  live?: true
  /** The typed text itself can be the answer: with several choices, or always. */
  fuzzy?: 'many' | 'always'
  selectAll?: true
  /** The number of rows isn't shown. */
  uncounted?: true
  pageSize?: number

  /** By the route's parameters "select" and "multiple" when absent. */
  mode?: Mode
  /** Stands under the search field while rows are chosen. */
  below?: Component
  /** Ticked rows are handed back also when a later search doesn't show them. */
  keepsTicks?: true
  cancelStays?: true
  /** Told when nothing is chosen; absent: an empty choice is an answer. */
  needed?: string

  create?: Opener & { whilePicking?: true }
  /** Opens the record; its key goes with it as `key`. */
  edit?: Opener & { key: string }
  /** Its run leaves it to the list to tell of a refusal. */
  remove?: { question: string; run: (row: Row) => Promise<unknown> }
  /** What "复制" offers of a row. */
  copy?: (row: Row) => Record<string, string>
  /** Where the name of a replaced picture goes; absent: they are only looked at. */
  pictureColumns?: { first: string; second: string }
  totals?: { file: string; facts: (sum: Row) => Facts }

  /** A row is drawn as its name and code when absent. */
  row?: (row: Row, mode: Mode) => RowText
  /** What the opener gets; undefined keeps the list open. The chosen rows and its own options when absent. */
  answer?: (rows: Row[]) => Picked | undefined | Promise<Picked | undefined>
}
