import { toast } from '@/components/dialogs'
import { finished } from '@/utils/typedNumbers'

const tell = () => toast('请输入正确的数字')

/** Whether the latest tap or key has left a text that is no number. */
let misspelt = false
const forget = () => void (misspelt = false)
// The second tap of a double tap is no new one.
addEventListener('mousedown', ({ detail }) => detail > 1 || forget(), true)
addEventListener('keydown', forget, true)

/** The number of a place that is left. A text that is none, such as "1..2" or a lone ".", goes, and the user is told. */
export function finishTyped(text: string): string {
  const number = finished(text)
  if (text && !number) {
    tell()
    misspelt = true
  }
  return number
}

/** Whether this very tap has left such a text, which is told again: on 保存, the user wants that number saved, too. */
export function hasLeftMisspelt(): boolean {
  if (misspelt) tell()
  return misspelt
}
