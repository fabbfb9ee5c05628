/*
 * Writes the operation log of a sales bill by comparing two pictures of its lines, held by line
 * key. A refresh remembers the bill unless it is in hand; later the rows of a save pick which
 * lines to compare between that picture and the bill as it stands. Texts of the same kind are
 * joined into one entry. Remembering has to come before the edits: without an old state, a changed
 * line is compared with itself and gives no entry.
 */
import { keyOf, type ChangeRow } from '@/api/comm'
import type { LogEntry } from '@/saving/log'
import { globalData } from '@/store/login'
import { shownText, toNumber } from '@/utils/numbers'
import { goodsOf } from '../goods'
import { computedTotals } from '../header/totals'
import type { Changes } from '../lines'
import { perBill } from '../perBill'
import { inHand } from '../state'
import type { Bill, Extra } from '../types'
import { settlementOf, type Settlement } from './settlement'

/** A line as the log compares it: goods with quantity and price, or an account with its amount. */
interface Logged {
  of: string
  name: string
  numbers: Record<string, number>
}

/** Kinds of change by what changed, in the order in which their entries are written. */
const groups = {
  款号: { 价格: '价格变动', 数量: '数量变动', insert: '货品新增', of: '货品变动', delete: '货品删除' },
  项目: { 金额: '金额变动', insert: '项目新增', of: '项目变动', delete: '项目删除' },
} as const

const logOf = perBill((bill) => changeLog(bill, settlementOf(bill)))

export const loggedChanges: Extra = {
  // Remembering a bill in hand would replace the old values with the edited ones, and the log
  // would find no difference.
  refresh: (bill) => void (inHand(bill) || logOf(bill).remember()),
  log: (bill, changes) => logOf(bill).entries(changes),
}

/** What a later save changes, for the operation log: one entry for each kind of change. */
export function changeLog(bill: Bill, accounts: Pick<Settlement, 'lines'>) {
  let before = new Map<string, Logged>()

  /** Remembers the bill as the server has it now. */
  const remember = () => (before = standing(bill, accounts))

  function entries(sets: Changes): LogEntry[] {
    const now = standing(bill, accounts)
    const found = new Map<string, string[]>()
    for (const title of ['款号', '项目'] as const) {
      for (const row of (title === '款号' ? sets.styles : sets.settlement) ?? []) {
        for (const [type, line] of changesOf(title, row, before, now)) {
          found.set(type, [...(found.get(type) ?? []), line])
        }
      }
    }
    const heading = headingOf(bill)
    // The order comes from groups, not from the rows: price before quantity, goods before
    // accounts. Each entry repeats the heading.
    return Object.values(groups)
      .flatMap((types) => Object.values(types))
      .filter((type) => found.has(type))
      .map((type) => ({ type, text: heading + found.get(type)!.join('\n') }))
  }

  return { remember, entries }
}

function standing(bill: Bill, accounts: Pick<Settlement, 'lines'>): Map<string, Logged> {
  // Goods and accounts share one map, so a key has to be unique across both.
  return new Map([
    ...goodsOf(bill).styles.map(({ key, style, quantity, price }): [string, Logged] => [
      key,
      { of: style.key, name: `${style.name}(${style.code})`, numbers: { 数量: quantity, 价格: price } },
    ]),
    ...accounts.lines.value.map(({ key, account, money }): [string, Logged] => [
      key,
      { of: account.key ?? '', name: `${account.name}(${account.code})`, numbers: { 金额: toNumber(money) } },
    ]),
  ])
}

/**
 * One row can give several pairs. If quantity goes from 5 to 8 and price from 70 to 75, the result
 * is 数量变动 and 价格变动, both with the same line, which shows both changes.
 */
function changesOf(
  title: keyof typeof groups,
  row: ChangeRow,
  before: Map<string, Logged>,
  now: Map<string, Logged>,
): [type: string, line: string][] {
  const key = keyOf(row)
  // A deleted line is gone from now, so its old state stands in. An inserted one has no old state
  // and is compared with itself, so its text shows no arrows. A key found in neither gives
  // nothing.
  const fresh = now.get(key) ?? before.get(key)
  const old = before.get(key) ?? fresh
  if (!old || !fresh) return []
  const types: Record<string, string> = groups[title]
  const line = (label: string) => `【${title}${label}】MasterKey: ${key}  ${describe(title, old, fresh)};`
  if (row.__type === 'insert') return [[types.insert!, line('新增')]]
  if (row.__type === 'delete') return [[types.delete!, line('删除')]]
  const changed = Object.keys(fresh.numbers).filter((number) => old.numbers[number] !== fresh.numbers[number])
  return [
    ...changed.map((number): [string, string] => [types[number]!, line('修改')]),
    ...(old.of === fresh.of ? [] : [[types.of!, line('变动')] as [string, string]]),
  ]
}

const describe = (title: string, old: Logged, fresh: Logged) =>
  [
    `${title}: ${old.name}${old.of === fresh.of ? '' : ` -> ${fresh.name}`}`,
    ...Object.entries(old.numbers).map(([number, was]) => {
      const is = fresh.numbers[number]
      return `${number}: ${shownText(was)}${was === is ? '' : ` -> ${shownText(is)}`}`
    }),
  ].join('  ')

/** Names the bill when its totals change. */
function headingOf(bill: Bill): string {
  const { data } = bill
  const { quantity, money } = computedTotals(bill)
  const stored = data.storedTotals
  const changes = [
    quantity === stored.quantity ? '' : `【总数量】${shownText(stored.quantity)} -> ${shownText(quantity)};\n`,
    money === stored.money ? '' : `【总金额】${shownText(stored.money)} -> ${shownText(money)};\n`,
  ].join('')
  // With equal totals, as when goods are swapped for others of the same quantity and price, the
  // entries start directly with their lines.
  if (!changes) return ''
  const { FName } = globalData.userInfo
  return `【手机端】${FName};\n【单据编号】${data.code};\n【单据Key】${data.formKey};\n${changes}`
}
