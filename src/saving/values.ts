import { formatDate } from '@/utils/dates'
import { toNumber } from '@/utils/numbers'
import { plainKey } from './records'

/** What a column holds. This decides which differences count as a change. */
export type ValueKind = 'text' | 'number' | 'key' | 'day'

/**
 * Gives the same for every spelling of a value: the server may have null for an empty text, or zeros for a key not set.
 */
export function plainValue(kind: ValueKind, value: unknown): string | number {
  if (kind === 'number') return toNumber(value)
  if ((value ?? '') === '') return ''
  if (kind === 'key') return plainKey(value).replace(/^[0-]+$/, '')
  const text = String(value).trim()
  return kind === 'day' ? formatDate(text).split(/[ T]/)[0]! : text.replace(/\s+/g, ' ')
}

/**
 * Whether two plain values are the same. The server may have rounded a number, but not further than to two decimals.
 */
export function sameValue(one: string | number, other: string | number): boolean {
  if (one === other || typeof one === 'string' || typeof other === 'string') return one === other
  const decimals = Math.max(2, Math.min(decimalsOf(one), decimalsOf(other)))
  return Math.abs(one - other) < 0.51 * 10 ** -decimals
}

const decimalsOf = (value: number) => String(value).split('.')[1]?.length ?? 0
