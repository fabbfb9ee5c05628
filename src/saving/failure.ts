import { alert } from '@/components/dialogs'
import { isTold } from '@/utils/request'

/** Tells of a save that failed, unless the request has done so itself. */
export function tellFailedSave(failure: unknown): void {
  if (isTold(failure)) return
  void alert(`${JSON.stringify(failure)}\n输入的内容仍在，请检查网络后再次保存`, { title: '保存失败' })
}
