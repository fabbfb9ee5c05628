import { shallowRef } from 'vue'

/** Who touches nothing for so long has gone home, in milliseconds. */
const rest = 3 * 60 * 60 * 1000

let touched = Date.now()

/** When somebody last came back to the app after a rest. */
export const resumed = shallowRef(touched)

function touch(): void {
  const now = Date.now()
  if (now - touched >= rest) resumed.value = now
  touched = now
}

export function noticeRests(): void {
  for (const type of ['visibilitychange', 'pointerdown', 'keydown']) addEventListener(type, touch, true)
}
