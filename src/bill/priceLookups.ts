import type { Params } from '@/api/comm'
import { ask } from '@/components/dialogs'
import { Failure, Refusal } from '@/utils/failure'
import type { Row } from '@/utils/rows'
import { inTurns } from './inTurns'

/** Where the price of a line comes from. */
interface PriceFile<Line> {
  /** What the price depends on. */
  keys: (line: Line) => Params
  read: (keys: Params) => Promise<Row[]>
  /** Whether an answer is still needed. */
  waits: (line: Line) => boolean
  /**
   * Takes the former price off a line, and gives the function that puts the answer in. Its row is undefined where the
   * server has no price.
   */
  begin: (line: Line) => (answer: Row | undefined) => void
}

interface Question<Line> extends PriceFile<Line> {
  line: Line
  take: (answer: Row | undefined) => void
  /** Set once the question was sent. */
  answered?: Promise<void>
}

/**
 * The prices that the server names for the lines of one bill. Only the newest question of a line counts, and only an
 * answer for what the line and the bill hold by then. `goods` is what the user calls what a line holds.
 */
export function priceLookups<Line extends object>(goods: string, present: () => readonly Line[]) {
  const newest = new WeakMap<Line, Question<Line>>()
  const onTheWay = new Map<Promise<unknown>, readonly Question<Line>[]>()
  const counts = (one: Question<Line>) =>
    newest.get(one.line) === one && present().includes(one.line) && one.waits(one.line)

  function askFor(lines: readonly Line[], file: PriceFile<Line>): Promise<unknown> {
    const questions = lines.map((line) => ({ ...file, line, take: file.begin(line) }))
    for (const one of questions) newest.set(one.line, one)
    return send(questions)
  }

  function send(questions: readonly Question<Line>[]): Promise<unknown> {
    for (const one of questions) one.answered = undefined
    const all = answerAll(questions).finally(() => onTheWay.delete(all))
    onTheWay.set(all, questions)
    return all
  }

  const answerOnce = (one: Question<Line>) => (one.answered ??= answer(one))

  async function answerAll(questions: readonly Question<Line>[]): Promise<void> {
    const answers = await inTurns(questions, answerOnce)
    const lost = questions.flatMap((one, at) => {
      const result = answers[at]!
      return result.status === 'rejected' && counts(one) ? { one, told: Failure.of(result.reason).isTold } : []
    })
    if (lost.some(({ told }) => !told)) void askAgain(lost.map(({ one }) => one))
  }

  async function answer(one: Question<Line>): Promise<void> {
    const keys = one.keys(one.line)
    const [row] = await one.read(keys)
    if (!counts(one)) return
    // Another partner may have been chosen meanwhile, and the line needs his price.
    if (JSON.stringify(one.keys(one.line)) !== JSON.stringify(keys)) return answer(one)
    newest.delete(one.line)
    one.take(row)
  }

  /** What the user is being asked about: prices that are lost meanwhile are meant, too. */
  const unread = new Set<Question<Line>>()

  /** A save stops waiting then. */
  let whenAsked = () => {}

  async function askAgain(lost: readonly Question<Line>[]): Promise<void> {
    whenAsked()
    const isAsked = unread.size > 0
    for (const one of lost) unread.add(one)
    if (isAsked) return
    const text = `部分${goods}的价格读取失败，请检查网络后重新读取，或手工填写。`
    const wanted = await ask({ text, confirm: '重新读取' })
    const all = [...unread]
    unread.clear()
    if (wanted) void send(all.filter(counts))
  }

  async function allCome(): Promise<boolean> {
    const needed = [...onTheWay.values()].flat().filter(counts)
    const answers = await inTurns(needed, answerOnce)
    // That a refused one is missing is said by the check of the lines.
    if (answers.every((one) => one.status === 'fulfilled' || one.reason instanceof Refusal)) return true
    await Promise.all(onTheWay.keys())
    return false
  }

  /** Waits for the prices that a save still needs. Gives false as soon as the user is asked about one that was lost. */
  const pricesAreThere = (): Promise<boolean> =>
    Promise.race([allCome(), new Promise<false>((done) => (whenAsked = () => done(false)))])

  return { ask: askFor, pricesAreThere }
}
