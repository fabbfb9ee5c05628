import { watch } from 'vue'
import { whileLoading } from '@/components/dialogs'
import { over } from '@/utils/failure'
import { unlessOver } from '@/utils/waiting'
import { addLayer, topLayer } from './layers'
import { screens, top } from './stack'

let newest = new AbortController()

/**
 * Shows the wait for something that the screen on top only reads. The user can go on: once he has left the screen,
 * asked for something else or been asked himself, nobody hears of the reply, and whoever awaits it ends as after a
 * failure that was told.
 */
export async function whileReading<Answer>(
  text: string,
  read: (signal: AbortSignal) => Promise<Answer>,
): Promise<Answer> {
  newest.abort()
  const reading = (newest = new AbortController())
  const screen = top()
  const unwatch = watch(screens, () => top() === screen || reading.abort(), { flush: 'sync' })
  const { signal } = reading
  const layer = topLayer()
  const answer = await whileLoading(text, () => unlessOver(signal, read(signal)), signal).finally(unwatch)
  if (topLayer() !== layer) throw over()
  return answer
}

/** The same for what can take minutes: back gives up the wait and leaves the screen open. */
export const whileFetching = <Answer>(text: string, read: (signal: AbortSignal) => Promise<Answer>) =>
  whileReading(text, (signal) => {
    const giveUp = newest
    const removeLayer = addLayer(() => giveUp.abort())
    signal.addEventListener('abort', removeLayer)
    return read(signal).finally(removeLayer)
  })
