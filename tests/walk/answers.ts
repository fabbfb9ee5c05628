/*
 * Stands in for the user of a random walk: messages, questions, sheets and pickers of the app are
 * answered by chance instead of being shown. What is said and chosen goes into `story`, and
 * messages are also kept until `heard` collects them. A picker isn't drawn either: `pickFrom`
 * reads its declaration, runs its first search and hands over a row in the form that the picker
 * would give.
 */
import { vi } from 'vitest'
import { createApp, type VNode } from 'vue'
import { alert, ask, toast } from '../../src/components/dialogs'
import { askText, chooseDateTime, chooseOne } from '../../src/components/sheets'
import { pick, type Picked } from '../../src/picker/answer'
import { firstOrder, searchFor } from '../../src/picker/source'
import type { ListDef } from '../../src/picker/types'
import { loadScreen } from '../../src/screens/registry'
import type { OpenScreen } from '../../src/screens/stack'
import { screenKey } from '../../src/screens/useScreen'
import { chance, one } from './chance'
import type { LateCompany } from './company'
import type { Row } from '../../src/utils/rows'

/** What has happened since a screen was opened. */
export const story: string[] = []

export const note = (text: string) => void story.push(`  ${text}`)

let messages: string[] = []

/** The messages since this was last asked. */
export function heard(): string[] {
  const all = messages
  // A new array is put in place, so the one handed out doesn't change with later messages.
  messages = []
  return all
}

export function hear(text: string): void {
  note(`“${text}”`)
  messages.push(text)
}

/**
 * Among them are an empty text, a zero, a negative figure and spellings such as `.5` and `12.50`,
 * which a bill may show in another form.
 */
export const numbers = ['3', '12.35', '-2', '0', '', '.5', '12.50', '100', '7', '1']

/** Entries of "扩展" that leave the bill. */
const elsewhere = ['分享到微信', '打印设置', '云打印设置', '打印机列表', '默认值配置', '单据附件']

/** Every question, sheet and picker gets an answer of chance. The test file mocks them all. */
export function answerAll(company: LateCompany): void {
  vi.mocked(alert).mockImplementation(async (text, { title } = {}) => {
    hear(title === '请求失败' ? `refused: ${text}` : text)
  })
  vi.mocked(toast).mockImplementation(hear)
  vi.mocked(ask).mockImplementation(async ({ text }) => {
    hear(text)
    const answer = chance(0.7)
    note(answer ? 'yes' : 'no')
    return answer
  })
  vi.mocked(chooseOne).mockImplementation(async (labels) => {
    const fit = labels.filter((label) => !elsewhere.includes(label))
    // Copying has a draw of its own, so it doesn't depend on how many other entries the sheet has.
    const copies = fit.includes('复制为新单') && chance(0.4)
    const chosen = copies ? '复制为新单' : chance(0.9) ? one(fit) : undefined
    note(`chooses ${chosen}`)
    // The caller expects the place among all the labels, not among the fitting ones: if 打印设置
    // stands before 审核, then 审核 is 1, though it is the first in `fit`.
    return chosen === undefined ? undefined : labels.indexOf(chosen)
  })
  vi.mocked(askText).mockImplementation(async () => one(numbers))
  vi.mocked(chooseDateTime).mockImplementation(async (current) => current)
  vi.mocked(pick).mockImplementation(((route: string, params?: Row) =>
    company.away(async () => (chance(0.95) ? pickFrom(route, params, one) : undefined))) as typeof pick)
}

/** A row of the picker at a route, as that picker hands it over. */
export async function pickFrom(route: string, given: Row = {}, choose: typeof one): Promise<Picked | undefined> {
  const [path = '', query] = route.split('?')
  // Parameters passed by the caller win over those of the same name in the route.
  const screen = { route: path, params: { ...Object.fromEntries(new URLSearchParams(query)), ...given } }
  const { setup } = (await loadScreen(path)) as unknown as { setup: () => () => VNode }
  // The app is never mounted; it only lets `setup` inject the screen that it would get from its
  // surroundings.
  const app = createApp({}).provide(screenKey, screen as unknown as OpenScreen)
  // `setup` returns a render function, and the declaration is read from the props of the node it
  // makes.
  const { answer, source } = app.runWithContext(() => setup()()).props!.declaration as ListDef
  // A picker may have one source or several, and `flat` makes a list of either.
  const list = choose([source!].flat())!
  const search = searchFor(list, new AbortController().signal, '', list.order ?? firstOrder)
  // Only the first 20 rows can be picked.
  const { rows } = await search.page(0, 20)
  const row = choose(rows)
  // The first value with a Chinese character serves as the name of the row in the story.
  note(`picks ${String(Object.values(row ?? {}).find((value) => /[一-龥]/.test(String(value))))}`)
  // An empty list gives undefined, and a picker without an `answer` of its own hands over the bare
  // row.
  return row && (answer ? answer([row]) : { data: [row], option: { fuzzy: false } })
}
