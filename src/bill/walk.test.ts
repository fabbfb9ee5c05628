import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { loadScreen } from '@/screens/registry'
import { open } from '@/screens/stack'
import { useCommon } from '@/store/common'
import { useSystemSetting } from '@/store/systemSetting'
import { inItsOwnWay } from '../../practice-server/habits'
import { answerAll, heard, note, story } from '../../tests/walk/answers'
import { differences, watchPrices } from '../../tests/walk/books'
import { begin, chance, one, random } from '../../tests/walk/chance'
import { act, change, isMisread, touch } from '../../tests/walk/clerk'
import { openLateCompany, turn, type LateCompany } from '../../tests/walk/company'
import { asKept, nameOf, openPhone, read, shut, typedIn, type Phone } from '../../tests/walk/phone'
import type { EntryScreen } from './entryScreen'
import { billKinds, type BillKind } from './kinds'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/picker/answer', () => ({ pick: vi.fn() }))
vi.mock('@/components/sheets')
vi.mock('@/components/dialogs', { spy: true })
vi.mock('./bill', { spy: true })

/** `WALKS=1-200` takes more walks through each kind, and longer ones; `WALKS=7` takes one again. */
const { WALKS } = process.env
const [first = 1, last = first] = (WALKS ?? '1').split('-').map(Number)
/** Every other walk is through a company whose server keeps things in its own way. */
const isOwnWay = (name: string, seed: number) => (Object.keys(billKinds).indexOf(name) + seed) % 2 === 1
/** Saves that end a walk. */
const saves = WALKS ? 4 : 1
const now = new Date(2026, 0, 20, 12)
/** Were these the machine's own, a walk would go another way each time. */
const toFake = ['Date', 'performance', 'setTimeout', 'clearTimeout', 'requestAnimationFrame'] as const
/** System parameters that say how many decimals a company keeps. */
const decimals = [10002, 10003, 10004, 10006, 10007]

const pinia = createPinia()
let company: LateCompany

beforeAll(async () => {
  vi.useFakeTimers({ toFake: [...toFake], now })
  vi.spyOn(crypto, 'getRandomValues').mockImplementation((bytes) => {
    ;(bytes as Uint8Array).forEach((_, at, all) => (all[at] = random() * 256))
    return bytes
  })
  vi.stubGlobal('IntersectionObserver', Near)
  setActivePinia(pinia)
  company = await openLateCompany(note)
  answerAll(company)
  void open('/pages/web/web')
})
beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(pinia)
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

class Near {
  constructor(private seen: (entries: object[]) => void) {}
  observe = () => this.seen([{ isIntersecting: true }])
  disconnect = () => {}
}

/** Keys of the stored bills of a kind, most of them not audited. */
async function storedOf(kind: BillKind): Promise<string[]> {
  const { table, columns } = ((await loadScreen(kind.entry)) as EntryScreen).declare(kind)
  // The maker's address says nothing of the kind.
  const fixed = Object.entries(columns).filter(
    ([name, held]) => typeof held === 'string' && held && name !== 'FUpbuildIP',
  )
  const own = fixed.map(([column, held]) => ` AND ${column} = '${String(held)}'`).join('')
  const open = chance(0.8) ? ' AND FFormKey IN (SELECT FFormKey FROM com_BillInfo WHERE FApproveState <> 1)' : ''
  return company
    .table(table, `FKind = ${kind.kind}${own}${open} ORDER BY FCode`)
    .map(({ fformkey }) => String(fformkey))
}

