import Big from 'big.js'
import { query, type Asker } from '@/api/comm'
import { plainNumber, toNumber } from '@/utils/numbers'
import { flagIn } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { priceText } from '@/utils/typedNumbers'
import type { ColumnField, FieldLook } from '../types'
import { fromColumn } from './fromColumn'
import TextLine from './TextLine.vue'

interface Typing {
  /** The keyboard that the phone shows; the usual one when absent. */
  keys?: 'tel' | 'decimal'
  /** How many characters can be typed. */
  longest?: number
  /** Takes out of a typed text what doesn't belong there. */
  lets?: (text: string) => string
}

export interface TextField extends ColumnField<string>, Typing {}

export interface CodeField extends TextField {
  /** The rule that makes the codes. Without one they are typed. */
  rule?: string
}

interface DeclaredText extends FieldLook, Typing {
  /** Its column in the stored record. */
  from: string
  /** Saved without blanks at its ends. */
  trimmed?: true
}

export function text({ from, trimmed, ...field }: DeclaredText): TextField {
  const sent = (value: string) => (trimmed ? value.trim() : value)
  return {
    view: TextLine,
    hint: '请输入',
    blank: '',
    read: fromColumn(from, (stored) => String(stored ?? '')),
    sent,
    settled: sent,
    plain: (value) => value.trim(),
    respelled: true,
    ...field,
  }
}

/** Leaves out a point typed at the end of a number. */
export const typedNumber = (text: string) => text.trim().replace(/(\d)\.$/, '$1')

const rounded = (decimals: number) => (value: string) =>
  Big(toNumber(typedNumber(value)))
    .round(decimals)
    .toFixed()

/**
 * Turns a text field into one for a figure. The server may give it with any number of decimals, and must keep the
 * figure that was sent.
 */
export const figure = (from: string) => ({
  read: fromColumn(from, (stored) => ((stored ?? '') === '' ? '' : plainNumber(stored))),
  plain: rounded(2),
  respelled: false,
  staysAsRead: true as const,
})

/** A price or a quantity. Two decimals can be typed here, but the ERP may hold more: a button costs 0.035. */
export const amount = (label: string, from: string): TextField => ({
  ...text({ label, from, half: true, hint: '0', readOnlyHint: '0', keys: 'decimal', lets: priceText }),
  ...figure(from),
  sent: (value) => plainNumber(typedNumber(value)),
  settled: rounded(2),
  plain: rounded(4),
})

export interface CodeRule {
  id: string
  /** The SQL file that says whether the server makes the codes, and the rules to ask it about. */
  file?: string
  asked?: readonly string[]
}

/** A field for a code, which is made by a rule if the company has switched that on. */
export async function ruledCode(declared: DeclaredText, rule: CodeRule, asker: Asker): Promise<CodeField> {
  const { id, file = 'GetBaseInfoSnType.sql', asked = [id] } = rule
  const [found] = await query(file, 'IPHONE_Comm', { $rep_Kind$: asked.map(quoted).join() }, asker)
  return found && flagIn(found, 'FAutoCode')
    ? { ...text(declared), rule: id, fixed: true, hint: '自动生成' }
    : text(declared)
}
