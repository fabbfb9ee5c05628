import type { ShallowRef } from 'vue'
import { negated } from '@/utils/typedNumbers'

export type Key = '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | '.' | '-' | 'back' | 'clear'

/**
 * What a field holds after a key of the keypad, before the field's own rule. A digit takes the place of what the user
 * hasn't typed himself, such as a preset quantity or a price that has just come; its sign stays.
 */
export function press(text: string, key: Key, own = text): string {
  if (key === 'clear') return ''
  if (key === 'back') return text.slice(0, -1)
  if (key === '-') return negated(text)
  if (key === '.') return text.includes('.') ? text : text + key
  return text === own ? text + key : text.replace(/[^-].*/, '') + key
}

/** What is being typed in a bill's lines, and where the next key goes. */
export interface Cursor<Target> {
  target: Readonly<ShallowRef<Target | undefined>>
  /** Names the target in a bar above the keys; without it there is no bar. */
  caption?: (target: Target) => string
  text: (target: Target) => string
  /** Whether "-" does anything here. */
  signed: (target: Target) => boolean
  key: (key: Key) => void
  next?: () => void
  leave: () => void
}
