import type { Params } from '@/api/comm'
import type { PrintSource } from '@/printing/types'
import type { SentColumns } from '@/saving/changeSets'
import type { LogEntry } from '@/saving/log'
import type { Approval } from '@/utils/approval'
import type { Row } from '@/utils/rows'
import type { HeaderField, HeaderSource, Named, PartyField, TextsAndParties, Total } from './header/types'
import type { BillKind } from './kinds'
import type { BillLines, BillPart, Changes } from './lines'
import type { Mode } from './state'
import type { Version } from './versions'

/** One open bill as the user sees and changes it. */
export interface BillData extends TextsAndParties {
  formKey: string
  /** Empty where a stored bill has no status record, undefined where the reply doesn't say. */
  statusKey: string | undefined
  /** Empty until the first save asks for a number. */
  code: string
  date: string
  /** The moment at which it was begun. Its dates hold that until others are picked. */
  presetDate: string
  /** Ids of the dates that were picked, be it the same ones. */
  picked: string[]
  approval: Approval
  /** The server has it under `formKey`. */
  stored: boolean
  /** So much of its stored quantity is in no line that came; a save takes it out of the totals. */
  hidden: number
  mode: Mode
  /** Why not all of a stored bill is there. */
  incomplete: string
  /** A save runs: nothing can be changed. */
  saving: boolean
  /** What the server may hold if nobody else has changed it: as loaded or saved, then each save not known to be done. */
  versions: readonly Version[]
  /** The first of them was sent, and nobody knows yet what the server has made of it. */
  unread: boolean
  /** Nobody could tell what became of a save. */
  mayBeSaved: boolean
  /** It was made on this screen, be it as a copy, and not opened from a list. */
  madeHere: boolean
  /** By total id. */
  storedTotals: Partial<Record<string, number>>
  /** Those that another client has worked out in floating point, and what the lines added up to exactly. */
  theirTotals: Partial<Record<string, { stored: number; exact: number }>>
}

export interface Bill {
  readonly kind: BillKind
  /** Over when its screen closes: what it has asked for reaches nobody then. */
  readonly signal: AbortSignal
  readonly declared: BillDeclaration
  readonly data: BillData
  readonly lines: BillLines
  /** The lines, and the records of the second pane. */
  readonly parts: readonly BillPart[]
  /** Those of its fields, then those of the declaration. */
  readonly extras: readonly Extra[]
}

/** What makes one kind of bill what it is. It keeps nothing of an open bill: see `perBill`. */
export interface BillDeclaration {
  /** One of `patterns.ts`, with what differs: `{ ...tablePage, newIsAdded: true }`. */
  page: BillPage
  /** Title where it isn't the kind's. */
  title?: string

  header: readonly HeaderField[]
  /** In the order in which they are tested after a load. */
  totals: readonly Total[]
  /** SQL file that gives the header of a stored bill, and its column with the key of the status record. */
  load: SqlFile & { statusKey: string }
  /** The header record: its columns behind `FFormKey`, in the order sent. */
  table: string
  columns: SentColumns<HeaderSource>

  lines: (bill: Bill) => BillLines
  /** Further records, behind a switch beside the lines. */
  secondPane?: { label: string; part: (bill: Bill) => BillPart }
  /** The change sets in the order sent, where that isn't header, state, those of the parts, log. */
  saves?: readonly string[]

  /** In this order, before the lines are looked at. */
  checks?: readonly Check[]
  /** The sheet offers 分享到微信 when there is one. */
  share?: { title: string; summary: (bill: Bill, company: string) => string } | 'unsupported'
  extras?: readonly Extra[]
}

/** How an entry screen behaves in the small things. */
export interface BillPage {
  /** System parameters without which it doesn't open. */
  params: readonly number[]
  /** One of them whose value it can't work with. */
  wrongParam?: () => number | undefined
  /** Where the company wants bills audited as soon as they are saved. */
  auditsAfterSave: boolean
  /** 保存 does nothing at all while there are no lines. */
  ignoresEmpty: boolean
  /** 新建 makes a bill that 取消 empties. */
  newIsAdded: boolean
  /** The key of a bill opened from the menu goes in capitals. */
  capitalKey: boolean
  /** The approval state stands beside the header's switch. */
  badge: boolean
  /** A stored bill without a status record gets one with its next save. */
  addsMissingState: boolean
  /** An update of the status record writes the bill's key again. */
  rewritesStateKey: boolean
  /** 云打印 prints what is stored while the bill is being changed, too. */
  cloudPrintsWhileChanged: boolean
  /** Remark of its cloud print jobs. */
  cloudRemark: string
  /** Shown while one is sent. */
  cloudWait: string
  /** Its change sets carry `__fieldINfo`; that of the log always does. */
  sendsFieldInfo: boolean

  /** 新建 has emptied the bill. */
  afterNew(bill: Bill): unknown
  /** 取消 was confirmed. */
  cancel(bill: Bill): unknown
  tellFailedCheck(text: string): Promise<unknown>
  tellWrongTotals(texts: readonly string[]): Promise<unknown>
}

/** Keys of the bill and its lines go into its parameters by themselves. */
export interface SqlFile {
  file: string
  params?: Readonly<Params>
}

/** Why an action can't go on, for the user. */
export type Check = (bill: Bill) => string | undefined

export interface SheetEntry {
  label: string
  run: () => unknown
}

/**
 * Takes part in a bill's life, for what can't be said in data. A bill can have any number of them. If `begun`,
 * `modified` or `chosen` gives a promise, a save waits for it.
 */
export interface Extra {
  /** The screen has opened on a new bill, has begun another with 新建, or has made a copy its own. */
  begun?(bill: Bill, how: 'opened' | 'new' | 'copy'): unknown
  /** 修改 has opened a saved bill. */
  modified?(bill: Bill): unknown
  /** The user has chosen a party of the header. */
  chosen?(bill: Bill, field: PartyField, former: Named): unknown
  /** The bill isn't whole before a promise that it gives is settled. */
  loaded?(bill: Bill, header: Row): unknown
  /** The bill was begun, loaded, saved, audited or copied: figures that the server computes are read again. */
  refresh?(bill: Bill): void
  /** Entries of the sheet "扩展" behind the audit. */
  sheet?(bill: Bill): SheetEntry[]
  /** False keeps the bill from being audited; it has told the user why. */
  mayAudit?(bill: Bill): Promise<boolean>
  /** Operation log of a later save; one "修改" when there is none. */
  log?(bill: Bill, changes: Changes): LogEntry[]
  /** Print values that no field holds. */
  printed?(bill: Bill): PrintSource['values']
  /** Those of them that the server may still be asked for. */
  late?(bill: Bill): PrintSource['late']
}
