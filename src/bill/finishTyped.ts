import { toast } from '@/components/dialogs'
import { finished } from '@/utils/typedNumbers'

let told = -Infinity

/** The number of a place that is left. A text that is none goes, and the user is told. */
export function finishTyped(text: string): string {
  const number = finished(text)
  if (!number && /\d/.test(text)) {
    toast('请输入正确的数字')
    told = performance.now()
  }
  return number
}

/** Whether such a text was left by this very tap: on 保存, the user wants that number saved, too. */
export function hasLeftMisspelt(): boolean {
  const isNow = performance.now() - told < 500
  told = -Infinity
  return isNow
}
