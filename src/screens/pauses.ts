import { shallowRef } from 'vue'

/** In milliseconds. A user who touches the app sooner is still at work, even past midnight. */
const longPause = 3 * 60 * 60 * 1000

let touched = Date.now()

/** When somebody last came back to the app after a long pause. */
export const resumed = shallowRef(touched)

/** Calls `lit` when the user returns to an app that has been in sight all the time. */
export function noticePauses(lit: () => void): void {
  function touch({ type }: Event): void {
    const now = Date.now()
    const isReturn = now - touched >= longPause
    touched = now
    if (!isReturn) return
    resumed.value = now
    if (type !== 'visibilitychange') lit()
  }
  for (const type of ['visibilitychange', 'pointerdown', 'keydown']) addEventListener(type, touch, true)
}
