import { shallowRef } from 'vue'
import { priceText, quantityText } from '@/utils/typedNumbers'
import { finishTyped } from '../finishTyped'
import { press, type Key } from '../keypad/keys'
import { ownText } from '../keypad/ownText'
import { cellAt, type Line } from './line'
import { fieldLabel, priceFields, type LineSpec, type PriceField } from './lineSpec'
import { finishPrices, typePrice } from './typedPrices'

/** A cell of a grid, or a field of a line. */
export type Place = number | PriceField | 'quantity'

interface Target {
  line: Line
  place: Place
}

/** The place that the keypad types into: the one tapped last, in whichever line. */
export function useCursor(spec: LineSpec) {
  const target = shallowRef<Target>()
  /** The line whose list price was 0 when the user began to type its price. Its list price follows what is typed. */
  let follower: Line | undefined
  const { own, text } = ownText(({ line, place }: Target) => textAt(line, place))

  function aim(line: Line, place: Place): void {
    finish()
    if (line !== follower) follower = undefined
    const text = textAt(line, place)
    const zero = typeof place === 'number' ? text === '0' : !Number(text)
    // The first digit replaces a zero.
    if (zero && text) set(line, place, '')
    target.value = { line, place }
    const known = place === 'quantity' && isPreset(line) ? '' : textAt(line, place)
    own.value = { text: known, held: known }
  }

  /** Ends typing in a place, which then shows its number as it will be saved. */
  function finish(): void {
    if (!target.value) return
    const { line, place } = target.value
    const text = textAt(line, place)
    finishPrices(line)
    if (text) set(line, place, finishTyped(text))
    if (spec.shape === 'rows') line.values.quantity ||= '0'
  }

  /** Rows whose quantity the user has typed. */
  const counted = new WeakSet<Line>()
  const isPreset = (line: Line) =>
    !line.saved && !counted.has(line) && line.values.quantity?.replace('-', '') === spec.newQuantity

  /** Types a text into a place, and gives what is shown there. */
  function type(line: Line, place: Place, typed: string): string {
    const isPrice = typeof place !== 'number' && place !== 'quantity'
    const text = isPrice ? priceText(typed) : quantityText(typed)
    if (place === 'quantity') counted.add(line)
    if (!isPrice) set(line, place, text)
    else follower = typePrice(spec, line, place, text, follower === line) ? line : undefined
    own.value = { text, held: textAt(line, place) }
    return text
  }

  function key(pressed: Key): void {
    if (!target.value) return
    const { line, place } = target.value
    const before = text(target.value)
    if ((pressed === '-' && !signed(target.value)) || (pressed === 'back' && !before)) return
    const pressedText = press(before, pressed, own.value.text)
    // Only the sign has changed, so the next digit still replaces a preset quantity.
    if (pressed === '-' && before !== own.value.text) set(line, place, pressedText)
    else type(line, place, pressedText)
  }

  const signed = ({ place }: Target) => spec.keypadMinus && (typeof place === 'number' || place === 'quantity')

  function next(): void {
    if (!target.value) return
    const { line, place } = target.value
    if (typeof place === 'number') {
      if (place + 1 < line.cells.length) aim(line, place + 1)
      return
    }
    const order: Place[] = [...priceFields[spec.prices], spec.shape === 'rows' ? 'quantity' : 0]
    const following = order[order.indexOf(place) + 1]
    if (following !== undefined && (following !== 0 || line.cells.length)) aim(line, following)
  }

  function leave(): void {
    finish()
    target.value = undefined
    follower = undefined
  }

  function caption({ line, place }: Target): string {
    if (typeof place !== 'number') return `${fieldLabel(spec, place)}:`
    const { colours, sizes } = line.style
    const colour = colours.find((_, c) => place < cellAt(line.style, c + 1, 0))
    return `${colour?.name}\\${sizes[place % sizes.length]?.name}:`
  }

  return { target, aim, type, key, next, leave, caption, text, signed }
}

export const textAt = (line: Line, place: Place): string =>
  (typeof place === 'number' ? line.cells[place] : line.values[place]) ?? ''

function set(line: Line, place: Place, text: string): void {
  if (typeof place === 'number') line.cells[place] = text
  else line.values[place] = text
}
