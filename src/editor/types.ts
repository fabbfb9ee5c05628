import type { Component } from 'vue'
import type { Asker, Params } from '@/api/comm'
import type { ListSource } from '@/picker/types'
import type { StoredKey } from '@/saving/records'
import type { Row } from '@/utils/rows'
import type { PictureField } from './fields/pictures'
import type { CodeField, TextField } from './fields/texts'

/** What is known of an editor before the server has been asked. */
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

/** What makes one kind of record different from the others. It holds nothing of an open form. */
export interface Declaration {
  code: CodeField
  name: TextField
  /** The cards of the form. */
  sections: readonly Section[]
  /** Gives undefined when the server has no record under the key. */
  load(key: string, asker: Asker): Promise<StoredRecord | undefined>
  /**
   * The list that shows the record until it is deleted. It is needed because some SQL files still load a deleted one.
   */
  list: ListSource

  /** They run in this order, and the first that objects stops the save. */
  checks: readonly Check[]
  /** Asks the server whether no other record has this code or name: one of `checks.ts`. */
  isFree(record: Params): Promise<boolean>
  /** The table of the record itself, and its columns after `FKey`. */
  table: string
  columns: RecordColumns
  /** The rows of other tables that are saved with the record, in the order in which they are sent. */
  details?: readonly Detail[]
  log: Log
  /** The requests that write the names of the pictures, once the record is stored. */
  pictures?: { field: PictureField; link(form: Form): Promise<unknown>[] }
  /** Runs after every save. The user doesn't wait for it. */
  afterSave?(key: string): Promise<unknown>
  /** Ends the notice "您可以继续添加…". */
  another: string
}

/** How an editor opens, and which buttons and messages it has. */
export interface EditorPage {
  /** The route's parameter with the key of a stored record. */
  opensBy: 'key' | 'formKey'
  opensReadOnly: boolean
  /** A new record is followed by "保存成功" too, as a stored one always is. */
  confirmsNew: boolean
  buttons: readonly Button[]
  tellFailedCheck(text: string): unknown
}

export interface Button {
  label: string
  /** At other times the button is dimmed. */
  when: 'editing' | 'viewing'
  run(form: Form): unknown
}

export interface Section {
  title?: string
  /** The section starts folded, and its fields show once the user unfolds it. */
  folded?: true
  fields: readonly Field[]
}

/** Declarations refer to a field by the object itself, not by a name, so that the compiler finds a slip. */
export interface Field<Value = unknown> extends FieldLook {
  /** The component that draws the field. It gets the props `form` and `field`. */
  view: Component
  blank: Value
  /**
   * Gives undefined when the reply lacks the column. What the server has there isn't known then, and a save leaves it
   * alone.
   */
  read(stored: StoredRecord, asker: Asker): Value | undefined | Promise<Value | undefined>
  /** What the next new record starts with, where that isn't `blank`. */
  next?(value: Value): Value
  /** What a copy of the record takes over, where that isn't all. */
  copied?(value: Value): Value
  /** The value as a save sends it and then shows it, where that isn't just what was typed. */
  settled?(value: Value): Value
  /** `settled` is for typed values alone: one that the server gave stays as it is, and an update leaves it out. */
  staysAsRead?: true
  /** The value in the form in which it is compared, to see whether another phone has changed it. */
  plain(value: Value): unknown
  /** The server may store the value in its own way: in capitals, cut short, or under another name. */
  respelled?: boolean
  /** Called before a save with the value that the server holds, to take over what only the server decides. */
  catchUp?(form: Form, stored: Value): void
}

export interface FieldLook {
  label: string
  /** Only marks the field as needed. A check of the declaration sees to it. */
  required?: true
  /** Shares its line with its neighbour where there is room. */
  half?: true
  /** It can't be changed, even while the rest of the form can. */
  fixed?: boolean
  /** What an empty field shows: `hint` while the form can be changed, `readOnlyHint` while it can't. */
  hint?: string
  readOnlyHint?: string
}

/** A field that fills one column. */
export interface ColumnField<Value = unknown> extends Field<Value> {
  /** Gives undefined when the form doesn't know what the value stands for. The stored one stays then. */
  sent(value: Value): Scalar | undefined
}

export type Scalar = string | number | boolean

/**
 * Where a column gets its value: from a field, as a fixed value or from a function. Undefined leaves the column out.
 */
export type ColumnSource = ColumnField | Scalar | undefined | ((form: Form) => Scalar | undefined)

/** A column with `whenSet` is left out as long as it is empty both here and on the server. */
export type RecordColumn = ColumnSource | { whenSet: ColumnSource }
export type RecordColumns = Readonly<Record<string, RecordColumn>>

/** A record as the server has it. */
export interface StoredRecord {
  row: Row
  /** The stored rows of tick lists and tables, by their field. */
  lists?: ReadonlyMap<Field, readonly Row[]>
}

/** Rows of another table that belong to the record. Each has an id that says what it stands for, such as one colour. */
export interface Detail {
  table: string
  sorted: boolean
  /** The keys of the stored rows, by id. */
  storedKeys(stored: StoredRecord): { id: string; key: string }[]
  /** The rows as the form has them. A stored row that isn't among them stays as it is. */
  rows(form: Form): DetailRow[]
}

export interface DetailRow {
  id: string
  columns: RecordColumns
  /** The key of a new row that was given one when the user added it. */
  key?: string
  /** The user has removed the row. */
  gone?: boolean
  /** The row is inserted where it is missing, and never updated. */
  insertOnly?: boolean
}

/** What the operation log says of a changed record, besides its code and name. */
interface Log {
  module: number
  heading: string
  traits?(form: Form): Trait[]
  prices?: readonly TextField[]
}

/** A fact that the log gives of a record, as it was stored and as it is saved now. */
export interface Trait {
  label: string
  old: unknown
  now: unknown
}

/** Why a save can't go on: a text for the page's own message, or a function that shows another one. */
type Objection = string | (() => unknown)
export type Check = (form: Form) => Objection | undefined | Promise<Objection | undefined>

/** Values by their fields. Where a field is missing, its value isn't known. */
export type FieldValues = ReadonlyMap<Field, unknown>

interface RecordKey extends StoredKey {
  /** Its list finds the record as it is stored now, so if the list loses it later, it was deleted. */
  listed?: boolean
  /** The record was saved, but what the server has made of it hasn't been read yet. */
  unread?: boolean
}

/** One open record as the user sees and changes it. */
export interface Form {
  readonly page: EditorPage
  readonly declared: Declaration
  /** Aborted when the screen closes. */
  readonly signal: AbortSignal
  /** Given with each request for the options of a field. The form opens without those that the server refuses. */
  readonly optionsAsker: { signal: AbortSignal; refused: Set<string> }
  /** Values are replaced, never changed in place. */
  readonly values: Map<Field, unknown>
  /** The values that the server holds, as last read or saved here; none for a new record. */
  storedValues: FieldValues
  /** The stored values of the record from which this new one was copied. */
  copiedFrom: FieldValues
  /** The values of each save that got no answer or a refusal. The server may hold those instead. */
  unanswered: readonly FieldValues[]
  record: RecordKey
  /** The keys of rows that the server holds and of those that were sent to it, by detail and id. */
  rowKeys: Map<Detail, Map<string, StoredKey>>
  /** The record was begun on this form, and no save of it is known to have succeeded. */
  isNew: boolean
  editing: boolean
  saving: boolean
  /** Ends what is still being read after an opening or a save. */
  learning: AbortController
  /** Tells of the new record that was saved last. */
  notice?: { text: string; record: string; time: string }
}
