import { toast } from '@/components/dialogs'
import { finished } from '@/utils/typedNumbers'

/** The number of a place that is left. A text that is none goes, and the user is told. */
export function finishTyped(text: string): string {
  const number = finished(text)
  if (!number && /\d/.test(text)) toast('请输入正确的数字')
  return number
}
