import { watch } from 'vue'
import { busyWith, unlessGivenUp, whileLoading } from '@/components/dialogs'
import { abandoned } from '@/utils/failure'
import { unlessAbandoned } from '@/utils/waiting'
import { watchLayers } from './layers'
import { screens, top, type OpenScreen } from './stack'

type Read<Answer> = (signal: AbortSignal) => Promise<Answer>

let asked = new AbortController()

/**
 * Reads what the user will look at next, such as a list to choose from. If he goes on to something else meanwhile, the
 * reply is dropped, and the caller gets `abandoned()`.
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
 * Reads what the screen on top shows as it comes, such as a bill that has been opened. Only closing the screen ends
 * this. For what is put among things that the user types, such as the goods of an order, take `unlessGivenUp()`, which
 * masks the app.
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
 * Does something that takes all that the screen on top holds, such as an audit. It first waits for what is still being
 * read into the screen; back gives that up. Nothing is done if something didn't come, or if a message has opened
 * meanwhile.
 */
export async function onceAllIsRead(act: () => unknown): Promise<void> {
  // The mask keeps taps away from the button, but not a keyboard's Enter.
  if (busyWith.value) return
  asked.abort()
  const screen = top()
  const awaited = [...coming.keys()].filter((fetched) => coming.get(fetched) === screen)
  if (awaited.length) {
    const isCovered = watchLayers()
    // The screen takes in what was read right after this. By the next task it has done so.
    const all = () => Promise.all(awaited).then(() => new Promise((done) => setTimeout(() => done(true))))
    const came = await unlessGivenUp('加载中...', all).catch(() => false)
    if (!came || top() !== screen || isCovered()) return
  }
  await act()
}
