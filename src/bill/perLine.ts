import { computed, type ComputedRef } from 'vue'

/**
 * Works a result out again only for the line that has changed, so that a key costs as little in a long bill as in a
 * short one.
 */
export function perLine<Line extends object, Result>(of: (line: Line) => Result): (line: Line) => Result {
  const results = new WeakMap<Line, ComputedRef<Result>>()
  return (line) => {
    const result = results.get(line) ?? computed(() => of(line))
    results.set(line, result)
    return result.value
  }
}
