/*
 * Takes a stored record of each kind through eight rounds of random changes and saves, while the
 * simulated company answers each save in its own random way. The form is then compared with a
 * freshly opened one. At last a second form changes the record and the first one saves again,
 * which must either be stopped or find no difference. The seed steers the draws, and `story`
 * gathers the steps for the message of a failed expectation.
 */
import { expect, test, vi } from 'vitest'
import { alert } from '@/components/dialogs'
import addBank from '@/pages-devovi/base/add_bank'
import addAccount from '@/pages-devovi/base/add_bank_acc'
import addOrgan from '@/pages-devovi/base/add_base_btype'
import addItem from '@/pages-devovi/base/add_base_items'
import addCustomer from '@/pages-devovi/base/add_customer'
import addGoods from '@/pages-devovi/base/add_goods_information'
import addMaterial from '@/pages-devovi/base/add_material_information'
import { inItsOwnWay } from '../../practice-server/habits'
import { answerDialogs, companyForEach, type Company, type Fate } from '../../tests/company'
import { begin, chance, one } from '../../tests/walk/chance'
import type { EditorRoute } from './editorScreen'
import { setTicks, type TickField } from './fields/ticks'
import { fieldsOf, sameIn, setValue, valueOf } from './form'
import { openForm } from './life'
import type { Form } from './types'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
// With `spy` the real dialogs still run, and their calls are recorded for `save` to read back.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
companyForEach((opened) => (company = opened))

/** `WALKS=1-50` takes more walks through each kind of record; `WALKS=7` takes one again. */
const [first = 1, last = first] = (process.env.WALKS ?? '1').split('-').map(Number)
/**
 * `WALKS=3-5` gives a length of 3 and the seeds 3, 4 and 5. A single number is both first and
 * last.
 */
const seeds = Array.from({ length: last - first + 1 }, (_, at) => first + at)

const kinds: Record<string, [screen: EditorRoute, kind: string, list: string]> = {
  colour: [addItem, '51', 'Color.sql'],
  bank: [addBank, '', 'BankList.sql'],
  account: [addAccount, '', 'AccBankList.sql'],
  warehouse: [addOrgan, 'CK', 'Store.sql'],
  customer: [addCustomer, '', 'Customer.sql'],
  style: [addGoods, '', 'Material2.sql'],
  material: [addMaterial, '', 'Material.sql'],
}

const texts = ['', 'ab c', 'x•y', '急👗', ' 加急 ', '一段比服务器的字段还要长得多的文字，后面的部分没有地方放']
const figures = ['', '1', '12.34', '0.035']

/**
 * A field with options is left alone, so a step may change nothing.
 */
function change(form: Form): string {
  const field = one(fieldsOf(form.declared).filter(({ fixed }) => !fixed))!
  const value = valueOf(form, field)
  if (typeof value === 'boolean') setValue(form, field, !value)
  if (typeof value === 'string' && !('options' in field)) {
    // The empty text is left out for a required field, since a check would stop the save.
    setValue(form, field, one((field.respelled ? texts : figures).filter((text) => text || !field.required)))
  }
  if ('storedTicks' in field) {
    const tick = one(valueOf(form, field as TickField).filter(({ place }) => place === 'shown'))
    if (tick) setTicks(form, field as TickField, [tick], !tick.ticked)
  }
  return `${field.label}: ${JSON.stringify(field.plain(valueOf(form, field)))}`
}

/** What the user reads of it. */
async function save(form: Form): Promise<string> {
  vi.mocked(alert).mockClear()
  // The form's `save` returns at once unless the form is being edited, and an earlier save may
  // have ended that.
  form.editing = true
  await form.page.buttons.find(({ label }) => label === '保存')!.run(form)
  return vi.mocked(alert).mock.calls.join()
}

/**
 * Fields are paired by their position, because each form looks up values by the field objects of
 * its own declaration.
 */
const differences = (one: Form, other: Form) =>
  fieldsOf(one.declared).flatMap((field, at) => {
    const values = [valueOf(one, field), valueOf(other, fieldsOf(other.declared)[at]!)]
    return sameIn(field, values[0], values[1]) ? [] : `${field.label}: ${JSON.stringify(values.map(field.plain))}`
  })

test.each(Object.entries(kinds).flatMap(([name, kind]) => seeds.map((seed) => [name, seed, kind] as const)))(
  '%s, WALKS=%i: what was saved shows, and what another phone has changed is not saved over',
  async (_, seed, [screen, kind, list]) => {
    begin(seed)
    const key = String(one(await company.rows(list))!.FKey)
    // Only odd seeds give the server its own ways of storing.
    company.habits.push(...(seed % 2 ? inItsOwnWay() : []))
    const open = async () => (await openForm(screen.editorOf(kind)!, key, new AbortController().signal))!
    const form = await open()
    const story: string[] = []
    for (let step = 0; step < 8; step++) {
      const fate = step === 7 ? 'answered' : one<Fate>(['answered', 'lost', 'unanswered', 'twice', 'refused'])!
      const after = one<Fate>(['answered', fate === 'answered' ? fate : 'lost'])!
      let sent = false
      // Requests up to the first `db_update` are answered, that one meets `fate`, and all later
      // ones meet `after`, such as the reading that checks whether the save has arrived.
      company.fate = (route) => {
        if (sent) return after
        sent = route.includes('db_update')
        return sent ? fate : 'answered'
      }
      while (chance(0.5)) story.push(change(form))
      story.push(`${fate}, then ${after}: ${await save(form)}`)
      // Nobody else has touched the record yet, so this message would mean that the form took its
      // own earlier save for a stranger's.
      expect(story.at(-1), story.join('\n')).not.toContain('其他人')
    }
    // The entry ends in ": " only if no alert was shown. After an alert the form may rightly
    // differ from the server.
    if (!story.at(-1)!.endsWith(': ')) return
    await vi.waitFor(() => expect(form.record.unread).toBe(false))
    const other = await open()
    expect(differences(form, other), story.join('\n')).toEqual([])

    story.push('the other phone', change(other))
    if (await save(other)) return
    // Taken before the first form saves, as that save may replace what the other phone wrote.
    const theirs = differences(form, await open())
    if (!(await save(form)).includes('其他人')) expect(theirs, story.join('\n')).toEqual([])
  },
)
