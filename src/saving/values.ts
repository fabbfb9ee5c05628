import { formatDate } from '@/utils/dates'
import { toNumber } from '@/utils/numbers'
import { plainKey } from './records'

/** What a column holds, which decides what is a change of it. */
export type ValueKind = 'text' | 'number' | 'key' | 'day'

/** Equal for two spellings of one value: the server may give null for an empty text, or zeros for a key not set. */
export function plainValue(kind: ValueKind, value: unknown): string | number {
  if (kind === 'number') return toNumber(value)
  if ((value ?? '') === '') return ''
  if (kind === 'key') return plainKey(value).replace(/^[0-]+$/, '')
  const text = String(value).trim()
  return kind === 'day' ? formatDate(text).split(/[ T]/)[0]! : text.replace(/\s+/g, ' ')
}

/** Whether two plain values are the same. The server may keep fewer decimals of a number, down to cents. */
export function sameValue(one: string | number, other: string | number): boolean {
  if (one === other || typeof one === 'string' || typeof other === 'string') return one === other
  const decimals = Math.max(2, Math.min(decimalsOf(one), decimalsOf(other)))
  return Math.abs(one - other) < 0.51 * 10 ** -decimals
}

const decimalsOf = (value: number) => String(value).split('.')[1]?.length ?? 0
