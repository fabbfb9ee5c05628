/*
 * Words the reason why system parameters keep a bill from being entered, and shows such a text
 * with an offer to copy it. Missing parameters are reported first; wrongParam is asked only when
 * none is missing.
 */
import { ask, toast } from '@/components/dialogs'
import { copyText } from '@/platform/clipboard'
import { useCommon } from '@/store/common'
import type { BillPage } from './types'

/** Why the company's system parameters don't let a bill be entered soundly, for the user. */
export function paramsFault({ params, wrongParam }: BillPage): string | undefined {
  const { systemParams } = useCommon()
  const missing = params.filter((code) => !(code in systemParams)).sort((a, b) => a - b)
  if (missing.length) return [...missing.map((code) => `系统参数[${code}]不存在`), '请联系启澜软件!'].join(';\n')
  const wrong = wrongParam?.()
  return wrong === undefined ? undefined : `系统参数[${wrong}]配置错误，请联系启澜软件!`
}

export async function tellFault(text: string): Promise<void> {
  // The cancel button is the one that copies.
  if (!(await ask({ text, cancel: '复制' }))) await copyText(text).catch(() => toast('复制失败'))
}
