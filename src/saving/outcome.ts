import { alert, toast, whileLoading } from '@/components/dialogs'
import { reloadBelow } from '@/screens/stack'
import { Explained, Failure, Refusal } from '@/utils/failure'

/** refused: the server said no, and the user has read why. It may hold the change all the same. */
export type Outcome = 'done' | 'refused' | 'failed' | 'unknown'

/**
 * Finds out what became of a write. One without an answer may have been done all the same, so the server is asked. So
 * may a refused one: when its connection breaks, a phone can send a request twice, and gets only the second answer.
 */
export async function outcomeOf(
  write: () => Promise<unknown>,
  isDone: () => Promise<boolean | undefined>,
): Promise<Outcome> {
  try {
    await write()
    return 'done'
  } catch (thrown) {
    const failure = Failure.of(thrown)
    const done = await isDone().catch(() => undefined)
    if (done) return 'done'
    // Something else than a refusal may have gone wrong once all was done.
    if (failure instanceof Refusal || (failure instanceof Explained && done === false)) failure.tell()
    if (failure.isTold && !failure.unanswered) return 'refused'
    return done === undefined ? 'unknown' : 'failed'
  }
}

/** The server may hold something new, so whatever shows it must load again. */
export const mayBeDone = (outcome: Outcome) => outcome === 'done' || outcome === 'unknown'

interface Words {
  wait?: string
  done?: string
  failed?: string
}

/** Runs any write that is neither a bill nor an editor's record, and tells what became of it. */
export async function runWrite(action: string, work: () => Promise<Outcome>, words: Words = {}): Promise<Outcome> {
  const { wait = `${action}中...`, done = `${action}成功`, failed = `${action}失败，请检查网络后重试` } = words
  const outcome = await whileLoading(wait, work)
  if (outcome === 'done') toast(done, 'success')
  else if (outcome === 'failed') toast(failed)
  else if (outcome === 'unknown') void alert(`无法确认${action}是否成功，请在网络恢复后查看，再决定是否重试`)
  return outcome
}

/** How a save ends: with what became of its request, or earlier, with a function that tells the user why. */
export type Ending = Outcome | (() => unknown)

/**
 * Runs a save behind an overlay, with `saving` set meanwhile, and tells the user if it didn't succeed. Gives true if it
 * did.
 */
export async function runSave(owner: { saving: boolean }, work: () => Promise<Ending>): Promise<boolean> {
  owner.saving = true
  const ending = await whileLoading('保存中...', work).catch((thrown: unknown) => {
    const { isTold, message } = Failure.of(thrown)
    return () => isTold || tellUnsaved(message)
  })
  owner.saving = false
  if (ending === 'done' || ending === 'unknown') reloadBelow()
  if (typeof ending === 'function') await ending()
  else if (ending === 'failed') tellUnsaved('没有保存到服务器')
  else if (ending === 'unknown') tellUnknownSave()
  return ending === 'done'
}

const tellUnsaved = (reason: string) =>
  void alert(`${reason}。输入的内容仍在，请检查网络后再次保存`, { title: '保存失败' })

const tellUnknownSave = () =>
  void alert('无法确认是否已保存。输入的内容仍在，请在网络恢复后再次保存，不会重复；请勿另行录入', {
    title: '保存结果未知',
  })
