import { alert } from '@/components/dialogs'
import { askText, chooseOne } from '@/components/sheets'
import { useSystemSetting, type SystemSetting } from '@/store/systemSetting'

/** A setting with a few named values: what the row shows, and how a tap changes it. */
export function choice<Name extends keyof SystemSetting>(
  label: string,
  name: Name,
  answers: Record<string, SystemSetting[Name]>,
  store = (value: SystemSetting[Name]) => useSystemSetting().setItem([name, value]),
) {
  const texts = Object.keys(answers)
  const value = () => texts.find((text) => answers[text] === useSystemSetting()[name])
  return {
    label,
    value,
    async tap() {
      const at = await chooseOne(texts, { title: label, current: value() })
      if (at !== undefined) store(answers[texts[at]!]!)
    },
  }
}

export const shareModes = { 链接: 'link', 文件: 'file' } as const

/** Asks for a number; `refusal` says what is wrong with it. */
export async function askNumber(placeholder: string, refusal: (number: number) => string | false) {
  const text = await askText({ title: '请输入', placeholder, keys: 'decimal' })
  if (text === undefined) return undefined
  const number = Number(text)
  const refused = Number.isFinite(number) ? refusal(number) : '请输入正确有效的数字!'
  if (!refused) return number
  void alert(refused, { confirm: '知道了' })
  return undefined
}
