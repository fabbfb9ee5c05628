import { shallowRef } from 'vue'

/** In milliseconds. Who touches the app sooner is still at work, past midnight too. */
const longPause = 3 * 60 * 60 * 1000

let touched = Date.now()

/** When somebody last came back to the app after a long pause. */
export const resumed = shallowRef(touched)

function touch(): void {
  const now = Date.now()
  if (now - touched >= longPause) resumed.value = now
  touched = now
}

export function noticePauses(): void {
  for (const type of ['visibilitychange', 'pointerdown', 'keydown']) addEventListener(type, touch, true)
}
