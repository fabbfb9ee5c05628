import { shallowRef } from 'vue'
import { whileLoading } from '@/components/dialogs'
import { useScreen } from '@/screens/useScreen'
import { useSignal } from '@/utils/waiting'

/**
 * Loads what a screen needs before anything can be changed there. Until all of it has arrived, the user can only leave
 * or try again.
 */
export function useOpening<Opened>(open: (signal: AbortSignal) => Promise<Opened | undefined>) {
  const { fail } = useScreen()
  const signal = useSignal()
  const opened = shallowRef<Opened>()
  whileLoading('加载中...', () => open(signal), signal).then(
    (arrived) => (arrived ? (opened.value = arrived) : fail('没有找到该资料，可能已被删除')),
    (failure: unknown) => {
      if (signal.aborted) return
      console.error('opening', failure)
      fail('加载失败，请检查网络后重试')
    },
  )
  return opened
}
