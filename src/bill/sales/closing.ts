import { ref } from 'vue'
import { runUpdate } from '@/api/comm'
import { toast, whileLoading } from '@/components/dialogs'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'
import type { Bill, Extras } from '../types'

/** 结案 and 反结案 of customer orders. */
export function orderClosing({ data }: Bill): Pick<Extras, 'sheet' | 'loaded' | 'begun'> {
  const closed = ref(false)

  async function turn(): Promise<void> {
    if (data.approval !== 1) return toast('请先审核')
    const wanted = !closed.value
    const [action, file] = wanted ? ['结案', 'CustomerOrder_Close.Sql'] : ['反结案', 'CustomerOrder_AntiClose.Sql']
    try {
      await whileLoading(`${action}中`, () => runUpdate(file, 'IPHONE_Bill', { $rep_key$: quoted(data.formKey) }))
    } catch (failure) {
      if (!isTold(failure)) toast(`${action}失败，请检查网络后重试`)
      return
    }
    closed.value = wanted
    toast(`${action}成功`, 'success')
  }

  return {
    sheet: () => [{ label: closed.value ? '反结案' : '结案', run: turn }],
    loaded: (header) => (closed.value = Number(header.FClosed) === 1),
    begun: () => (closed.value = false),
  }
}
