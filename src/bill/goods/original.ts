import { toRaw } from 'vue'
import { toNumber } from '@/utils/numbers'
import type { LineField } from './lineFields'
import type { Line } from './line'
import type { Source } from './lineSpec'

/** Prices and quantities are written together, with all that follows from them; other fields each for itself. */
type Part = 'figures' | Source

/** What a stored line came with. Once a save writes a part otherwise, that is gone. */
export type Original = Map<Part, unknown>

const figures: readonly Source[] = ['quantity', 'listPrice', 'price', 'discount', 'reduction', 'money']

function current({ values, cells }: Line, part: Part): unknown {
  if (part !== 'figures') return values[part as LineField]
  const typed = [values.quantity, values.listPrice, values.price, values.discount, ...cells]
  // One that didn't come isn't 0.
  return typed.map((text) => (text === undefined ? '' : toNumber(text))).join()
}

export const originalOf = (line: Line): Original =>
  new Map((['figures', ...Object.keys(line.values)] as Part[]).map((part) => [part, current(toRaw(line), part)]))

export const hasOriginalFigures = (line: Line) => line.original.get('figures') === current(line, 'figures')

/** Before a save writes them: nobody knows what of it will arrive, so they are written from then on. */
export function forgetChanged(of: Line): void {
  const line = toRaw(of)
  for (const [part, value] of line.original) if (current(line, part) !== value) line.original.delete(part)
}

export const isUnchanged = ({ original }: Line, source: Source) =>
  original.has(figures.includes(source) ? 'figures' : source)
