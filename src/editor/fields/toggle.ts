import { isFlagSet } from '@/utils/rows'
import type { ColumnField, FieldLook } from '../types'
import { fromColumn } from './fromColumn'
import ToggleLine from './ToggleLine.vue'

interface Words {
  /** The words shown beside the switch. */
  words?: { on: string; off: string }
}

export interface ToggleField extends ColumnField<boolean>, Words {}

interface DeclaredToggle extends FieldLook, Words {
  from: string
  /** The column holds the opposite of what the switch shows. */
  reversed?: true
  blank?: true
  /** The next new record starts with the same position. */
  keptForNext?: true
  /** What the column holds, where that isn't true and false. */
  sent?: (on: boolean) => number
}

export const yesOrNo = { on: '是', off: '否' }

export const toggle = ({ from, reversed, keptForNext, ...field }: DeclaredToggle): ToggleField => ({
  view: ToggleLine,
  blank: false,
  read: fromColumn(from, (stored) => isFlagSet(stored) !== Boolean(reversed)),
  next: keptForNext && ((on) => on),
  sent: (on) => on,
  plain: (on) => on,
  ...field,
})

export const wordFor = ({ words }: ToggleField, on: boolean) => words?.[on ? 'on' : 'off']
