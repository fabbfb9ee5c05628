import type { Component } from 'vue'
import type { ChangeRow, Row } from '@/api/comm'
import type { PrintSource } from '@/printing/types'
import type { Approval } from '@/utils/approval'
import type { BillKind } from './kinds'
import type { BillLines, LineSets, Named } from './goods/types'

/** A partner, a warehouse, an account or a person of the header. */
export type Party = Named

/** One open bill as the user sees and changes it. */
export interface BillData {
  formKey: string
  statusKey: string
  /** Empty until the first save asks for a number. */
  code: string
  date: string
  approval: Approval
  /** The server has it under `formKey`. */
  stored: boolean
  /** added: begun with 新建 on a bill that lets 取消 empty it. */
  mode: 'editing' | 'added' | 'saved'
  /** 取消 was confirmed: lines and partners are shut, while 保存 still saves. */
  locked: boolean
  /** Why the stored bill may be neither changed nor printed: not all of it has arrived. */
  incomplete: string
  /** Begun on this screen, not opened from a list. */
  begunHere: boolean
  /** By field id, as typed or as stored. */
  texts: Record<string, string | null>
  parties: Record<string, Party>
  storedTotals: Totals
}

export interface Totals {
  quantity: number
  money: number
}

export interface Bill {
  readonly kind: BillKind
  readonly declared: BillDeclaration
  readonly data: BillData
  readonly lines: BillLines
  readonly extras: Extras
}

/** What makes one kind of bill what it is. */
export interface BillDeclaration {
  /** System parameters that the bill needs beside those of all bills. */
  params?: readonly number[]
  /** Title where it isn't the kind's. */
  title?: string

  header: readonly Field[]
  /** Header record: its columns in the order sent. A column that no field has is one of the engine's own. */
  table: string
  columns: string
  /** SQL file that gives the header of a stored bill. */
  load: SqlFile

  lines: (bill: Bill) => BillLines
  tables: Partial<Record<LineSet, string>>
  /** Columns that each cell or row carries, deleted ones too: the party whose key they hold. */
  onEveryLine?: Readonly<Record<string, string>>
  /** Change sets in the order sent; the settlement goes only with rows. */
  saves: readonly SetName[]

  /** Amounts of the header that count in the total, by field id. */
  addedMoney?: readonly string[]
  /** In this order, before the lines are looked at. */
  checks?: readonly Check[]
  /** Told when nothing stands to be saved; absent: 保存 does nothing then. */
  emptyText?: string
  /** A bill without lines can hold money alone. */
  settlementSuffices?: true

  /** 新建 makes a bill that 取消 empties. */
  newIsAdded?: boolean
  /** 新建 leaves the default values out. */
  newWithoutDefaults?: boolean
  /** The key of a bill opened from the menu goes in capitals. */
  capitalKey?: boolean

  print: (bill: Bill) => PrintSource['values']
  /** Prints its styles in the order that the print settings name. */
  printsSorted?: true
  share?: { title: string; summary: (bill: Bill, company: string) => string }
  /** What can't be said in data. */
  extras?: (bill: Bill) => Extras
}

export type LineSet = keyof LineSets
export type SetName = LineSet | 'header' | 'state' | 'settlement' | 'log'

/** A file and its own parameters; keys of the bill and its lines go in by themselves. */
export type SqlFile = readonly [file: string, params?: Readonly<Record<string, string | number>>]

/** Why an action can't go on, for the user. */
export type Check = (bill: Bill) => string | undefined

interface FieldBase {
  id: string
  label: string | ((bill: Bill) => string)
  /** On the second pane of the header. */
  more?: true
  /** The bill needs it. */
  required?: true
  /** Takes a row of its own. */
  wide?: true
  /** Columns of the header record that hold it. */
  column?: string | readonly string[]
  /** Its column in the header's reply, when not the first of its own. */
  from?: string
}

export type Field =
  | (FieldBase & {
      as: 'party'
      from: string
      names: { name: string; code?: string }
      choose: (bill: Bill) => Promise<Party | undefined>
      hint?: string
      /** A choice with which this check would fail isn't taken. */
      refusedBy?: Check
      chosen?: (bill: Bill) => void
      /** Type of its default value, and the stem of the columns that hold it: FOrgan1 for FOrgan1Key, FOrgan1Name. */
      standard?: { type: string; stem: string; withCode?: true }
      /** Stays open while the bill is only locked. */
      free?: true
      /** Keeps its value on 新建. */
      kept?: true
      /** Its column is sent only when something was chosen. */
      optional?: true
    })
  | (FieldBase & {
      as: 'text' | 'decimal'
      asNumber?: true
      keys?: 'tel'
      /** What is wrong with the text while it is typed. */
      typing?: (text: string) => string | undefined
      /** Opens a list that fills it. */
      pick?: (bill: Bill) => void
    })
  | (FieldBase & { as: 'date'; free?: true })
  | (FieldBase & { as: 'shown'; show: (bill: Bill) => string | number; tone?: Tone; labelTone?: Tone })

type Tone = (bill: Bill) => string | undefined

export interface SheetEntry {
  label: string
  run: () => unknown
}

/** What a save writes besides, and what happens around the bill's life. */
export interface Extras {
  settlement?: Settlement
  /** The bill was begun, loaded, saved, audited or copied: figures that the server computes are read again. */
  refresh?: () => void
  /** The screen begins a new bill, or makes a copy its own. */
  begun?: (why: 'new' | 'copy') => void
  loaded?: (header: Row) => void
  /** Entries of the sheet "扩展" behind the audit. */
  sheet?: () => SheetEntry[]
  /** False keeps the bill from being audited; it has told the user why. */
  mayAudit?: () => Promise<boolean>
  /** Operation log of a later save; one "修改" when absent. */
  log?: (sets: SentSets) => { type: string; text: string }[]
  /** Further values that the header record holds, by column. */
  values?: () => Record<string, string | undefined>
}

export type SentSets = LineSets & { settlement?: ChangeRow[] }

/** The money received or paid with the bill: the second pane below the header. */
export interface Settlement {
  label: string
  readonly count: number
  load(formKey: string): Promise<void>
  clear(): void
  removeAll(): void
  /** The rows stay as rows of a new bill. */
  copied(): void
  changeRows(formKey: string): ChangeRow[]
  sent(rows: ChangeRow[]): void
  settle(formKey: string): Promise<void>
  readonly view: Component
}
