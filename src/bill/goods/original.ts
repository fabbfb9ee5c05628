import { toRaw } from 'vue'
import { toNumber } from '@/utils/numbers'
import type { LineField } from './lineFields'
import type { Line } from './line'
import type { Source } from './lineSpec'

/**
 * Prices and quantities are written together with all that follows from them. Every other field is written by itself.
 */
type Part = 'figures' | Source

/** What a stored line came with. A part is removed once a save writes it with another value. */
export type Original = Map<Part, unknown>

const figures: readonly Source[] = ['quantity', 'listPrice', 'price', 'discount', 'reduction', 'money']

function current({ values, cells }: Line, part: Part): unknown {
  if (part !== 'figures') return values[part as LineField]
  const typed = [values.quantity, values.listPrice, values.price, values.discount, ...cells]
  // A value that didn't come isn't the same as 0.
  return typed.map((text) => (text === undefined ? '' : toNumber(text))).join()
}

export const originalOf = (line: Line): Original =>
  new Map((['figures', ...Object.keys(line.values)] as Part[]).map((part) => [part, current(toRaw(line), part)]))

export const hasOriginalFigures = (line: Line) => line.original.get('figures') === current(line, 'figures')

/**
 * Called before a save writes the lines. Nobody knows how much of it will arrive, so changed parts are written from
 * then on.
 */
export function forgetChanged(of: Line): void {
  const line = toRaw(of)
  for (const [part, value] of line.original) if (current(line, part) !== value) line.original.delete(part)
}

export const isUnchanged = ({ original }: Line, source: Source) =>
  original.has(figures.includes(source) ? 'figures' : source)
