import { alert } from '@/components/dialogs'
import { isTold } from '@/utils/request'

/** refused: the server said no, and the user has read why. */
export type Outcome = 'done' | 'refused' | 'failed' | 'unknown'

/** What became of a write. One without an answer may have been done all the same, so the server is asked. */
export async function outcomeOf(
  write: () => Promise<unknown>,
  isDone: () => Promise<boolean | undefined>,
): Promise<Outcome> {
  try {
    await write()
    return 'done'
  } catch (failure) {
    if (failure === undefined) return 'refused'
    const done = await isDone().catch(() => undefined)
    return done === undefined ? 'unknown' : done ? 'done' : 'failed'
  }
}

/** A save that stored nothing; silent where the request has told why. */
export function tellFailedSave(failure: unknown): void {
  if (!isTold(failure)) void alert(`${reasonOf(failure)}。输入的内容仍在，请检查网络后再次保存`, { title: '保存失败' })
}

export const tellUnknownSave = () =>
  void alert('无法确认是否已保存。输入的内容仍在，请在网络恢复后再次保存，不会重复；请勿另行录入', {
    title: '保存结果未知',
  })

/** Why a request came to nothing, in a few words. */
export function reasonOf(failure: unknown): string {
  if (typeof failure === 'string') return failure
  return String((failure as { errMsg?: string }).errMsg).includes('timeout') ? '请求超时' : '请求失败'
}
