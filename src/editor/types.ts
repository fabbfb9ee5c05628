import type { Component } from 'vue'
import type { Asker, Params } from '@/api/comm'
import type { ListSource } from '@/picker/types'
import type { StoredKey } from '@/saving/records'
import type { Row } from '@/utils/rows'
import type { PictureField } from './fields/pictures'
import type { CodeField, TextField } from './fields/texts'

/** What is known of an editor before the server was asked. */
export interface Editor {
  /** One of `pages.ts`. */
  page: EditorPage
  title: string | { new: string; stored: string; modifying?: string }
  /**
   * Reads the code rule and the lists that the fields offer, and says what the record is made of. A list that the server
   * refuses is empty.
   */
  declare(asker: Asker): Promise<Declaration>
}

/** What makes one kind of record what it is. It keeps nothing of an open form. */
export interface Declaration {
  code: CodeField
  name: TextField
  /** The cards of the form. */
  sections: readonly Section[]
  /** Undefined when the server has no record under the key. */
  load(key: string, asker: Asker): Promise<StoredRecord | undefined>
  /** The list that has the record until it is deleted; some files load a deleted one all the same. */
  list: ListSource

  /** In this order; the first that objects stops the save. */
  checks: readonly Check[]
  /** The server's check for a second record of the same code or name: one of `checks.ts`. */
  isFree(record: Params): Promise<boolean>
  /** The record itself: its columns behind `FKey`. */
  table: string
  columns: RecordColumns
  /** Its further change sets, in the order sent. */
  details?: readonly Detail[]
  log: Log
  /** The requests that write the names of the pictures, once the record is stored. */
  pictures?: { field: PictureField; link(form: Form): Promise<unknown>[] }
  /** Follows every save; nobody waits for it. */
  afterSave?(key: string): Promise<unknown>
  /** Ends the notice "您可以继续添加…". */
  another: string
}

/** How an editor behaves in the small things. */
export interface EditorPage {
  /** The route's parameter with the key of a stored record. */
  opensBy: 'key' | 'formKey'
  opensReadOnly: boolean
  /** A new record too gets "保存成功". */
  confirmsNew: boolean
  buttons: readonly Button[]
  tellFailedCheck(text: string): unknown
}

export interface Button {
  label: string
  /** It is dimmed at other times. */
  when: 'editing' | 'viewing'
  run(form: Form): unknown
}

export interface Section {
  title?: string
  /** Its fields show once it is unfolded. */
  folded?: true
  fields: readonly Field[]
}

/** Declarations refer to a field by the field itself: a slip is one that the compiler hears. */
export interface Field<Value = unknown> extends FieldLook {
  /** Draws it; takes the props `form` and `field`. */
  view: Component
  blank: Value
  /** Undefined where the reply lacks its column: what the server has there isn't known, and stays. */
  read(stored: StoredRecord, asker: Asker): Value | undefined | Promise<Value | undefined>
  /** What the next new record starts with, where that isn't `blank`. */
  next?(value: Value): Value
  /** What a save makes of a value, and leaves on the screen. */
  settled?(value: Value): Value
  /** That holds for what was typed. What the server gave stays as it is, and an update leaves it out. */
  staysAsRead?: true
  /** Its value as it is compared: where the server has another one, that was changed elsewhere. */
  plain(value: Value): unknown
  /** The server may keep it in its own way: in capitals, cut, under another name. */
  respelled?: boolean
  /** Takes over, before a save, what the server decides by itself. */
  catchUp?(form: Form, stored: Value): void
}

export interface FieldLook {
  label: string
  /** Marked as needed; a check says so. */
  required?: true
  /** Shares its line with its neighbour where there is room. */
  half?: true
  /** Can't be changed even while the form can. */
  fixed?: boolean
  /** What it says while empty: on an open form, and on a read-only one. */
  hint?: string
  readOnlyHint?: string
}

/** A field that fills one column. */
export interface ColumnField<Value = unknown> extends Field<Value> {
  /** Undefined where the form can't tell what the value stands for: the stored one stays. */
  sent(value: Value): Scalar | undefined
}

export type Scalar = string | number | boolean

/** A field, a fixed value, or anything else; undefined leaves the column out. */
export type ColumnSource = ColumnField | Scalar | undefined | ((form: Form) => Scalar | undefined)

/** `whenSet` is left out while it is empty, here and on the server. */
export type RecordColumn = ColumnSource | { whenSet: ColumnSource }
export type RecordColumns = Readonly<Record<string, RecordColumn>>

/** A record as the server has it. */
export interface StoredRecord {
  row: Row
  /** The rows behind tick lists and tables. */
  lists?: ReadonlyMap<Field, readonly Row[]>
}

/** Rows of one table that belong to the record. An id says what a row stands for, whatever key it has. */
export interface Detail {
  table: string
  sorted: boolean
  /** The keys of the stored rows, by id. */
  storedKeys(stored: StoredRecord): { id: string; key: string }[]
  /** What the form stands for. A stored row that isn't named stays as it is. */
  rows(form: Form): DetailRow[]
}

export interface DetailRow {
  id: string
  columns: RecordColumns
  /** Its key as a new row, where it brings its own. */
  key?: string
  /** The user has taken it away. */
  gone?: boolean
  /** Once stored it is never written again. */
  insertOnly?: boolean
}

/** What the operation log says of a changed record, besides its code and name. */
interface Log {
  module: number
  heading: string
  traits?(form: Form): Trait[]
  prices?: readonly TextField[]
}

/** Something that the log tells of a record, as it was stored and as it is saved. */
export interface Trait {
  label: string
  old: unknown
  now: unknown
}

/** Why a save can't go on: a text, or a message of another form than the page's. */
type Objection = string | (() => unknown)
export type Check = (form: Form) => Objection | undefined | Promise<Objection | undefined>

/** A field that is missing says nothing. */
export type FieldValues = ReadonlyMap<Field, unknown>

interface RecordKey extends StoredKey {
  /** Its list finds it as it is stored now, so a list without it means that it was deleted. */
  listed?: boolean
  /** Saved, and what the server has made of that hasn't been read yet. */
  unread?: boolean
}

/** One open record as the user sees and changes it. */
export interface Form {
  readonly page: EditorPage
  readonly declared: Declaration
  /** Over when the screen closes. */
  readonly signal: AbortSignal
  /** Asks for the options of its fields: the form opens without those that the server refuses. */
  readonly optionsAsker: { signal: AbortSignal; refused: Set<string> }
  /** Values are replaced, never changed in place. */
  readonly values: Map<Field, unknown>
  /** The values that the server holds, as last read or saved here; none for a new record. */
  storedValues: FieldValues
  /** The same of the record that a new one was copied from. */
  copiedFrom: FieldValues
  /** Those that it may hold instead, each sent by a save that got no answer or a refusal. */
  unanswered: readonly FieldValues[]
  record: RecordKey
  /** By detail and id: the rows that the server holds, and those whose insert has gone out. */
  rowKeys: Map<Detail, Map<string, StoredKey>>
  /** Begun here, and no save of it is known to have succeeded. */
  isNew: boolean
  editing: boolean
  saving: boolean
  /** Ends what is being read behind an opening or a save. */
  learning: AbortController
  /** The new record that was saved last. */
  notice?: { text: string; record: string; time: string }
}
