import { watch } from 'vue'
import { whileLoading } from '@/components/dialogs'
import { over } from '@/utils/failure'
import { unlessOver } from '@/utils/waiting'
import { addLayer, watchLayers } from './layers'
import { screens, top, type OpenScreen } from './stack'

type Read<Answer> = (signal: AbortSignal) => Promise<Answer>

let asked = new AbortController()

/**
 * For what the user will look at next, such as a list to choose from. Once he has gone on to something else, nobody hears
 * of the reply, and whoever awaits it ends as after a failure that was told.
 */
export async function readToShow<Answer>(text: string, read: Read<Answer>): Promise<Answer> {
  asked.abort()
  asked = new AbortController()
  const screen = top()
  const isCovered = watchLayers()
  const answer = await readWhile(() => top() === screen, asked, text, read)
  if (isCovered()) throw over()
  return answer
}

/** The same for a file, which can take minutes: back gives up the wait and leaves the screen open. */
export const fetchFile = <Answer>(text: string, read: Read<Answer>) =>
  readToShow(text, (signal) => {
    const giveUp = asked
    const removeLayer = addLayer(() => giveUp.abort())
    signal.addEventListener('abort', removeLayer)
    return read(signal).finally(removeLayer)
  })

/** What is still being read, with the screen that it belongs to. */
const coming = new Map<Promise<unknown>, OpenScreen | undefined>()

/** For what becomes part of the screen on top, such as the goods of a chosen order. Only closing that screen ends it. */
export function readIntoScreen<Answer>(text: string, read: Read<Answer>): Promise<Answer> {
  const screen = top()
  const fetched = readWhile(() => screens.value.includes(screen!), new AbortController(), text, read)
  coming.set(fetched, screen)
  return fetched.finally(() => coming.delete(fetched))
}

function readWhile<Answer>(isOpen: () => boolean, reading: AbortController, text: string, read: Read<Answer>) {
  const { signal } = reading
  const unwatch = watch(screens, () => isOpen() || reading.abort(), { flush: 'sync' })
  return whileLoading(text, () => unlessOver(signal, read(signal)), signal).finally(unwatch)
}

let newest = 0

/**
 * For what takes all that the screen on top holds, such as a save: waits for what is being read into it, and `holds` hears
 * of that. Nothing is done where something didn't come, or the user has gone on to something else meanwhile.
 */
export async function onceAllIsRead(act: () => unknown, holds?: (waits: boolean) => void): Promise<void> {
  asked.abort()
  const own = ++newest
  const screen = top()
  const awaited = [...coming.keys()].filter((fetched) => coming.get(fetched) === screen)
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
