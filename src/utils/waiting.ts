import { getCurrentScope, onScopeDispose } from 'vue'
import { abandoned } from './failure'

/**
 * Every query carries the signal of whoever waits for it: a search, a screen, or else the login. Once that signal is
 * aborted, the reply is dropped, a failure isn't told, and the code that still awaits the answer gets `abandoned()`.
 */
export function unlessAbandoned<Answer>(signal: AbortSignal, answer: Promise<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const end = () => reject(abandoned())
    if (signal.aborted) end()
    signal.addEventListener('abort', end, { once: true })
    answer.then(resolve, reject).finally(() => signal.removeEventListener('abort', end))
  })
}

/** How long the user is kept waiting for something that he can do without, in milliseconds. */
const patience = 10_000

/** The answer, if it comes in time; undefined if it fails or takes too long. */
export function inTime<Answer>(answer: Promise<Answer>): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(undefined), patience)
    answer.then(resolve, () => resolve(undefined)).finally(() => clearTimeout(timer))
  })
}

/** A signal that is aborted as soon as any of these is. (Older phones lack `AbortSignal.any()`.) */
export function endingWithAny(...until: AbortSignal[]): AbortSignal {
  const waiting = new AbortController()
  const end = () => waiting.abort()
  if (until.some(({ aborted }) => aborted)) end()
  for (const signal of until) signal.addEventListener('abort', end, { once: true })
  return waiting.signal
}

/** Each call gives a new signal and aborts the one before. When the component closes, the last one is aborted, too. */
export function useTurns(): () => AbortSignal {
  let turn = new AbortController()
  let closed = false
  if (getCurrentScope()) {
    onScopeDispose(() => {
      closed = true
      turn.abort()
    })
  }
  return () => {
    turn.abort()
    turn = new AbortController()
    if (closed) turn.abort()
    return turn.signal
  }
}

/** A signal that is aborted when the calling component closes. */
export const useSignal = (): AbortSignal => useTurns()()
