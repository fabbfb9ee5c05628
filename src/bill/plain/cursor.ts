import { shallowRef } from 'vue'
import { numberText } from '@/utils/typedNumbers'
import { finishTyped } from '../keypad/finishTyped'
import { press, type Key } from '../keypad/keys'
import { textIn } from './cells'
import type { Line, NumberCell, PlainLines } from './types'

interface Target {
  line: Line
  cell: NumberCell
}

/** The number that the keypad types into. It stays the same one when its line moves. */
export function useCursor({ cells, tips, steps }: PlainLines) {
  const zeroes = steps?.zeroes
  const numbers = cells.filter((cell) => cell.as === 'number')
  const target = shallowRef<Target>()
  /** The target's text as the user knows it. A digit replaces any other, such as one that has been worked out since. */
  let own = ''
  const text = ({ line, cell }: Target) => textIn(line, cell)
  const signed = ({ cell }: Target) => !cell.unsigned

  function type({ line, cell }: Target, typed: string): void {
    const kept = numberText(typed, cell.decimals?.())
    if (kept === textIn(line, cell)) return
    line.texts[cell.id] = kept
    cell.typed?.(line)
  }

  function aim(next: Target): void {
    if (target.value) finish(target.value)
    if (zeroes === 'whole line') for (const { line } of [target.value ?? next, next]) fillZeroes(line, numbers)
    // The first digit replaces a zero.
    if (text(next) && !Number(text(next))) next.line.texts[next.cell.id] = ''
    target.value = next
    own = text(next)
  }

  function key(pressed: Key): void {
    const typed = target.value
    if (!typed || (pressed === '-' && !signed(typed))) return
    type(typed, press(text(typed), pressed, own))
    own = text(typed)
  }

  function next(): void {
    const left = target.value
    const cell = steps && left && numbers[numbers.indexOf(left.cell) + 1]
    if (cell) aim({ line: left.line, cell })
  }

  /** The number shows as it will be saved. It isn't rounded and no other cell follows: it may only have been passed. */
  const finish = (left: Target) => void (text(left) && (left.line.texts[left.cell.id] = finishTyped(text(left))))

  function leave(): void {
    const left = target.value
    if (!left) return
    finish(left)
    if (zeroes) fillZeroes(left.line, zeroes === 'whole line' ? numbers : [left.cell])
    target.value = undefined
  }

  const caption = tips && (({ cell }: Target) => `${cell.tip ?? cell.label}:`)
  return { target, text, signed, caption, aim, type, key, next, finish, leave }
}

function fillZeroes({ texts }: Line, cells: readonly NumberCell[]): void {
  for (const { id } of cells) if (texts[id] !== undefined) texts[id] ||= '0'
}
