import { shallowRef } from 'vue'
import { finished, signedText, quantityText } from '@/utils/typedNumbers'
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

/** What is being typed, and where the next key goes. The last place tapped is the target, whatever the line. */
export function useCursor(spec: LineSpec) {
  const target = shallowRef<Target>()
  /** The line whose list price takes what is typed as its price. */
  let follower: Line | undefined

  function aim(line: Line, place: Place): void {
    finish()
    renewed = undefined
    if (line !== follower) follower = undefined
    const text = textAt(line, place)
    const zero = typeof place === 'number' ? text === '0' : !Number(text)
    // Emptied, so that the first digit takes its place.
    if (zero) set(line, place, '')
    target.value = { line, place }
  }

  /** The place that is left shows its number as it will be saved. */
  function finish(): void {
    if (!target.value) return
    const { line, place } = target.value
    set(line, place, finished(textAt(line, place)))
    finishPrices(line)
    if (spec.edition === 'rows') line.values.quantity ||= '0'
  }

  /** Rows whose quantity was typed, and the line whose price came while it was about to be typed. */
  const counted = new WeakSet<Line>()
  let renewed: Line | undefined

  function priceCame(line: Line): void {
    if (target.value?.line === line) renewed = line
  }

  /** A digit takes the place of what the user hasn't typed: a new row's quantity, a price that has just come. */
  function startsAnew(line: Line, place: Place): boolean {
    if (place !== 'quantity') return typeof place !== 'number' && renewed === line
    return !line.saved && !counted.has(line) && line.values.quantity === spec.newQuantity
  }

  function type(line: Line, place: Place, text: string, keypad = false): void {
    if (typeof place === 'number') line.cells[place] = keypad ? signedText(text) : quantityText(text)
    else if (place === 'quantity') {
      counted.add(line)
      line.values.quantity = quantityText(text)
    } else {
      line.unpriced = false
      renewed = undefined
      follower = typePrice(spec, line, place, text, { keypad, follows: follower === line }) ? line : undefined
    }
  }

  function key(pressed: Key): void {
    if (!target.value) return
    const { line, place } = target.value
    if (pressed === '-' && !signed(target.value)) return
    const text = /\d/.test(pressed) && startsAnew(line, place) ? '' : textAt(line, place)
    if (pressed !== 'back' || text) type(line, place, press(text, pressed), true)
  }

  const signed = ({ place }: Target) => spec.keypadMinus && (typeof place === 'number' || place === 'quantity')

  function next(): void {
    if (!target.value) return
    const { line, place } = target.value
    if (typeof place === 'number') {
      if (place + 1 < line.cells.length) aim(line, place + 1)
      return
    }
    const order: Place[] = [...priceFields[spec.prices], spec.edition === 'rows' ? 'quantity' : 0]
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

  return { target, aim, type, key, next, leave, caption, text, signed, priceCame }
}

export const textAt = (line: Line, place: Place): string =>
  (typeof place === 'number' ? line.cells[place] : line.values[place]) ?? ''

function set(line: Line, place: Place, text: string): void {
  if (typeof place === 'number') line.cells[place] = text
  else line.values[place] = text
}
