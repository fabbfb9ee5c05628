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
  /** The phone's keyboard, where it isn't that of texts. */
  keys?: 'tel' | 'decimal'
  /** So many characters can be typed. */
  longest?: number
  /** What it keeps of a typed text. */
  lets?: (text: string) => string
}

export interface TextField extends ColumnField<string>, Typing {}

export interface CodeField extends TextField {
  /** The rule that makes the codes; none where they are typed. */
  rule?: string
}

interface DeclaredText extends FieldLook, Typing {
  /** Its column in the stored record. */
  from: string
  /** Blanks at its ends aren't saved. */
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

/** A point typed behind a number is no part of it. */
export const typedNumber = (text: string) => text.trim().replace(/(\d)\.$/, '$1')

const rounded = (decimals: number) => (value: string) =>
  Big(toNumber(typedNumber(value)))
    .round(decimals)
    .toFixed()

/** What makes a text a figure, which the server may give with any number of decimals and must keep as it was sent. */
export const figure = (from: string) => ({
  read: fromColumn(from, (stored) => ((stored ?? '') === '' ? '' : plainNumber(stored))),
  plain: rounded(2),
  respelled: false,
  staysAsRead: true as const,
})

/** A price or a quantity, typed with two decimals at most. The ERP knows finer ones: a button costs 0.035. */
export const amount = (label: string, from: string): TextField => ({
  ...text({ label, from, half: true, hint: '0', readOnlyHint: '0', keys: 'decimal', lets: priceText }),
  ...figure(from),
  sent: (value) => plainNumber(typedNumber(value)),
  settled: rounded(2),
  plain: rounded(4),
})

export interface CodeRule {
  id: string
  /** The file that knows whether it numbers by itself, and the rules that it is asked for. */
  file?: string
  asked?: readonly string[]
}

/** A code that the company may have made by a rule. */
export async function ruledCode(declared: DeclaredText, rule: CodeRule, asker: Asker): Promise<CodeField> {
  const { id, file = 'GetBaseInfoSnType.sql', asked = [id] } = rule
  const [found] = await query(file, 'IPHONE_Comm', { $rep_Kind$: asked.map(quoted).join() }, asker)
  return found && flagIn(found, 'FAutoCode')
    ? { ...text(declared), rule: id, fixed: true, hint: '自动生成' }
    : text(declared)
}