const alarming = /^refused: (?!库存不足)|^failed|其他人|有误|已没有|未获取到|undefined|NaN|\[object/

/** What such a company has made of a save is unknown when the reply that tells it got lost. */
const isKeptUnknown = () =>
  company.habits.length > 0 &&
  story.slice(story.lastIndexOf('  “保存成功”')).some((line) => /^ {2}(lost|unanswered)/.test(line))

/** Takes a clerk through bills of a kind; gives what was wrong at the first step that went wrong. */
async function walk(kind: BillKind): Promise<string[]> {
  const prices = watchPrices(company)
  /** The bills saved on this walk. Older ones were added up with other decimals. */
  const own = new Set<string>()
  const isWrong = (text: string, key: string) => alarming.test(text) && (own.has(key) || !text.includes('数据有误'))
  let phone: Phone | undefined
  let messages: string[] = []
  let wrong: string[] = []
  for (let saved = 0; saved < saves && !wrong.length;) {
    await vi.advanceTimersByTimeAsync(1000)
    if (!phone) {
      const key = chance(0.7) ? one(await storedOf(kind)) : undefined
      story.splice(0, Infinity, `opens ${key ?? 'a new bill'}`)
      phone = await openPhone(kind, key)
      await company.arrive(chance(0.9))
    }
    const { bill } = phone
    const { mode, formKey } = bill.data
    const place = act(phone, messages.filter((text) => /^请|^第|必须|至少|没有单价/.test(text)).at(-1))
    if (place) prices.typed(bill, place)
    await turn()
    const typed = place && typedIn(place)
    const misread = place && isMisread(place) ? [`${nameOf(place)} became “${typed}”`] : []
    await company.arrive(chance(0.8))
    messages = heard()
    prices.follow(bill)

    const mayBeOurs = messages.some((text) => text.includes('其他人')) && isKeptUnknown()
    wrong = [...misread, ...(mayBeOurs ? [] : messages.filter((text) => isWrong(text, formKey)))]
    if (typed && place.isConnected && typedIn(place) !== typed)
      wrong.push(`${nameOf(place)}: typed “${typed}” became “${typedIn(place)}”`)
    let leaves = mayBeOurs || messages.includes('删除成功') || chance(0.03)
    if (mode === 'saved' || bill.data.formKey !== formKey) prices.forget()
    else if (messages.includes('保存成功')) {
      saved++
      own.add(formKey)
      await company.arrive()
      wrong.push(...prices.wrong(bill), ...(await besideAnother(phone, compare)))
      leaves ||= !wrong.length && chance(0.5)
      if (leaves) wrong.push(...(await besideAnother(phone, overtake)))
    }
    if (leaves || wrong.length || saved === saves) {
      shut(phone)
      phone = undefined
      await company.arrive()
      prices.forget()
    }
  }
  return wrong
}

/** With a second phone that shows the same bill. */
const besideAnother = (phone: Phone, work: (phone: Phone, other: Phone) => Promise<string[]>) =>
  company.quickly(async () => {
    const other = await openPhone(phone.bill.kind, phone.bill.data.formKey)
    await company.calm()
    return work(phone, other).finally(() => shut(other))
  })

/** In the words of the company. */
const shownOn = async (phone: Phone) => (await read(phone)).map((line) => (company.habits.length ? asKept(line) : line))

/** A saved bill's screen shows what the tables hold, and what the other phone does. */
async function compare(phone: Phone, other: Phone): Promise<string[]> {
  const [here, there] = [await shownOn(phone), await shownOn(other)]
  const messages = heard().filter((text) => alarming.test(text))
  // What a reply didn't bring isn't emptied.
  const phones = company.habits.length ? [phone, other] : [phone]
  return [...messages, ...phones.flatMap(({ bill }) => differences(company, bill)), ...unlike(here, there)]
}

function unlike(here: string[], there: string[], withBalance = true): string[] {
  // One whose reply was lost is unknown, and says so.
  const known = withBalance && !here.some((text) => text.endsWith('—'))
  const counts = (text: string) => known || !/^(上单|本单|期末)/.test(text)
  return [
    ...here.filter((text) => counts(text) && !there.includes(text)).map((text) => `only here: ${text}`),
    ...there.filter((text) => counts(text) && !here.includes(text)).map((text) => `only there: ${text}`),
  ]
}

/** What the other phone has changed is not saved over. */
async function overtake(phone: Phone, other: Phone): Promise<string[]> {
  const before = await shownOn(other)
  story.push('the other phone')
  await save(other, 3)
  const changes = unlike(before, await shownOn(other), false)
  if (!heard().includes('保存成功') || !changes.length) return []
  story.push('this phone')
  await save(phone, 0)
  return heard().some((text) => text.includes('其他人')) ? [] : ['saved over the other phone’s changes', ...changes]
}

async function save(phone: Phone, changes: number): Promise<void> {
  touch(phone, '修改')
  await company.calm()
  for (let at = 0; at < changes; at++) {
    change(phone)
    await company.calm()
  }
  touch(phone, '保存')
  await company.calm()
}

test.each(Object.entries(billKinds))('%s', { timeout: WALKS ? 3_600_000 : undefined }, async (name, kind) => {
  for (let seed = first; seed <= last; seed++) {
    begin(seed)
    vi.setSystemTime(now)
    company.restart(seed % 3 ? 0.03 : 0, isOwnWay(name, seed) ? inItsOwnWay() : [])
    for (const code of decimals) useCommon().systemParams[code]!.FValue = one([0, 1, 2, 3, 4])
    useSystemSetting().$patch({ inputKeyBoard: seed % 2 === 0, showBillModelStorage: false })
    const wrong = await walk(kind)
    const report = [`${name}, WALKS=${seed}`, ...story, ...wrong.map((text) => `=> ${text}`)]
    expect.soft(wrong, report.join('\n')).toEqual([])
  }
})
