import { edition } from '@/store/login'

const titles: Record<number, string> = { 2232: '生产入库单2', 2211: '入库2', 2221: '入库2', 2222: '入库2' }

/** What the edition calls a receipt with rows, or its screen with this ending; nothing where it has none. */
export function rowReceiptTitle(ending = ''): string {
  const title = titles[edition()]
  return title ? title + ending : ''
}
