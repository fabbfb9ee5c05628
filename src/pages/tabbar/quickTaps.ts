/** Runs the action at each n-th tap of a quick series; that tap begins the next series. */
export function quickTaps(n: number, action: () => void): () => void {
  let last = -Infinity
  let count = 0
  return () => {
    const now = performance.now()
    count = now - last < 1000 ? count + 1 : 1
    last = now
    if (count < n) return
    count = 1
    action()
  }
}
