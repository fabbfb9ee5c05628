/** A parameter that is a record, as such or as the text that a route carries; empty where it can't be read. */
export function recordIn(given: unknown): Record<string, unknown> {
  if (typeof given === 'object' && given !== null) return { ...given }
  const text = String(given ?? '')
  try {
    const read: unknown = JSON.parse(text.startsWith('{') ? text : decodeURIComponent(text))
    return typeof read === 'object' && read !== null ? { ...read } : {}
  } catch {
    return {}
  }
}
