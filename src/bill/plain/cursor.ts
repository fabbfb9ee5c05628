import { shallowRef } from 'vue'
import { numberText } from '@/utils/typedNumbers'
import { finishTyped } from '../finishTyped'
import { press, type Key } from '../keypad/keys'
import { ownText } from '../keypad/ownText'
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
  const { own, text } = ownText(({ line, cell }: Target) => textIn(line, cell))
  const signed = ({ cell }: Target) => !cell.unsigned

  /** Gives what stands in the cell while it is typed. */
  function type({ line, cell }: Target, typed: string): string {
    const held = numberText(typed, cell.decimals?.())
    if (held !== textIn(line, cell)) {
      line.texts[cell.id] = held
      cell.typed?.(line)
    }
    // The cell may take less of it, such as a number without its minus.
    const taken = textIn(line, cell)
    own.value = { text: taken === held ? numberText(typed) : taken, held: taken }
    return own.value.text
  }

  /** The keypad types into this cell from now on. */
  function aim(next: Target): void {
    const left = finish()
    if (zeroes === 'whole line') for (const { line } of [left ?? next, next]) fillZeroes(line, numbers)
    // The first digit replaces a zero.
    const held = textIn(next.line, next.cell)
    if (held && !Number(held)) next.line.texts[next.cell.id] = ''
    enter(next)
  }

  /** The phone's own keyboard types into this cell from now on. */
  function enter(next: Target): void {
    const held = textIn(next.line, next.cell)
    own.value = { text: held, held }
    target.value = next
  }

  function key(pressed: Key): void {
    const typed = target.value
    if (!typed || (pressed === '-' && !signed(typed))) return
    type(typed, press(text(typed), pressed, own.value.text))
  }

  function next(): void {
    const left = target.value
    const cell = steps && left && numbers[numbers.indexOf(left.cell) + 1]
    if (cell) aim({ line: left.line, cell })
  }

  /**
   * Ends typing: the number shows as it will be saved. No other cell follows from it, because the user may only have
   * passed by.
   */
  function finish(): Target | undefined {
    const left = target.value
    const held = left && textIn(left.line, left.cell)
    if (held) left.line.texts[left.cell.id] = finishTyped(held)
    target.value = undefined
    return left
  }

  function leave(): void {
    const left = finish()
    if (left && zeroes) fillZeroes(left.line, zeroes === 'whole line' ? numbers : [left.cell])
  }

  const caption = tips && (({ cell }: Target) => `${cell.tip ?? cell.label}:`)
  return { target, text, signed, caption, aim, enter, type, key, next, finish, leave }
}

function fillZeroes({ texts }: Line, cells: readonly NumberCell[]): void {
  for (const { id } of cells) if (texts[id] !== undefined) texts[id] ||= '0'
}
