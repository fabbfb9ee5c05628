import type { ChangeRow, Holder } from '@/api/comm'
import type { Row } from '@/utils/rows'

export interface StoredKey {
  key: string
  /** The server has a record under it. */
  saved: boolean
}

/** A record that the user can delete before the next save. */
export interface Deletable extends StoredKey {
  /** A request to save it has gone out, whatever became of it. */
  sent: boolean
  /** Hidden until the next save takes it from the server. */
  deleted: boolean
}

export const withoutBraces = (key: unknown) =>
  String(key ?? '')
    .replace(/[{}]/g, '')
    .trim()

/** A key as it is compared: replies have it with or without braces, in either case and with blanks behind. */
export const plainKey = (key: unknown) => withoutBraces(key).toUpperCase()

export const sameKey = (one: unknown, other: unknown) => plainKey(one) === plainKey(other)

export const keyHolder = ({ key, saved }: StoredKey): Holder => (saved ? { value: key } : { newValue: key })

export const changeTypeOf = ({ saved }: Pick<StoredKey, 'saved'>) => (saved ? 'update' : 'insert')

export const deletion = (key: string): ChangeRow => ({ FKey: { value: key }, __type: 'delete' })

export const withoutDeleted = <One extends Deletable>(records: readonly One[]) =>
  records.filter(({ deleted }) => !deleted)

/** A deleted record is forgotten at once only when the server can't have it. */
export const stillNeeded = ({ deleted, saved, sent }: Deletable) => !deleted || saved || sent

/** Marks records by the rows that the server has now. */
export function markStored(records: readonly StoredKey[], rows: readonly Row[]): void {
  const keys = new Set(rows.map((row) => plainKey(row.FKey)))
  for (const record of records) record.saved = keys.has(plainKey(record.key))
}
