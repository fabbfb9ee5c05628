import { shallowRef } from 'vue'
import { whileLoading } from '@/components/dialogs'
import { useScreen } from '@/screens/useScreen'

/** What a screen needs before anything can be changed. Until it has arrived whole there is nothing but 重试. */
export function useOpening<Opened>(open: () => Promise<Opened | undefined>) {
  const { fail } = useScreen()
  const opened = shallowRef<Opened>()
  whileLoading('加载中...', open).then(
    (arrived) => (arrived ? (opened.value = arrived) : fail('没有找到该资料，可能已被删除')),
    (failure: unknown) => {
      console.error('opening', failure)
      fail('加载失败，请检查网络后重试')
    },
  )
  return opened
}
