import { ref } from 'vue'
import { toast } from '@/components/dialogs'
import { askText } from '@/components/sheets'
import { storage } from '@/platform/storage'
import type { Action } from '../types'

const usual = 80
const wholeScreen = 750

function widthFrom(given: unknown): number | undefined {
  const width = typeof given === 'string' || typeof given === 'number' ? Number(given) : NaN
  return width > 0 && Number.isFinite(width) ? Math.min(width, wholeScreen) : undefined
}

/** The width of a table's size cells, kept under the key, and the entry of its sheet that asks for another. */
export function cellWidth(key: string, question: (width: number) => { message?: string; placeholder: string }) {
  const width = ref(widthFrom(storage.get(key)) ?? usual)
  const entry: Action = {
    label: '单元格宽度设置',
    async tap() {
      const answer = await askText({ title: '自定义宽度', keys: 'decimal', ...question(width.value) })
      if (answer === undefined) return
      const chosen = widthFrom(answer)
      if (!chosen) return toast('请输入大于0的数字')
      storage.set(key, (width.value = chosen))
    },
  }
  return { width, entry }
}

/** Whether a table leaves out its empty columns, and the entry of its sheet that switches this. Only a key keeps it. */
export function emptyColumnFilter(key?: string) {
  const on = ref(key !== undefined && storage.get(key) === true)
  const entry = (): Action => ({
    label: on.value ? '关闭过滤空数据列' : '过滤空数据列',
    tap({ search }) {
      on.value = !on.value
      if (key) storage.set(key, on.value)
      return search()
    },
  })
  return { on, entry }
}
