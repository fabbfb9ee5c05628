import type { ChangeRow, Holder } from '@/api/comm'
import type { Row } from '@/utils/rows'

export interface StoredKey {
  key: string
  /** The server has a record under this key. */
  saved: boolean
}

/** A record that the user can delete before the next save. */
export interface Deletable extends StoredKey {
  /** A request to save it has been sent, whatever became of that. */
  sent: boolean
  /** The user no longer sees it, and the next save deletes it on the server. */
  deleted: boolean
}

export const withoutBraces = (key: unknown) =>
  String(key ?? '')
    .replace(/[{}]/g, '')
    .trim()

/**
 * A key in the form in which it is compared. Replies have it with or without braces, in either case, and with blanks at
 * its end.
 */
export const plainKey = (key: unknown) => withoutBraces(key).toUpperCase()

export const sameKey = (one: unknown, other: unknown) => plainKey(one) === plainKey(other)

export const keyHolder = ({ key, saved }: StoredKey): Holder => (saved ? { value: key } : { newValue: key })

export const changeTypeOf = ({ saved }: Pick<StoredKey, 'saved'>) => (saved ? 'update' : 'insert')

export const deletion = (key: string): ChangeRow => ({ FKey: { value: key }, __type: 'delete' })

export const withoutDeleted = <One extends Deletable>(records: readonly One[]) =>
  records.filter(({ deleted }) => !deleted)

/** A deleted record can be forgotten at once only if the server can't have it. */
export const stillNeeded = ({ deleted, saved, sent }: Deletable) => !deleted || saved || sent

/** Notes for each record whether it is among the rows that the server has now. */
export function markStored(records: readonly StoredKey[], rows: readonly Row[]): void {
  const keys = new Set(rows.map((row) => plainKey(row.FKey)))
  for (const record of records) record.saved = keys.has(plainKey(record.key))
}
