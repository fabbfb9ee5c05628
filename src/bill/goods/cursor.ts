import { shallowRef } from 'vue'
import { finished, numberText, quantityText } from '@/utils/typedNumbers'
import { press, type Key } from '../keypad/keys'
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
  /** The line whose list price was 0 when its price was begun: it takes what is typed there. */
  let follower: Line | undefined
  /** The target's text as the user knows it. A digit replaces any other, such as a price that has come since. */
  let own = ''

  function aim(line: Line, place: Place): void {
    finish()
    if (line !== follower) follower = undefined
    const text = textAt(line, place)
    const zero = typeof place === 'number' ? text === '0' : !Number(text)
    // The first digit replaces a zero.
    if (zero && text) set(line, place, '')
    target.value = { line, place }
    own = place === 'quantity' && isPreset(line) ? '' : textAt(line, place)
  }

  /** The place that is left shows its number as it will be saved. */
  function finish(): void {
    if (!target.value) return
    const { line, place } = target.value
    const text = textAt(line, place)
    if (text) set(line, place, finished(text))
    finishPrices(line)
    if (spec.shape === 'rows') line.values.quantity ||= '0'
  }

  /** Rows whose quantity was typed. */
  const counted = new WeakSet<Line>()
  const isPreset = (line: Line) =>
    !line.saved && !counted.has(line) && line.values.quantity?.replace('-', '') === spec.newQuantity

  function type(line: Line, place: Place, text: string, keypad = false): void {
    if (typeof place === 'number') line.cells[place] = keypad ? numberText(text) : quantityText(text)
    else if (place === 'quantity') {
      counted.add(line)
      line.values.quantity = quantityText(text)
    } else {
      follower = typePrice(spec, line, place, text, { keypad, follows: follower === line }) ? line : undefined
    }
    own = textAt(line, place)
  }

  function key(pressed: Key): void {
    if (!target.value) return
    const { line, place } = target.value
    const text = textAt(line, place)
    if ((pressed === '-' && !signed(target.value)) || (pressed === 'back' && !text)) return
    const pressedText = press(text, pressed, own)
    // Only its sign has changed: the next digit still replaces a preset quantity.
    if (pressed === '-' && text !== own) set(line, place, pressedText)
    else type(line, place, pressedText, true)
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

  const text = ({ line, place }: Target) => textAt(line, place)

  return { target, aim, type, key, next, leave, caption, text, signed }
}

export const textAt = (line: Line, place: Place): string =>
  (typeof place === 'number' ? line.cells[place] : line.values[place]) ?? ''

function set(line: Line, place: Place, text: string): void {
  if (typeof place === 'number') line.cells[place] = text
  else line.values[place] = text
}
