import type { VNode } from 'vue'
import { recordKey } from '../../practice-server/dialect'
import { keyOf } from '../../src/api/comm'
import type { Line as GoodsLine } from '../../src/bill/goods/line'
import type { Changes } from '../../src/bill/lines'
import { saveRequest } from '../../src/bill/saveRequest'
import { settledMoney } from '../../src/bill/sales/settlement'
import type { Bill } from '../../src/bill/types'
import type { LateCompany } from './company'
import { inAnyCase, type Row } from '../../src/utils/rows'

/** What the tables of the company hold of a saved bill and its screen doesn't show, whatever its kind. */
export const differences = (company: LateCompany, bill: Bill): string[] => [
  ...unlikeScreen(company, bill),
  ...wrongSettlement(company, bill),
  ...foreignOrders(company, bill),
]

export const recordsOf = ({ table }: LateCompany, { data }: Bill, name: string) =>
  table(name, `${name === 'com_SettleList' ? 'FMasterKey' : 'FFormKey'} = ?`, recordKey(data.formKey))

/** A save that sends everything once more would change nothing, and leaves out no record. */
function unlikeScreen(company: LateCompany, bill: Bill): string[] {
  const { declared, parts } = bill
  const changes = everything(bill)
  const tables = Object.assign({ header: declared.table }, ...parts.map((part) => part.tables)) as Record<
    string,
    string
  >
  const standing = () => Object.values(tables).map((name) => recordsOf(company, bill, name))
  const before = standing()
  const { list } = saveRequest(bill, changes)
  const ofTables = list.filter(({ __updateTable }) => Object.values(tables).includes(__updateTable))
  const after = company.rehearse(ofTables, standing)
  return Object.entries(tables).flatMap(([set, name], at) => {
    const shown = set === 'header' ? 1 : (changes[set]?.length ?? 0)
    const counts = [shown, before[at]!.length, after[at]!.length]
    if (new Set(counts).size > 1)
      return `${name}: records on the screen, stored, after a further save: ${counts.join()}`
    return before[at]!.flatMap((row, line) => changed(row, after[at]![line]!).map((text) => `${name}.${text}`))
  })
}

const emptied = JSON.stringify({ newValue: '0' })

/** What a save would write, with the prices and quantities that it leaves out because nobody has changed them. */
function everything(bill: Bill): Changes {
  const goods = linesOf(bill).filter(({ original }) => original)
  const before = goods.map(({ original }) => original)
  for (const line of goods) line.original = new Map([...line.original!].filter(([part]) => part !== 'figures'))
  const changes = Object.assign({}, ...bill.parts.map((part) => part.changes(bill.data.formKey))) as Changes
  goods.forEach((line, at) => (line.original = before[at]))
  // Whoever added up an older amount may have kept other decimals.
  const older = new Set(goods.flatMap(({ original, key }) => (original!.has('figures') ? key : [])))
  for (const row of changes.rows ?? changes.styles ?? []) if (older.has(keyOf(row))) delete row.FMoney
  // A reply may say nothing of the price of a style without quantities: the server names one anew.
  for (const row of changes.styles ?? []) if (JSON.stringify(row.FNum) === emptied) delete row.FOriginalprice
  return changes
}

/** The values that mean "nothing" in some columns. */
const nothing: Row = { fdiscount: 10, faccountflag: '0', fordertime: '0' }

/** Blanks at the end of a text say nothing to a database. */
function plain(row: Row, column: string): unknown {
  const value = row[column]
  return (typeof value === 'string' ? value.trimEnd() : value) || (nothing[column] ?? null)
}

const changed = (stored: Row, shown: Row): string[] =>
  Object.keys(stored)
    .filter((column) => plain(stored, column) !== plain(shown, column))
    .map((column) => `${column}: stored “${String(stored[column])}”, shown “${String(shown[column])}”`)

