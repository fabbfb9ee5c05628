import { toast } from '@/components/dialogs'
import { finished } from '@/utils/typedNumbers'

const tell = () => toast('请输入正确的数字')

/** Whether the latest tap or key has left a text that isn't a number. */
let misspelt = false
const forget = () => void (misspelt = false)
// The second tap of a double tap is no new one.
addEventListener('mousedown', ({ detail }) => detail > 1 || forget(), true)
addEventListener('keydown', forget, true)

/**
 * Gives the number of a place that the user leaves. A text that isn't one, such as "1..2" or a lone ".", is removed,
 * and the user is told.
 */
export function finishTyped(text: string): string {
  const number = finished(text)
  if (text && !number) {
    tell()
    misspelt = true
  }
  return number
}

/**
 * Whether this very tap has left such a text. The user is told again, because with 保存 he wants to save that number,
 * too.
 */
export function hasLeftMisspelt(): boolean {
  if (misspelt) tell()
  return misspelt
}
