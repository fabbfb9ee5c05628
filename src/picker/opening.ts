import type { Mode } from './types'

type Param = (name: string) => string

/** By the parameters "select" and "multiple": a list that isn't asked to select is there to be looked after. */
export function modeOf(param: Param): Mode {
  if (param('select') !== 'true') return 'browse'
  return ['', 'true'].includes(param('multiple')) ? 'many' : 'one'
}

/** What the opener wants back with the answer, as a record or as the text that a route carries. */
export function openersOption(given: unknown): Record<string, unknown> {
  if (typeof given === 'object' && given !== null) return { ...given }
  const text = String(given ?? '')
  try {
    const read: unknown = JSON.parse(text.startsWith('{') ? text : decodeURIComponent(text))
    return typeof read === 'object' && read !== null ? { ...read } : {}
  } catch {
    return {}
  }
}
