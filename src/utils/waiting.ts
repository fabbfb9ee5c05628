import { getCurrentScope, onScopeDispose } from 'vue'
import { over, Refusal } from './failure'

/**
 * A request carries the signal of whoever waits for it: a search, a screen, or else the login. Once that is over its
 * reply is dropped, its failure isn't told, and whatever awaits it ends as after a failure that the user has read of.
 */
export function unlessOver<Answer>(signal: AbortSignal, answer: Promise<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const end = () => reject(over())
    if (signal.aborted) end()
    signal.addEventListener('abort', end, { once: true })
    answer.then(resolve, reject).finally(() => signal.removeEventListener('abort', end))
  })
}

const behindBacks = new WeakSet<AbortSignal>()

/** Whether what is read under this signal is read behind the user's back: he hears nothing of its failures. */
export const isQuiet = (signal: AbortSignal | undefined) => signal !== undefined && behindBacks.has(signal)

/** Such a signal, which ends with each of these. */
export function quietly(...until: AbortSignal[]): AbortSignal {
  const signal = endingWith(until)
  behindBacks.add(signal)
  return signal
}

/** What the server has refused to those who can do without it, by their signal. */
const refusals = new WeakMap<AbortSignal, Set<string>>()

/** A signal for what a screen can do without: a file that is refused has no rows, and the user reads why once. */
export function sparingly(until: AbortSignal): AbortSignal {
  const signal = endingWith([until])
  refusals.set(signal, new Set())
  return signal
}

/** Whether whoever waits under this signal had to do without something. */
export const wasRefused = (signal: AbortSignal) => Boolean(refusals.get(signal)?.size)

/** Under such a signal `nothing` stands for an answer that the server refuses. */
export function unlessRefused<Answer>(signal: AbortSignal, answer: Promise<Answer>, nothing: Answer): Promise<Answer> {
  const told = refusals.get(signal)
  if (!told) return answer
  return answer.catch((failure: unknown) => {
    if (!(failure instanceof Refusal)) throw failure
    if (told.has(failure.message)) failure.holdBack()
    told.add(failure.message)
    return nothing
  })
}

function endingWith(until: readonly AbortSignal[]): AbortSignal {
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
