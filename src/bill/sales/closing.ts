import { ref } from 'vue'
import { runUpdate } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { quoted } from '@/utils/sql'
import type { Bill, Extras } from '../types'

/** 结案 and 反结案 of customer orders. */
export function orderClosing({ data }: Bill): Pick<Extras, 'sheet' | 'loaded' | 'begun'> {
  const closed = ref(false)

  async function turn(): Promise<void> {
    if (data.approval !== 1) return toast('请先审核')
    const file = closed.value ? 'CustomerOrder_AntiClose.Sql' : 'CustomerOrder_Close.Sql'
    const done = await runUpdate(file, 'IPHONE_Bill', { $rep_key$: quoted(data.formKey) }).catch(() => undefined)
    if (!done) return
    toast(`${closed.value ? '反结案' : '结案'}成功`, 'success')
    closed.value = !closed.value
  }

  return {
    sheet: () => [{ label: closed.value ? '反结案' : '结案', run: turn }],
    loaded: (header) => (closed.value = Number(header.FClosed) === 1),
    begun: () => (closed.value = false),
  }
}
