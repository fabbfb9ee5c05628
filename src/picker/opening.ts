import type { Mode } from './types'

type Param = (name: string) => string

/** By the parameters "select" and "multiple": a list that isn't asked to select is there to be looked after. */
export function modeOf(param: Param): Mode {
  if (param('select') !== 'true') return 'browse'
  return ['', 'true'].includes(param('multiple')) ? 'many' : 'one'
}
