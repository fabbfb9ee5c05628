import { watch } from 'vue'
import { whileLoading } from '@/components/dialogs'
import { unlessOver } from '@/utils/waiting'
import { screens, top } from './stack'

let newest = new AbortController()

/**
 * Shows the wait for something that the screen on top only reads. The user can go on: once he has left the screen or
 * asked for something else, nobody hears of the reply, and whoever awaits it ends as after a failure that was told.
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
  return whileLoading(text, () => unlessOver(signal, read(signal)), signal).finally(unwatch)
}
