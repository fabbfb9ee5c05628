import { keyOf, type ChangeRow, type Row } from '@/api/comm'
import { plainKey } from '@/saving/records'
import { plainValue, sameValue, type ValueKind } from '@/saving/values'
import { readerOf, valueIn } from '@/utils/rows'
import type { Field } from './header/types'
import { partyOf, textOf } from './header/values'
import type { Changes, Stored } from './lines'
import type { Bill, BillDeclaration } from './types'

type Plain = Readonly<Record<string, string | number>>

/** All that users type and pick in a bill, as it stands at one time: by record, then by column. */
export type Version = ReadonlyMap<string, Plain>

export const noVersion: Version = new Map()

/** Lines and all else below the header, as the server has given them. */
export function versionOf(bill: Bill, ofParts: readonly Stored[]): Version {
  const stored = Object.assign({}, ...ofParts) as Stored
  const version = new Map<string, Plain>()
  for (const [set, columns] of compared(bill)) {
    const rows = stored[set] ?? []
    const read = readerOf(rows)
    for (const row of rows) {
      const values = plain(columns, (column) => read(row, column))
      version.set(recordId(set, read(row, 'FKey')), values)
    }
  }
  return version
}

export const withHeader = (bill: Bill, version: Version, header: Row): Version =>
  new Map(version).set('header', plain(headerColumns(bill.declared), given(header)))

/** As it will be once the server has stored the bill as it stands, with these changes. */
export function versionAfter(bill: Bill, before: Version, changes: Changes): Version {
  const version = new Map(before)
  // What isn't written stays as it was; in a new record it is empty.
  const write = (id: string, columns: Columns, valueOf: ValueOf) =>
    version.set(id, { ...(before.get(id) ?? plain(columns, () => null)), ...plain(columns, valueOf) })

  write('header', headerColumns(bill.declared), given(headerOf(bill)))
  for (const [set, columns] of compared(bill)) {
    for (const row of changes[set] ?? []) {
      const id = recordId(set, keyOf(row))
      if (row.__type === 'delete') version.delete(id)
      else write(id, columns, written(row))
    }
  }
  return version
}

type Tolerated = (id: string, column: string, value: string | number) => boolean

/** A column that one of them doesn't have says nothing. */
export const sameVersion = (one: Version, other: Version, tolerated: Tolerated = () => false): boolean =>
  one.size === other.size &&
  [...one].every(([id, row]) => {
    const theirs = other.get(id)
    if (!theirs) return false
    for (const column in row) {
      const value = row[column]!
      const their = theirs[column]
      if (their === value || their === undefined || sameValue(their, value)) continue
      if (!tolerated(id, column, value)) return false
    }
    return true
  })

/**
 * Whether a server may have made this of what was sent: it keeps texts in its own way, and fills what is empty. All
 * records and figures are as they were sent, and nobody else's.
 */
export function isKept(bill: Bill, sent: Version, found: Version): boolean {
  const kinds = new Map([['header', headerColumns(bill.declared)], ...compared(bill)])
  return sameVersion(sent, found, (id, column, value) => {
    const [, kind] = kinds.get(id.split(' ')[0]!)!.find(([name]) => name === column)!
    return kind === 'text' || value === ''
  })
}

/** Whether the server may hold this without another phone's doing. */
export const isKnown = (bill: Bill, found: Version): boolean =>
  bill.data.versions.some(
    (version, at) => sameVersion(version, found) || ((at > 0 || bill.data.unread) && isKept(bill, version, found)),
  )

const recordId = (set: string, key: unknown) => `${set} ${plainKey(key)}`

type Columns = readonly (readonly [column: string, kind: ValueKind])[]
type ValueOf = (column: string) => unknown

const compared = ({ parts }: Bill) =>
  parts.flatMap((part) =>
    Object.entries(part.compared).map(([set, columns]) => [set, Object.entries(columns)] as const),
  )

function plain(columns: Columns, valueOf: ValueOf): Plain {
  const found: Record<string, string | number> = {}
  for (const [column, kind] of columns) {
    const value = valueOf(column)
    if (value !== undefined) found[column] = plainValue(kind, value)
  }
  return found
}

const given =
  (row: Row): ValueOf =>
  (column) =>
    valueIn(row, column)

const written =
  (row: ChangeRow): ValueOf =>
  (column) => {
    const holder = valueIn(row, column)
    return typeof holder === 'object' && holder && 'newValue' in holder ? holder.newValue : undefined
  }

interface HeaderField {
  /** Where a stored bill has it. */
  column: string
  kind: ValueKind
  held: (bill: Bill) => string | null | undefined
}

const kinds = { text: 'text', amount: 'number', date: 'day' } as const

/** What users type and pick in the header. The name beside a party's key may change without the bill. */
function compare(field: Field): HeaderField | [] {
  if (field.as === 'party') {
    const by = field.from.key ? 'key' : 'name'
    // Nobody can empty a party, and an empty one may not be written.
    const held = (bill: Bill) => partyOf(bill, field)[by] || undefined
    return { column: field.from[by]!, kind: by === 'key' ? 'key' : 'text', held }
  }
  if (field.as === 'shown' || field.as === 'total' || !field.from) return []
  return { column: field.from, kind: kinds[field.as], held: (bill) => textOf(bill, field) }
}

const headerColumns = ({ header }: BillDeclaration): Columns =>
  header.flatMap(compare).map(({ column, kind }) => [column, kind])

const headerOf = (bill: Bill): Row =>
  Object.fromEntries(bill.declared.header.flatMap(compare).map(({ column, held }) => [column, held(bill)]))
