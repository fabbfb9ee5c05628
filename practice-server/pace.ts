import type { ServerResponse } from 'node:http'

/** How replies come: each 0.3 to 1 s late, or those to what was asked together in reverse. */
export const paces = {
  late: () => (send: () => void) => void setTimeout(send, 300 + Math.random() * 700),
  reversed() {
    let held: (() => void)[] = []
    let last: ReturnType<typeof setTimeout>
    const release = () => {
      for (const send of held.reverse()) send()
      held = []
    }
    return (send: () => void) => {
      held.push(send)
      clearTimeout(last)
      last = setTimeout(release, 50)
    }
  },
}

export type Pace = keyof typeof paces

/** Has the whole answer held back by the pace. */
export function holdBack(res: ServerResponse, pace: (send: () => void) => void): void {
  const end = res.end.bind(res) as (...whole: unknown[]) => unknown
  res.end = (...whole: unknown[]) => {
    pace(() => end(...whole))
    return res
  }
}
