import type { ShallowRef } from 'vue'

export type Key = '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | '.' | '-' | 'back' | 'clear'

/** What a field holds after a key of the keypad, before the field's own rule. */
export function press(text: string, key: Key): string {
  if (key === 'clear') return ''
  if (key === 'back') return text.slice(0, -1)
  if (key === '-') return text.includes('-') ? text.slice(1) : `-${text}`
  return key === '.' && text.includes('.') ? text : text + key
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
