import type { ShallowRef } from 'vue'
import { ask } from '@/components/dialogs'
import { live } from '@/saving/records'
import { toNumber } from '@/utils/numbers'
import { isTold } from '@/utils/request'
import { inTurns } from './inTurns'
import { startingPrice, type Line } from './line'
import type { LineSpec } from './lineSpec'
import type { LineHost, LineSummary } from './types'

interface Editing {
  lines: ShallowRef<Line[]>
  summary: (line: Line) => LineSummary
  /** The price of a line has come. */
  came: (line: Line) => void
}

/** The prices that the server names for the styles of a bill. */
export function useServerPrices(spec: LineSpec, host: LineHost, { lines, summary, came }: Editing) {
  const onTheWay = new Set<Promise<boolean>>()

  /** True once all are there, the list prices too unless those stay. */
  function askPrices(wanted: readonly Line[], alsoList = true): Promise<boolean> {
    if (spec.prices === 'none') return Promise.resolve(true)
    const asked = readPrices(wanted, alsoList).finally(() => onTheWay.delete(asked))
    onTheWay.add(asked)
    return asked
  }

  async function readPrices(wanted: readonly Line[], alsoList: boolean): Promise<boolean> {
    const answers = await inTurns(wanted, (line) => readPrice(line, alsoList))
    const failures = answers.flatMap((answer, at) =>
      answer.status === 'rejected' && live(lines.value).includes(wanted[at]!) ? [answer.reason as unknown] : [],
    )
    if (failures.some((failure) => !isTold(failure))) {
      void askAgain(
        wanted.filter((_, at) => answers[at]!.status === 'rejected'),
        alsoList,
      )
    }
    return !failures.length
  }

  /** A price typed while the answer was on its way stays, and so does that of a line for which there is none. */
  async function readPrice(line: Line, alsoList: boolean): Promise<void> {
    const { style } = line
    const before = toNumber(line.values.price)
    const price = (await host.price?.(summary(line))) ?? (line.unpriced ? startingPrice(spec) : undefined)
    if (price === undefined || line.style !== style || toNumber(line.values.price) !== before) return
    Object.assign(line.values, { price: String(price), ...(alsoList && { listPrice: String(price) }) })
    line.unpriced = false
    came(line)
  }

  async function askAgain(missing: readonly Line[], alsoList: boolean): Promise<void> {
    const text = '部分款号的价格读取失败，请检查网络后重新读取，或手工填写。'
    if (await ask({ text, confirm: '重新读取' })) void askPrices(missing, alsoList)
  }

  return {
    askPrices,
    /** A save waits for the prices that are on their way; false when one was lost. */
    priced: async () => (await Promise.all(onTheWay)).every(Boolean),
  }
}
