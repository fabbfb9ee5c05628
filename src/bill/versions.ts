import { keyOf, type ChangeRow } from '@/api/comm'
import { plainKey } from '@/saving/records'
import { plainValue, sameValue, type ValueKind } from '@/saving/values'
import type { Row } from '@/utils/rows'
import type { HeaderField } from './header/types'
import { heldIn, partyOf, textOf } from './header/values'
import type { Changes, ComparedColumns, StoredRows } from './lines'
import type { Bill } from './types'

/** All that users type and pick in a bill, as it stands at one time: by record, then by column. */
export type Version = ReadonlyMap<string, Values>
type Values = Readonly<Record<string, string | number>>

export const noVersion: Version = new Map()

/** Lines and all else below the header, as the server has given them. */
export function versionOf(bill: Bill, ofParts: readonly StoredRows[]): Version {
  const stored = Object.assign({}, ...ofParts) as StoredRows
  const version = new Map<string, Values>()
  for (const [set, columns] of setsOf(bill)) {
    for (const row of stored[set] ?? []) {
      const values = plainValues(columns, (column) => row[column])
      version.set(recordId(set, row.FKey), values)
    }
  }
  return version
}

export const withHeader = (bill: Bill, version: Version, header: Row): Version =>
  new Map(version).set(
    'header',
    plainValues(headerColumns(bill), (column) => header[column]),
  )

/** The version that the server has once it has stored the bill as it stands, with these changes. */
export function versionAfter(bill: Bill, before: Version, changes: Changes): Version {
  const version = new Map(before)
  // A column that isn't written stays as it was, and is empty in a new record.
  const write = (id: string, columns: ComparedColumns, valueOf: (column: string) => unknown) =>
    version.set(id, { ...(before.get(id) ?? plainValues(columns, () => null)), ...plainValues(columns, valueOf) })

  const held = Object.fromEntries(headerValues(bill).map(({ column, value }) => [column, value]))
  write('header', headerColumns(bill), (column) => held[column])
  for (const [set, columns] of setsOf(bill)) {
    for (const row of changes[set] ?? []) {
      const id = recordId(set, keyOf(row))
      if (row.__type === 'delete') version.delete(id)
      else write(id, columns, (column) => writtenIn(row, column))
    }
  }
  return version
}

type MayDiffer = (id: string, column: string, value: string | number) => boolean

/**
 * A column that only one of them has is not compared. These are plain loops, because a long bill has thousands of
 * records.
 */
export function sameVersion(one: Version, other: Version, mayDiffer: MayDiffer = () => false): boolean {
  if (one.size !== other.size) return false
  for (const [id, values] of one) {
    const others = other.get(id)
    if (!others) return false
    for (const column in values) {
      const value = values[column]!
      const theirs = others[column]
      if (theirs !== undefined && !sameValue(value, theirs) && !mayDiffer(id, column, value)) return false
    }
  }
  return true
}

/** Whether a server may have made this of what was sent. Servers keep texts in their own way and fill empty columns. */
export function isKept(bill: Bill, sent: Version, found: Version): boolean {
  const columns = new Map([['header', headerColumns(bill)], ...setsOf(bill)])
  const isText = (id: string, column: string) => columns.get(id.split(' ')[0]!)![column] === 'text'
  return sameVersion(sent, found, (id, column, value) => value === '' || isText(id, column))
}

/** Whether the server may hold this although no other phone has changed the bill. */
export function isOurs(bill: Bill, found: Version): boolean {
  const { versions, unread } = bill.data
  const sent = unread ? versions : versions.slice(1)
  return versions.some((one) => sameVersion(one, found)) || sent.some((one) => isKept(bill, one, found))
}

const recordId = (set: string, key: unknown) => `${set} ${plainKey(key)}`

/** The records below the header, by the name of their set. */
const setsOf = ({ parts }: Bill): [set: string, ComparedColumns][] =>
  parts.flatMap(({ compared }) => Object.entries(compared))

function plainValues(columns: ComparedColumns, valueOf: (column: string) => unknown): Values {
  const values: Record<string, string | number> = {}
  for (const column in columns) {
    const value = valueOf(column)
    if (value !== undefined) values[column] = plainValue(columns[column]!, value)
  }
  return values
}

function writtenIn(row: ChangeRow, column: string): unknown {
  const holder = row[column]
  return typeof holder === 'object' && holder && 'newValue' in holder ? holder.newValue : undefined
}

interface HeaderValue {
  /** The column in which a stored bill has it. */
  column: string
  kind: ValueKind
  value: string | null | undefined
}

const kinds = { text: 'text', amount: 'number', date: 'day' } as const

/** What users type and pick in the header. */
const headerValues = (bill: Bill): HeaderValue[] => bill.declared.header.flatMap((field) => headerValue(bill, field))

function headerValue(bill: Bill, field: HeaderField): HeaderValue | [] {
  if (field.as === 'party') {
    const { key, name } = field.from
    // The name beside a key may change without the bill. A key can't be emptied, and while it is empty it may not be
    // written.
    if (key) return { column: key, kind: 'key', value: partyOf(bill, field).key || undefined }
    return { column: name!, kind: 'text', value: heldIn(bill.data.parties, field).name }
  }
  if (field.as === 'shown' || field.as === 'total' || !field.from) return []
  return { column: field.from, kind: kinds[field.as], value: textOf(bill, field) }
}

const headerColumns = (bill: Bill): ComparedColumns =>
  Object.fromEntries(headerValues(bill).map(({ column, kind }) => [column, kind]))
