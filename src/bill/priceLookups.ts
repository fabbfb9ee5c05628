import { ask } from '@/components/dialogs'
import { isTold } from '@/utils/request'
import { inTurns } from './inTurns'

/** The prices that are on their way for the lines of one bill. `goods` is what the user calls what a line holds. */
export function priceLookups<Line>(goods: string, present: () => readonly Line[]) {
  type Read = (line: Line) => Promise<void>
  const onTheWay = new Set<Promise<boolean>>()

  /** True once all are there. */
  function askFor(wanted: readonly Line[], read: Read): Promise<boolean> {
    const asked = readAll(wanted, read).finally(() => onTheWay.delete(asked))
    onTheWay.add(asked)
    return asked
  }

  async function readAll(wanted: readonly Line[], read: Read): Promise<boolean> {
    const answers = await inTurns(wanted, read)
    const lost = answers.flatMap((answer, at) => {
      const line = wanted[at]!
      return answer.status === 'rejected' && present().includes(line) ? { line, told: isTold(answer.reason) } : []
    })
    const missing = lost.map(({ line }) => line)
    if (lost.some(({ told }) => !told)) void askAgain(missing, read)
    return !lost.length
  }

  async function askAgain(missing: readonly Line[], read: Read): Promise<void> {
    const text = `部分${goods}的价格读取失败，请检查网络后重新读取，或手工填写。`
    if (await ask({ text, confirm: '重新读取' })) void askFor(missing, read)
  }

  return {
    ask: askFor,
    /** A save waits for the prices that are on their way; false when one was lost. */
    priced: async () => (await Promise.all(onTheWay)).every(Boolean),
  }
}