/** The money in the header is that of the settlement. */
function wrongSettlement(company: LateCompany, bill: Bill): string[] {
  const { columns, table } = bill.declared
  const column = Object.keys(columns).find((name) => columns[name] === settledMoney)
  if (!column) return []
  const settled = recordsOf(company, bill, 'com_SettleList').reduce((sum, { fmoney }) => sum + Number(fmoney), 0)
  const held = Number(recordsOf(company, bill, table)[0]?.[column.toLowerCase()])
  return Math.abs(held - settled) < 0.001 ? [] : [`${column}: ${held}, settled ${settled}`]
}

/** Goods come from orders of the bill's own customer, or from shipments to him. */
function foreignOrders(company: LateCompany, bill: Bill): string[] {
  const [header] = recordsOf(company, bill, bill.declared.table)
  const lines = Object.values(bill.lines.tables).flatMap((name) => recordsOf(company, bill, name))
  const sources = new Set(lines.flatMap(({ fsoformkey }) => (fsoformkey ? String(fsoformkey) : [])))
  return [...sources].flatMap((key) => {
    const [source] = ['sal_order', 'sto_Stock'].flatMap((name) => company.table(name, 'FFormKey = ?', key))
    return source?.forgankey === header?.forgankey
      ? []
      : [`a line belongs to ${String(source?.fcode)} of another customer`]
  })
}

interface Line extends Partial<Pick<GoodsLine, 'original'>> {
  key: string
  deleted: boolean
  values?: { price: string }
  texts?: { stockPrice?: string }
  style?: { key: string }
  parties?: { material?: { key: string } }
}

const linesOf = ({ lines }: Bill) => {
  const { editor } = (lines.view as () => VNode)().props as { editor: { lines: { value: Line[] } } }
  return editor.lines.value.filter(({ deleted }) => !deleted)
}

const goodsIn = ({ style, parties }: Line) => (style ?? parties?.material)?.key

/** Which prices the user has typed, and when: after how many questions to the server. */
export function watchPrices({ asked }: LateCompany) {
  let typed = new Map<string, number>()
  /** Questions that several lines may have asked. */
  const shared = new Set<object>()
  let seen = 0
  return {
    /** To be called after each step. */
    follow(bill: Bill) {
      const goods = linesOf(bill).map(goodsIn)
      for (const question of asked.slice(seen)) {
        const isTheirs = (key: string | undefined) => question.given.$rep_MaterialKey$ === `'${key}'`
        if (goods.filter(isTheirs).length > 1) shared.add(question)
      }
      seen = asked.length
    },
    forget() {
      asked.length = seen = 0
      typed = new Map()
    },
    typed(bill: Bill, place: Element) {
      const card = place.closest('.card')
      const isPrice = /价|折扣|换算率/.test(place.closest('label')?.textContent ?? '')
      const at = [...(place.closest('main')?.querySelectorAll('.card') ?? [])].findIndex((one) => one === card)
      if (card && isPrice) typed.set(linesOf(bill)[at]!.key, asked.length)
    },
    /** A price that wasn't typed is the answer to the newest question about the line's goods. */
    wrong(bill: Bill): string[] {
      return linesOf(bill).flatMap((line) => {
        const goods = goodsIn(line)
        const isPrice = ({ file, given }: (typeof asked)[number]) =>
          /price/i.test(file) && !given.$rep_FormKey$ && given.$rep_MaterialKey$ === `'${goods}'`
        const newest = asked.map(isPrice).lastIndexOf(true)
        if (newest < (typed.get(line.key) ?? 0)) return []
        const rows = asked[newest]!.rows && inAnyCase(asked[newest]!.rows)
        if (shared.has(asked[newest]!)) return []
        const shown = Number(line.values?.price ?? line.texts?.stockPrice)
        if (rows && (!rows[0] || Number(rows[0].FPrice) === shown)) return []
        return `price of ${goods}: shown ${shown}, newest answer ${rows ? String(rows[0]!.FPrice) : 'lost'}`
      })
    },
  }
}
