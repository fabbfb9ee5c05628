import { shallowRef } from 'vue'
import { cellAt, type Line } from './line'
import { settlePrices, typePrice } from './prices'
import { fieldLabel, priceFields, type LineSpec, type PriceField } from './spec'
import { cellText, press, quantityText, type Key } from './typing'

/** A cell of a grid, or a field of a line. */
export type Place = number | PriceField | 'quantity'

export interface Target {
  line: Line
  place: Place
}

export type Entry = ReturnType<typeof useEntry>

/** What is being typed, and where the next key goes. The last place tapped is the target, whatever the line. */
export function useEntry(spec: LineSpec) {
  const target = shallowRef<Target>()
  /** The line whose list price takes what is typed as its price. */
  let follower: Line | undefined

  function aim(line: Line, place: Place): void {
    settle(target.value?.line)
    if (line !== follower) follower = undefined
    const text = textAt(line, place)
    const zero = typeof place === 'number' ? text === '0' : !Number(text)
    // Emptied, so that the first digit takes its place.
    if (zero) set(line, place, '')
    target.value = { line, place }
  }

  function settle(line: Line | undefined): void {
    if (!line) return
    settlePrices(line)
    if (spec.edition === 'rows') line.values.quantity ||= '0'
  }

  /** Rows whose quantity was typed. Until then the first digit takes the place of the one they start with. */
  const counted = new WeakSet<Line>()
  const startsAnew = (line: Line, place: Place, pressed: Key) =>
    place === 'quantity' && !line.saved && !counted.has(line) && line.values.quantity === spec.newQuantity && /\d/.test(pressed)

  function type(line: Line, place: Place, text: string, keypad = false): void {
    if (place === 'quantity') counted.add(line)
    if (typeof place === 'number') line.cells[place] = keypad ? cellText(text) : quantityText(text)
    else if (place === 'quantity') line.values.quantity = quantityText(text)
    else follower = typePrice(spec, line, place, text, { keypad, follows: follower === line }) ? line : undefined
  }

  function key(pressed: Key): void {
    if (!target.value) return
    const { line, place } = target.value
    if (pressed === '-' && !signed(place)) return
    const text = startsAnew(line, place, pressed) ? '' : textAt(line, place)
    if (pressed !== 'back' || text) type(line, place, press(text, pressed), true)
  }

  /** Whether "-" does anything here. */
  const signed = (place: Place) => spec.keypadMinus && (typeof place === 'number' || place === 'quantity')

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
    settle(target.value?.line)
    target.value = undefined
    follower = undefined
  }

  /** Names the target for the bar above the keys. */
  function caption({ line, place }: Target): string {
    if (typeof place !== 'number') return `${fieldLabel(spec, place)}:`
    const { colours, sizes } = line.style
    const colour = colours.find((_, c) => place < cellAt(line.style, c + 1, 0))
    return `${colour?.name}\\${sizes[place % sizes.length]?.name}:`
  }

  return { target, aim, type, key, next, leave, caption, signed }
}

export const textAt = (line: Line, place: Place): string =>
  (typeof place === 'number' ? line.cells[place] : line.values[place]) ?? ''

function set(line: Line, place: Place, text: string): void {
  if (typeof place === 'number') line.cells[place] = text
  else line.values[place] = text
}
