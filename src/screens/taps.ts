/**
 * The second tap of a double tap is meant for what the first one hit. When something else has come under the finger
 * meanwhile, it doesn't count: no event of it reaches the page.
 */

export interface Control {
  element: Element | null
  /** How many elements like it, or like those around it, stand beside them. It drops when a list loses a row. */
  alike: number
}

interface Tap {
  time: number
  x: number
  y: number
  on: Control
}

/** Two taps within so many milliseconds are a double tap. */
const pause = 300
/** How many pixels a finger may move between the two. */
const stray = 24

const isNear = (one: Omit<Tap, 'on'>, other: Omit<Tap, 'on'>) =>
  Math.abs(one.x - other.x) <= stray && Math.abs(one.y - other.y) <= stray

/** The element alone doesn't tell: a list that has lost a row may show the next row in the same one. */
const isSame = (before: Control, now: Control) => now.element === before.element && now.alike >= before.alike

/**
 * Whether a tap was meant for what has just gone from under the finger. While the last tap's control is still in its
 * place, a tap beside it counts: keys are typed that fast.
 */
export const isLate = (last: Tap, tap: Tap, thereNow: () => Control) =>
  tap.time - last.time <= pause && isNear(last, tap) && !isSame(last.on, tap.on) && !isSame(last.on, thereNow())

function controlOf(target: Element | null): Control {
  // A wheel is one control, whichever of its rows lies under the finger.
  const element =
    target?.closest('.van-picker-column') ??
    target?.closest('button, a, label, input, textarea, select, [role]') ??
    target
  let alike = 0
  for (let part = element; part?.parentElement && part.parentElement !== document.body; part = part.parentElement) {
    for (const { tagName, classList } of part.parentElement.children) {
      if (tagName === part.tagName && classList[0] === part.classList[0]) alike++
    }
  }
  return { element, alike }
}

/** The last tap that counted. Dropped ones don't, so that somebody who taps on steadily is heard again soon. */
let last: Tap | undefined
let dropped = false

/** Also hears `mousedown`, which after a touch comes when the finger rises. What was pressed may be gone by then. */
function judge(event: MouseEvent): void {
  const pressed = event.type === 'pointerdown'
  if (pressed) {
    dropped = false
    following.forEach((type) => removeEventListener(type, stop, true))
  }
  const { timeStamp: time, clientX: x, clientY: y, target } = event
  const tap = { time, x, y, on: controlOf(target as Element) }
  if (last && isLate(last, tap, () => controlOf(document.elementFromPoint(last!.x, last!.y)))) {
    dropped = true
    stop(event)
    following.forEach((type) => addEventListener(type, stop, true))
  } else if (pressed) {
    last = tap
  }
}

/** The pause begins when the finger rises. One that has moved was no tap. */
function end({ type, timeStamp: time, clientX: x, clientY: y }: PointerEvent): void {
  if (last && !dropped) last = type === 'pointerup' && isNear(last, { time, x, y }) ? { ...last, time } : undefined
}

const following = ['pointerup', 'touchstart', 'touchmove', 'touchend', 'mousedown', 'mouseup', 'click'] as const

function stop(event: Event): void {
  // A click without a finger: the keyboard's, a screen reader's or the app's own.
  if (event.type === 'click' && (event as MouseEvent).detail === 0) return
  event.stopImmediatePropagation()
  // The finger may still scroll.
  if (event.cancelable && !/^touch(start|move)$/.test(event.type)) event.preventDefault()
}

export function dropLateTaps(): void {
  addEventListener('pointerdown', judge, true)
  addEventListener('mousedown', judge, true)
  addEventListener('pointerup', end, true)
  addEventListener('pointercancel', end, true)
}
