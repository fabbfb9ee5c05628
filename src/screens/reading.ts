import { watch } from 'vue'
import { whileLoading } from '@/components/dialogs'
import { over } from '@/utils/failure'
import { unlessOver } from '@/utils/waiting'
import { addLayer, watchLayers } from './layers'
import { screens, top, type OpenScreen } from './stack'

type Read<Answer> = (signal: AbortSignal) => Promise<Answer>

let asked = new AbortController()

/**
 * Shows the wait for what the user will choose from or look at next. He can go on: once he has left the screen, asked
 * for something else or been asked himself, nobody hears of the reply, and whoever awaits it ends as after a failure
 * that was told.
 */
export async function whileReading<Answer>(text: string, read: Read<Answer>): Promise<Answer> {
  asked.abort()
  asked = new AbortController()
  const screen = top()
  const isCovered = watchLayers()
  const answer = await readWhile(() => top() === screen, asked, text, read)
  if (isCovered()) throw over()
  return answer
}

/** The same for what can take minutes: back gives up the wait and leaves the screen open. */
export const whileFetching = <Answer>(text: string, read: Read<Answer>) =>
  whileReading(text, (signal) => {
    const giveUp = asked
    const removeLayer = addLayer(() => giveUp.abort())
    signal.addEventListener('abort', removeLayer)
    return read(signal).finally(removeLayer)
  })

/** What users have chosen and is still being read, with its screen. */
const chosen = new Map<Promise<unknown>, OpenScreen | undefined>()

/**
 * Shows the wait for what the user has chosen for the screen on top, such as the goods of an order. He can go on, and
 * only closing that screen ends it. Whatever takes the screen as a whole, such as a save, waits: `afterReading()`.
 */
export function readChosen<Answer>(text: string, read: Read<Answer>): Promise<Answer> {
  const screen = top()
  const fetched = readWhile(() => screens.value.includes(screen!), new AbortController(), text, read)
  chosen.set(fetched, screen)
  return fetched.finally(() => chosen.delete(fetched))
}

function readWhile<Answer>(isOpen: () => boolean, reading: AbortController, text: string, read: Read<Answer>) {
  const { signal } = reading
  const unwatch = watch(screens, () => isOpen() || reading.abort(), { flush: 'sync' })
  return whileLoading(text, () => unlessOver(signal, read(signal)), signal).finally(unwatch)
}

let newest = 0

/**
 * Does something with all that the screen on top holds, once what the user has chosen for it is there; `holds` hears
 * whether that is awaited. Nothing is done where it didn't come, or the user has gone on to something else meanwhile.
 */
export async function afterReading(act: () => unknown, holds?: (waits: boolean) => void): Promise<void> {
  asked.abort()
  const own = ++newest
  const screen = top()
  const awaited = [...chosen.keys()].filter((fetched) => chosen.get(fetched) === screen)
  if (awaited.length) {
    const isCovered = watchLayers()
    holds?.(true)
    const results = await Promise.allSettled(awaited)
    // Whoever has read it has put it in its place by the next task.
    await new Promise((done) => setTimeout(done))
    holds?.(false)
    const lost = results.some(({ status }) => status === 'rejected')
    if (lost || own !== newest || top() !== screen || isCovered()) return
  }
  await act()
}
