/**
 * Gives the browser one history entry for each screen above the first, so that its back button, and the edge
 * swipe that uses it, ask the stack to go back.
 */
let depth = 0
let wanted = 0
let travelling = false

export function followStack(screensAbove: number): void {
  wanted = screensAbove
  if (travelling) return
  while (depth < wanted) history.pushState({ depth: ++depth }, '')
  if (depth > wanted) {
    travelling = true
    history.go(wanted - depth)
    depth = wanted
  }
}

export function listenToHistory(back: () => Promise<void>): void {
  history.replaceState({ depth: 0 }, '')
  addEventListener('popstate', async (event: PopStateEvent) => {
    if (travelling) {
      travelling = false
      return followStack(wanted)
    }
    depth = (event.state as { depth?: number } | null)?.depth ?? 0
    if (depth < wanted) await back()
    followStack(wanted)
  })
}
