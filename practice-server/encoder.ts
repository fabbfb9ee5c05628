import type { SqlValue } from 'sql.js'

export type Row = Record<string, SqlValue | boolean>

const flags = new Set(['FIsView', 'FAutoCode', 'FIsProduceEx', 'FIsIndependentStore', 'FAllowNegative'])

/** One row as the clients of this server expect it: dates with dots, flags as booleans. */
export function encodeRow(names: (string | undefined)[], values: SqlValue[]): Row {
  const row: Row = {}
  names.forEach((name, index) => {
    if (name !== undefined) row[name] = encodeValue(name, values[index] ?? null)
  })
  return row
}

function encodeValue(column: string, value: SqlValue): SqlValue | boolean {
  if (flags.has(column)) return Boolean(value)
  if (typeof value === 'number') return Number(value.toFixed(6))
  if (typeof value === 'string' && /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(value)) {
    return `${value.slice(0, 16)}.${value.slice(17)}.000`
  }
  return value
}

/** A date as it is stored, whatever the client leaves out: 2024-3-5 9:5:07 or 2024-03-05 alone. */
export function storedDate(text: string): string {
  const found = /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?:[ T](\d{1,2}):(\d{1,2})(?:[:.](\d{1,2}))?.*)?\s*$/.exec(text)
  if (!found) return text
  const [, year, ...rest] = found
  const [month, day, hour, minute, second] = rest.map((part = '0') => part.padStart(2, '0'))
  return `${year}-${month}-${day} ${hour ?? '00'}:${minute ?? '00'}:${second ?? '00'}`
}
