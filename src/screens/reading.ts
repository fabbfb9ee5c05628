import { watch } from 'vue'
import { busyWith, unlessGivenUp, whileLoading } from '@/components/dialogs'
import { abandoned } from '@/utils/failure'
import { unlessAbandoned } from '@/utils/waiting'
import { watchLayers } from './layers'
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
  if (isCovered()) throw abandoned()
  return answer
}

/** What is still being read, with the screen that it belongs to. */
const coming = new Map<Promise<unknown>, OpenScreen | undefined>()

/**
 * For what the screen on top shows as it comes, such as a bill that has been opened. Only closing that screen ends it.
 * What is put among things that the user types, such as the goods of an order, masks the app: `unlessGivenUp()`.
 */
export function readIntoScreen<Answer>(text: string, read: Read<Answer>): Promise<Answer> {
  const screen = top()
  const fetched = readWhile(() => screens.value.includes(screen!), new AbortController(), text, read)
  coming.set(fetched, screen)
  return fetched.finally(() => coming.delete(fetched))
}

function readWhile<Answer>(isOpen: () => boolean, reading: AbortController, text: string, read: Read<Answer>) {
  const { signal } = reading
  const unwatch = watch(screens, () => isOpen() || reading.abort(), { flush: 'sync' })
  return whileLoading(text, () => unlessAbandoned(signal, read(signal)), signal).finally(unwatch)
}

/**
 * For what takes all that the screen on top holds, such as an audit. It waits for what is still being read into the
 * screen, and back gives that up. Nothing is done where something didn't come, or the user is told or asked something.
 */
export async function onceAllIsRead(act: () => unknown): Promise<void> {
  // A keyboard presses the button under the mask, too.
  if (busyWith.value) return
  asked.abort()
  const screen = top()
  const awaited = [...coming.keys()].filter((fetched) => coming.get(fetched) === screen)
  if (awaited.length) {
    const isCovered = watchLayers()
    // Whoever has read it has put it in its place by the next task.
    const all = () => Promise.all(awaited).then(() => new Promise((done) => setTimeout(() => done(true))))
    const came = await unlessGivenUp('加载中...', all).catch(() => false)
    if (!came || top() !== screen || isCovered()) return
  }
  await act()
}
