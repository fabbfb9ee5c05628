/**
 * Gives the browser one history entry for each screen above the first, and one for what lies over them, so that
 * its back button, and the edge swipe that uses it, ask the stack to go back.
 */
const open = { screensAbove: 0, layers: 0 }
/** The entry at which the browser stands, or will stand when it has gone back. */
let depth = 0
let travelling = false

export function follow(changed: Partial<typeof open>): void {
  Object.assign(open, changed)
  if (travelling) return
  const wanted = open.screensAbove + Math.min(open.layers, 1)
  while (depth < wanted) history.pushState({ depth: ++depth }, '')
  if (depth > wanted) {
    travelling = true
    history.go(wanted - depth)
    depth = wanted
  }
}

const depthOf = (state: unknown) => (state as { depth?: number } | null)?.depth ?? 0

export function listenToHistory(back: () => Promise<void>): void {
  // After a reload the entries of the closed screens are still there. The next change of the stack goes back over them.
  depth = depthOf(history.state)
  addEventListener('popstate', ({ state }: PopStateEvent) => {
    const pressed = depthOf(state) < depth
    depth = depthOf(state)
    travelling = false
    if (pressed) void back()
    // If the screen has stayed open, perhaps with a question, it gets its entry back for the next press.
    follow({})
  })
}
