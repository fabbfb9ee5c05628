import { toRaw } from 'vue'
import { toNumber } from '@/utils/numbers'
import type { LineField } from './lineFields'
import type { Line } from './line'
import type { Source } from './lineSpec'

/** What a save writes together: the prices and quantities with all that follows from them, or another field. */
type Part = 'figures' | Source

/** What a stored line came with, as long as no save writes it otherwise. */
export type Came = Map<Part, unknown>

const figures: readonly Source[] = ['quantity', 'listPrice', 'price', 'discount', 'reduction', 'money']

function standing({ values, cells }: Line, part: Part): unknown {
  if (part !== 'figures') return values[part as LineField]
  return [values.quantity, values.listPrice, values.price, values.discount, ...cells].map(toNumber).join()
}

export const cameWith = (line: Line): Came =>
  new Map((['figures', ...Object.keys(line.values)] as Part[]).map((part) => [part, standing(toRaw(line), part)]))

/** Its prices and quantities are those that it came with. */
export const hasOldFigures = (line: Line) => line.came.get('figures') === standing(line, 'figures')

/** A save is about to write what differs. It is written from then on, as nobody knows yet what arrives. */
export function forgetChanged(of: Line): void {
  const line = toRaw(of)
  for (const [part, value] of line.came) if (standing(line, part) !== value) line.came.delete(part)
}

/** Nobody has changed it: the server keeps what it has. */
export const isLeftOut = ({ came }: Line, source: Source) => came.has(figures.includes(source) ? 'figures' : source)
