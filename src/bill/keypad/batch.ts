import { toast } from '@/components/dialogs'
import { askText } from '@/components/sheets'
import { finished, numberText, signedKeys } from '@/utils/typedNumbers'

/** 批量输入 asks for one number for many places. An empty one empties them, and undefined leaves them as they are. */
export async function askNumberForAll(): Promise<string | undefined> {
  const typed = await askText({ title: '请输入批量值', placeholder: '0', keys: signedKeys })
  if (typed === undefined) return undefined
  const number = finished(numberText(typed))
  return typed.trim() && !number ? void toast('请输入正确的数字') : number
}
