import { keyOf, type Row } from '@/api/comm'
import type { HeaderValues } from './header/values'
import type { Changes, Stored } from './lines'
import type { Bill } from './types'

/** What a bill holds at one time, far enough to tell it from another time: by record, then by column. */
export type Version = ReadonlyMap<string, Row>

export const noVersion: Version = new Map()

type Header = HeaderValues & { storedTotals: Record<string, number> }

/** As the server has given it. */
export function versionOf(bill: Bill, header: Header, stored: Stored): Version {
  const version = new Map([['header', figuresOf(bill, header)]])
  for (const [set, columns] of compared(bill)) {
    for (const row of stored[set] ?? []) version.set(recordId(set, String(row.FKey)), only(columns, row))
  }
  return version
}

/** As it will be once the server has stored these changes. */
export function versionAfter(bill: Bill, before: Version, header: Header, changes: Changes): Version {
  const version = new Map(before).set('header', figuresOf(bill, header))
  for (const [set, columns] of compared(bill)) {
    for (const row of changes[set] ?? []) {
      const id = recordId(set, keyOf(row))
      if (row.__type === 'delete') version.delete(id)
      else version.set(id, written(columns, row))
    }
  }
  return version
}

/** A column that one of them doesn't have says nothing. */
export const sameVersion = (one: Version, other: Version): boolean =>
  one.size === other.size &&
  [...one].every(([id, row]) => {
    const theirs = other.get(id)
    return theirs && Object.keys(row).every((column) => !(column in theirs) || alike(row[column], theirs[column]))
  })

/** The server may round to cents, spell keys in capitals, and give null for what is empty. */
function alike(one: unknown, other: unknown): boolean {
  const [a, b] = [plain(one), plain(other)]
  return a === b || Math.abs(Number(a) - Number(b)) < 0.0051
}

const plain = (value: unknown) =>
  String(value ?? '')
    .replace(/[{}\s]/g, '')
    .toUpperCase()

const recordId = (set: string, key: string) => `${set} ${plain(key)}`

const compared = ({ parts }: Bill) => parts.flatMap((part) => Object.entries(part.compared))

function only(columns: readonly string[], row: Row): Row {
  const found: Row = {}
  for (const column of columns) if (column in row) found[column] = row[column]
  return found
}

/** Some columns are written in another case than they are read. */
function written(columns: readonly string[], row: Row): Row {
  const found: Row = {}
  for (const column of columns) {
    const name = column in row ? column : Object.keys(row).find((one) => one.toLowerCase() === column.toLowerCase())
    if (name) found[column] = (row[name] as { newValue: unknown }).newValue
  }
  return found
}

function figuresOf({ declared }: Bill, { date, texts, parties, storedTotals }: Header): Row {
  const figures: Row = {}
  for (const { id, stored } of declared.totals) if (stored) figures[id] = storedTotals[id]
  for (const field of declared.header) {
    const { id } = field
    if (field.as === 'party') figures[id] = field.from.key ? parties[id]?.key : parties[id]?.name
    else if (field.as === 'date') figures[id] = (field.free ? texts[id] : date)?.split(' ')[0]
    else if ('from' in field) figures[id] = texts[id]
  }
  return figures
}
