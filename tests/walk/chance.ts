/**
 * Draws repeatable pseudo-random numbers from one shared state, so an extra draw anywhere changes
 * all that follow.
 */
let state = 0

/** Starts anew: the same seed gives the same walk. */
export const begin = (seed: number) => void (state = seed * 7919)

export function random(): number {
  state = (state + 0x6d2b79f5) | 0
  let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
  mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
  // Made unsigned first, so the result is from 0 to just below 1.
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
}

export const chance = (share: number) => random() < share

/**
 * An empty list gives undefined, yet still uses up a draw.
 */
export const one = <Of>(all: readonly Of[]): Of | undefined => all[Math.floor(random() * all.length)]
