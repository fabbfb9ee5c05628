import type { ShallowRef } from 'vue'
import { system } from '@/platform/phone'
import { toFixed } from '@/utils/numbers'

/** What is being typed in a bill's lines, and where the next key goes. */
export interface Cursor<Target> {
  target: Readonly<ShallowRef<Target | undefined>>
  /** Names the target in a bar above the keys; without it there is no bar. */
  caption?: (target: Target) => string
  text: (target: Target) => string
  /** Whether "-" does anything here. */
  signed: (target: Target) => boolean
  key: (key: Key) => void
  next?: () => void
  leave: () => void
}

/** The phone's keys for a quantity that may be negative: an iPhone's number keys have no minus. */
export const signedKeys = system === 'ios' ? 'text' : 'numeric'

/** Longer numbers are slips of the finger, and no longer exact when multiplied. */
const longest = 9

export type Key = '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | '.' | '-' | 'back' | 'clear'

/** What a field holds after a key of the keypad, before the field's own rule. */
export function press(text: string, key: Key): string {
  if (key === 'clear') return ''
  if (key === 'back') return text.slice(0, -1)
  if (key === '-') return text.includes('-') ? text.slice(1) : `-${text}`
  return key === '.' && text.includes('.') ? text : text + key
}

/** A whole quantity: a "-" typed at the end turns the sign. */
export function quantityText(text: string): string {
  const digits = text.replace(/\D/g, '').slice(0, longest)
  const starts = text.startsWith('-')
  const negative = starts !== text.endsWith('-') || (starts && !digits)
  return (negative ? '-' : '') + digits
}

/** A quantity from the keypad or filled in at once, which may be a part of a piece. */
export function cellText(text: string): string {
  return (text.trimStart().startsWith('-') ? '-' : '') + priceText(text)
}

/** Digits with one decimal point. */
export function priceText(text: string): string {
  const [whole = '', ...decimals] = text.replace(/[^\d.]/g, '').split('.')
  return whole.slice(0, longest) + (decimals.length ? `.${decimals.join('').slice(0, longest)}` : '')
}

/** A decimal too many is rounded away as soon as it is typed. */
export function withinDecimals(text: string, decimals: number): string {
  const point = text.indexOf('.')
  return point > 0 && text.length - point - 1 > decimals ? String(toFixed(Number(text), decimals)) : text
}
