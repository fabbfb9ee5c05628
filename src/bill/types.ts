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
  /**
   * The key of its status record. It is empty where a stored bill has none, and undefined where the reply doesn't say.
   */
  statusKey: string | undefined
  /** Empty until the first save asks for a number. */
  code: string
  date: string
  /** The moment at which it was begun. Its dates hold that until others are picked. */
  presetDate: string
  /** Ids of the dates that the user has picked, even if he picked the same day. */
  picked: string[]
  approval: Approval
  /** The server has it under `formKey`. */
  stored: boolean
  /** How much of its stored quantity is in none of the lines that came. A save takes that out of the totals. */
  hidden: number
  mode: Mode
  /** Tells the user why a stored bill isn't there as a whole. */
  incomplete: string
  /** True while a save runs. Nothing can be changed then. */
  saving: boolean
  /**
   * What the server may hold if nobody else has changed the bill: first what was loaded or saved, then each save of
   * which nobody knows whether it was done.
   */
  versions: readonly Version[]
  /** The first version is what was just sent, and nobody has read yet what the server has made of it. */
  unread: boolean
  /** A save was sent, and nobody could tell what became of it. */
  mayBeSaved: boolean
  /** It was made on this screen, be it as a copy, and not opened from a list. */
  madeHere: boolean
  /** By total id. */
  storedTotals: Partial<Record<string, number>>
  /** Totals that another client has worked out in floating point, each with the exact sum of the lines at that time. */
  theirTotals: Partial<Record<string, { stored: number; exact: number }>>
}

export interface Bill {
  readonly kind: BillKind
  /** Ends when the bill's screen closes. Answers that come later reach nobody. */
  readonly signal: AbortSignal
  readonly declared: BillDeclaration
  readonly data: BillData
  readonly lines: BillLines
  /** The lines, and the records of the second pane. */
  readonly parts: readonly BillPart[]
  /** Those of its fields come first, then those of the declaration. */
  readonly extras: readonly Extra[]
}

/** What makes one kind of bill what it is. It keeps nothing of an open bill: see `perBill`. */
export interface BillDeclaration {
  /** One of `patterns.ts`, with what differs: `{ ...tablePage, newIsAdded: true }`. */
  page: BillPage
  /** Title where it isn't the kind's. */
  title?: string

  header: readonly HeaderField[]
  /** The totals, in the order in which they are tested after a load. */
  totals: readonly Total[]
  /** The SQL file that gives the header of a stored bill, and the column that holds the key of the status record. */
  load: SqlFile & { statusKey: string }
  /** The table of the header record. `columns` are sent in their order, behind `FFormKey`. */
  table: string
  columns: SentColumns<HeaderSource>

  lines: (bill: Bill) => BillLines
  /** Further records, behind a switch beside the lines. */
  secondPane?: { label: string; part: (bill: Bill) => BillPart }
  /** The order of the change sets, where that isn't header, state, those of the parts, log. */
  saves?: readonly string[]

  /** They run in this order, before the lines are checked. */
  checks?: readonly Check[]
  /** With it, the sheet offers 分享到微信. */
  share?: { title: string; summary: (bill: Bill, company: string) => string } | 'unsupported'
  extras?: readonly Extra[]
}

/** How an entry screen behaves in the small things. */
export interface BillPage {
  /** System parameters that the company must have set, or the screen doesn't open. */
  params: readonly number[]
  /** Gives one of these parameters if its value makes no sense here. */
  wrongParam?: () => number | undefined
  /** The bill is audited as soon as it is saved, if the company wants that. */
  auditsAfterSave: boolean
  /** 保存 does nothing at all while there are no lines. */
  ignoresEmpty: boolean
  /** A bill begun with 新建 loses its lines with 取消. */
  newIsAdded: boolean
  /** The key of a bill that is begun from the menu is sent in capitals. */
  capitalKey: boolean
  /** The approval state is shown beside the switch of the header. */
  badge: boolean
  /** A stored bill without a status record gets one with its next save. */
  addsMissingState: boolean
  /** An update of the status record writes the bill's key again. */
  rewritesStateKey: boolean
  /** 云打印 prints what is stored while the bill is being changed, too. */
  cloudPrintsWhileChanged: boolean
  /** The remark of its cloud print jobs. */
  cloudRemark: string
  /** The text of the overlay while such a job is sent. */
  cloudWait: string
  /** Its change sets carry `__fieldINfo`. The set of the log always does. */
  sendsFieldInfo: boolean

  /** 新建 has emptied the bill. */
  afterNew(bill: Bill): unknown
  /** 取消 was confirmed. */
  cancel(bill: Bill): unknown
  tellFailedCheck(text: string): Promise<unknown>
  tellWrongTotals(texts: readonly string[]): Promise<unknown>
}

/** The keys of the bill and its lines are added to its parameters by themselves. */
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
  /**
   * The header of a stored bill has come. If this gives a promise, the bill counts as loaded only when that is settled.
   */
  loaded?(bill: Bill, header: Row): unknown
  /** The bill was begun, loaded, saved, audited or copied: figures that the server computes are read again. */
  refresh?(bill: Bill): void
  /** Entries of the sheet "扩展", which stand below 审核. */
  sheet?(bill: Bill): SheetEntry[]
  /** Gives false to keep the bill from being audited, after telling the user why. */
  mayAudit?(bill: Bill): Promise<boolean>
  /** The operation log of a save that changes a stored bill. Without any entries it says "修改". */
  log?(bill: Bill, changes: Changes): LogEntry[]
  /** Print values that don't come from a field. */
  printed?(bill: Bill): PrintSource['values']
  /** Those print values that the server may still be asked for when the user prints. */
  late?(bill: Bill): PrintSource['late']
}
