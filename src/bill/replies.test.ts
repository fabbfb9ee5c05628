/*
 * Puts a clerk's work on a simulated phone through different orders of server replies and expects
 * the same result each time. For each kind of bill, `work` enters a bill, saves it, opens it
 * again, changes it and saves once more. Touched places, dialog texts and stored columns go into
 * the shared `story`, which it returns. One patient run gives the expected story; two hasty runs,
 * differing only in which reply comes next, must match it. Since `story`, `choices` and `company`
 * are shared, each run resets them first and runs can't overlap.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import * as dialogs from '@/components/dialogs'
import { chooseOne } from '@/components/sheets'
import { pick } from '@/picker/answer'
import { open } from '@/screens/stack'
import { useSystemSetting } from '@/store/systemSetting'
import type { Row } from '@/utils/rows'
import { pickFrom } from '../../tests/walk/answers'
import { recordsOf } from '../../tests/walk/books'
import { type } from '../../tests/walk/clerk'
import { openLateCompany, type LateCompany } from '../../tests/walk/company'
import { nameOf, openPhone, placesIn, shut, type Phone } from '../../tests/walk/phone'
import { billKinds, type BillKind } from './kinds'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/picker/answer', () => ({ pick: vi.fn() }))
vi.mock('@/components/sheets')
// With `spy`, the module keeps its real code and its calls are merely recorded, unlike the mocks
// above.
vi.mock('./bill', { spy: true })

/**
 * One store for the whole file: what `beforeAll` sets up in it must still be there when the tests
 * run.
 */
const pinia = createPinia()
let company: LateCompany
/** What the clerk does and reads, and what the company has after each save. */
let story: string[]
/**
 * Counts the picks made by `another`. From 0, a list of three yields index 1, then 2, then 0.
 * Every run must start at the same count, or it would pick other goods and parties than the run it
 * is compared with.
 */
let choices: number

beforeAll(async () => {
  // Only `Date` is faked, so the day is the same in all runs, while real timers still fire and
  // waiting code can go on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 20, 12) })
  vi.stubGlobal('IntersectionObserver', Near)
  setActivePinia(pinia)
  company = await openLateCompany(() => {})
  useSystemSetting().$patch({ inputKeyBoard: false, showBillModelStorage: false })
  void open('/pages/web/web')
})

/**
 * Reports its target as visible as soon as it is observed, so what loads on being scrolled into
 * view loads without any scrolling.
 */
class Near {
  constructor(private seen: (entries: object[]) => void) {}
  observe = () => this.seen([{ isIntersecting: true }])
  disconnect = () => {}
}

beforeEach(() => {
  setActivePinia(pinia)
  // The quotation marks set what the clerk reads apart from what he touches; the test filters by
  // them.
  const read = (text: string) => void story.push(`“${text}”`)
  vi.spyOn(dialogs, 'alert').mockImplementation(async (text) => read(text))
  vi.spyOn(dialogs, 'toast').mockImplementation(read)
  vi.spyOn(dialogs, 'ask').mockImplementation(async ({ text }) => (read(text), true))
  // A sheet with 重载新价格 gets its first choice and leaves `choices` as it was.
  vi.mocked(chooseOne).mockImplementation(async (labels) =>
    labels.includes('重载新价格') ? 0 : labels.indexOf(another(labels)!),
  )
  vi.mocked(pick).mockImplementation(((route: string, params?: Row) =>
    company.away(() => pickFrom(route, params, another))) as typeof pick)
})

/** The next one each time. */
const another = <One>(all: readonly One[]) => (all.length > 1 ? all[++choices % all.length] : all[0])

/** How the replies come while a clerk works. */
interface Pace {
  /** He waits for all of them after each step, not only for those that keep him from the next. */
  patient?: true
  /**
   * Gives the index, among the questions still open, of the one answered next.
   */
  next: (asked: readonly unknown[]) => number
}
const firstAsked = () => 0
/**
 * The newest question is answered first: index 2 of three.
 */
const lastAsked = (asked: readonly unknown[]) => asked.length - 1

