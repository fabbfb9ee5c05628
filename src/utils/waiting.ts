import { getCurrentScope, onScopeDispose } from 'vue'
import { abandoned } from './failure'

/**
 * A request carries the signal of whoever waits for it: a search, a screen, or else the login. Once that is over its
 * reply is dropped, its failure isn't told, and whatever awaits it ends as after a failure that the user has read of.
 */
export function unlessAbandoned<Answer>(signal: AbortSignal, answer: Promise<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const end = () => reject(abandoned())
    if (signal.aborted) end()
    signal.addEventListener('abort', end, { once: true })
    answer.then(resolve, reject).finally(() => signal.removeEventListener('abort', end))
  })
}

/** How long anybody is kept waiting for what can be done without, in milliseconds. */
const patience = 10_000

/** What has come in time; undefined where it has failed or takes too long. */
export function inTime<Answer>(answer: Promise<Answer>): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(undefined), patience)
    answer.then(resolve, () => resolve(undefined)).finally(() => clearTimeout(timer))
  })
}

/** A signal that is over as soon as one of these is. */
export function endingWithAny(...until: AbortSignal[]): AbortSignal {
  const waiting = new AbortController()
  const end = () => waiting.abort()
  if (until.some(({ aborted }) => aborted)) end()
  for (const signal of until) signal.addEventListener('abort', end, { once: true })
  return waiting.signal
}

/** Gives the signals of one turn after another. Each turn ends with the next one, and with the component. */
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

/** Over when the calling component closes. */
export const useSignal = (): AbortSignal => useTurns()()
