import type { Mode } from './types'

type Param = (name: string) => string

/** What a list is opened for, by the route's parameters "select" and "multiple". Without "select" nothing is chosen. */
export function modeOf(param: Param): Mode {
  if (param('select') !== 'true') return 'browse'
  return ['', 'true'].includes(param('multiple')) ? 'many' : 'one'
}