/** What a style or a price brings along, and more lengths of cloth than one. */
const given = /^(原价|原单价|折扣|销售类型|单位|换算率|单价#|<([2-9]|10)>)$/

/** A clerk enters a bill, with money received where it has a place for that; then he takes that off and changes it. */
async function work(kind: BillKind, { patient, next }: Pace): Promise<string[]> {
  company.restart(0)
  story = []
  choices = 0
  let phone: Phone
  const all = (places: string) => [...phone.page.querySelectorAll<HTMLElement>(places)]
  const named = (name: string) => () =>
    placesIn(phone).find((place) => nameOf(place).startsWith(name) && !place.matches('.dim'))

  // Lets replies in one at a time until the next step is possible. A hasty clerk stops as soon as
  // no wait is shown and `ready` holds; a patient one goes on until `answerOne` has nothing more
  // to give. That also ends the loop when `ready` never holds.
  async function waitFor(ready: () => unknown): Promise<void> {
    await company.calm()
    while ((patient || dialogs.waits.value.length || !ready()) && (await company.answerOne(next)));
  }
  async function touch(find: () => HTMLElement | undefined): Promise<void> {
    await waitFor(find)
    const place = find()
    // A missing place is noted instead of thrown, so it shows up as a difference between the
    // stories.
    story.push(place ? nameOf(place) : 'nothing to touch')
    if (place instanceof HTMLInputElement) type(place, '7')
    else place?.click()
  }
  async function save(): Promise<void> {
    await touch(named('保存'))
    // Never ready, so even a hasty clerk takes in all replies before the records are read.
    await waitFor(() => false)
    const { declared, parts } = phone.bill
    for (const table of [declared.table, ...parts.flatMap(({ tables }) => Object.values(tables))])
      for (const row of recordsOf(company, phone.bill, table))
        for (const [column, value] of Object.entries(row))
          if (!/^f(form|master)?key$/.test(column)) story.push(`${table}.${column}: ${value}`)
  }

  phone = await openPhone(kind)
  const parties = () => all('.fields > label > button').filter((place) => !nameOf(place).includes('日期'))
  // The indexes are taken once, but each button is looked up again when its turn comes, as a
  // choice may have redrawn the fields.
  for (const at of parties().keys()) await touch(() => parties()[at])
  if (!all('.card').length) await touch(named('新增'))
  await waitFor(() => all('.card').length)
  const cells = () => all('.card :is(label, td) :is(button, input)')
  // Each name is touched once, at the first cell that bears it, however many lines or sizes repeat
  // it.
  for (const name of new Set(cells().map(nameOf)))
    if (!given.test(name)) await touch(() => cells().find((cell) => nameOf(cell) === name))
  const { secondPane } = phone.bill.declared
  if (secondPane) {
    await touch(() => all('footer > button').at(-1))
    await touch(() => all('.row > input')[0])
  }
  await save()
  const { formKey } = phone.bill.data
  shut(phone)

  // The helpers read `phone` when they are called, so from here on they work on the newly opened
  // one.
  phone = await openPhone(kind, formKey)
  await touch(named('修改'))
  if (secondPane) await touch(() => all('.row > [role=button]')[0])
  if (parties().length) await touch(() => parties()[0])
  await save()
  shut(phone)
  return story
}

test.each(Object.entries(billKinds))(
  '%s: what is saved is the same in whatever order replies come',
  async (_, kind) => {
    const expected = await work(kind, { patient: true, next: firstAsked })
    const read = expected.filter((text) => text.startsWith('“'))
    // Two saves must have succeeded. Otherwise runs that all fail alike would pass as equal.
    expect(read.filter((text) => text === '“保存成功”').length, `The clerk read ${read.join()}`).toBe(2)
    for (const next of [firstAsked, lastAsked]) {
      const found = await work(kind, { next })
      const differs = found.filter((text, at) => text !== expected[at])
      // Both lists are empty only if the stories agree in every place and in length; a failure
      // then shows just the differing lines. Being soft, it lets the second order run even if the
      // first one differs.
      expect.soft(differs).toEqual(expected.filter((text, at) => text !== found[at]))
    }
  },
)
