import { shallowRef } from 'vue'
import { amountText, finished } from '@/utils/typedNumbers'
import { press, type Key } from '../keypad/keys'
import { textIn } from './cells'
import type { Line, NumberCell, PlainLines } from './types'

interface Target {
  line: Line
  cell: NumberCell
}

/** The number being typed. It stays with its line, wherever that moves. */
export function useCursor({ tips }: PlainLines) {
  const target = shallowRef<Target>()
  const text = ({ line, cell }: Target) => textIn(line, cell)
  const signed = ({ cell }: Target) => !cell.unsigned

  function type({ line, cell }: Target, typed: string): void {
    line.texts[cell.id] = amountText(typed, cell.decimals?.() ?? Infinity)
  }

  function aim(next: Target): void {
    leave()
    // Emptied, so that the first digit takes its place.
    if (!Number(text(next))) type(next, '')
    target.value = next
  }

  function key(pressed: Key): void {
    const typed = target.value
    if (typed && (pressed !== '-' || signed(typed))) type(typed, press(text(typed), pressed))
  }

  /** The number shows as it will be saved; a stored one that was only looked at keeps all its digits. */
  function finish(left: Target): void {
    left.line.texts[left.cell.id] = finished(text(left))
  }

  function leave(): void {
    if (target.value) finish(target.value)
    target.value = undefined
  }

  const caption = tips && (({ cell }: Target) => `${cell.label}:`)
  return { target, text, signed, caption, aim, type, key, finish, leave }
}
