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
  /** Gives the rows the same columns as the other segments have. */
  read?: (row: Row) => Row
}

export interface Segment extends ListSource {
  label: string
}

/** Values by their labels, in the order in which they are shown. */
export type Facts = Readonly<Record<string, unknown>>

export interface RowText {
  title: string
  /** Shown in red after the title. */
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
  /** Searches with each keystroke. */
  live?: true
  /** The typed text itself can be the answer: where several rows can be chosen, or always. */
  fuzzy?: 'many' | 'always'
  selectAll?: true
  /** The number of rows isn't shown. */
  uncounted?: true
  pageSize?: number

  /** By the route's parameters "select" and "multiple" when absent. */
  mode?: Mode
  /** Shown under the search field while rows are chosen. */
  below?: Component
  /** The answer includes ticked rows that a later search doesn't show. */
  keepsTicks?: true
  cancelStays?: true
  /** The message when nothing is chosen. When absent, an empty choice is an answer too. */
  needed?: string

  create?: Opener & { whilePicking?: true }
  /** Opens the record. `key` is the name of the route's parameter for the record's key. */
  edit?: Opener & { key: string }
  /** `run` doesn't tell the user of a refusal itself, since the list does. */
  remove?: { question: string; run: (row: Row) => Promise<unknown> }
  /** What "复制" offers of a row. */
  copy?: (row: Row) => Record<string, string>
  /** The columns of the pictures, where they can be replaced. When absent, they can only be looked at. */
  pictureColumns?: { first: string; second: string }
  totals?: { file: string; facts: (sum: Row) => Facts }

  /** A row is drawn as its name and code when absent. */
  row?: (row: Row, mode: Mode) => RowText
  /**
   * Makes the answer for the opener; undefined keeps the list open. When absent, the opener gets the chosen rows and
   * its own options.
   */
  answer?: (rows: Row[]) => Picked | undefined | Promise<Picked | undefined>
}
