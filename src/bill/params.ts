import { ask, toast } from '@/components/dialogs'
import { copyText } from '@/platform/clipboard'
import { useCommon } from '@/store/common'

/** System parameters without which a bill can't be entered soundly. */
export function missingParams(needed: readonly number[]): number[] {
  const { systemParams } = useCommon()
  return needed.filter((code) => !(code in systemParams)).sort((a, b) => a - b)
}

export async function tellMissing(codes: readonly number[]): Promise<void> {
  const text = [...codes.map((code) => `系统参数[${code}]不存在`), '请联系启澜软件!'].join(';\n')
  if (!(await ask({ text, cancel: '复制' }))) await copyText(text).catch(() => toast('复制失败'))
}
