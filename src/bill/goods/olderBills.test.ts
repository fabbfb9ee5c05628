/*
 * Checks that bills made by other programs survive being opened, changed, copied and saved here.
 * The usual path is to `open` a bill, alter its records behind the app's back with `write` or
 * `age`, open it again by its form key, `modify` and `save` it, and then compare the stored
 * records. The second opening matters, as the first bill object still holds what was there before.
 * `company` is shared by all tests; its tables stand for the server's, and its `habits` change
 * what replies contain.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { ChangeRow } from '@/api/comm'
import { alert, ask } from '@/components/dialogs'
import type { PrintSettings } from '@/printing/types'
import { loadScreen } from '@/screens/registry'
import { exactSum } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { lackingColumns, only } from '../../../practice-server/habits'
import { answerDialogs } from '../../../tests/company'
import { editorOf, linesOf } from '../../../tests/goodsEditor'
import { openLateCompany, type LateCompany } from '../../../tests/walk/company'
import { createBill } from '../bill'
import type { EntryScreen } from '../entryScreen'
import { billKinds } from '../kinds'
import { copyAsNew, modify } from '../life'
import { loadBill } from '../loading'
import { save } from '../saving'
import type { Bill } from '../types'
import { goodsOf } from '.'

// Vitest moves these mocks above the imports, so the modules under test get them from the start.
vi.mock('@/platform/http', () => ({ send: vi.fn() }))
// With `spy` the real dialogs still run but their calls are recorded, which `told` reads, and a
// test can replace a single answer.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(true)

/** A company has years of bills that this app didn't make. */
let company: LateCompany
/**
 * One pinia for opening the company and for the tests, so that whatever the opening puts into the
 * stores is still there.
 */
const pinia = createPinia()
beforeAll(async () => {
  setActivePinia(pinia)
  company = await openLateCompany(() => {})
})
// Tests change records and add habits, and both would carry over into the next test without a
// restart.
beforeEach(() => {
  setActivePinia(pinia)
  company.restart()
})

type Kind = keyof typeof billKinds

/**
 * Without a form key this takes the first bill of the kind by code, so repeated calls give the
 * same one. The company must have at least one bill of each kind.
 */
async function open(name: Kind, formKey?: string): Promise<Bill> {
  const kind = billKinds[name]
  const bill = createBill(kind, ((await loadScreen(kind.entry)) as EntryScreen).declare(kind))
  const { table, columns } = bill.declared
  // Columns with a fixed text tell apart kinds of bill that share a table, so they go into the
  // condition together with FKind.
  const fixed = Object.entries(columns).filter(([, held]) => typeof held === 'string' && held)
  const own = [['FKind', kind.kind], ...fixed].map(([column, held]) => `${String(column)} = '${String(held)}'`)
  const key = formKey ?? String(company.table(table, `${own.join(' AND ')} ORDER BY FCode`)[0]!.fformkey)
  // The approval state is cleared before loading, because the tests go on to modify the bill.
  for (const { fkey } of company.table('com_BillInfo', 'FFormKey = ?', key))
    write('com_BillInfo', 'update', fkey, { FApproveState: 0 })
  await loadBill(bill, key)
  return bill
}

const told = () => vi.mocked(alert).mock.calls.map(([text]) => text)

/** Another program writes one record. */
function write(
  table: string,
  __type: 'insert' | 'update' | 'delete',
  key: unknown,
  values: Row = {},
  __keyFields = 'FKey',
): void {
  const columns = Object.entries(values).map(([column, newValue]) => [column, { newValue }])
  // The key goes in as `value`, which finds the record, and the other columns as `newValue`. A
  // bill's header is found by FFormKey instead of FKey.
  const row = { [__keyFields]: { value: key }, __type, ...Object.fromEntries(columns) } as ChangeRow
  company.write([{ __updateTable: table, __keyFields, list: [row] }])
}

/**
 * Reads the tables and not the loaded lines, so any bill object with the same form key shows what
 * is stored now.
 */
const recordsOf = ({ data }: Bill, table: string) => company.table(table, 'FFormKey = ?', data.formKey)

const headerOf = (bill: Bill) => recordsOf(bill, bill.declared.table)[0]!

/**
 * The cast hides a misspelt name from the type check; it would show only when the bill is opened.
 */
const goodsBills = (
  'customerOrder customerOrder2 shipment customerReturn shipment2 customerReturn2 transfer transfer2 productionReceipt' +
  ' productionReceipt2 profitLoss openingStock profitLoss2 openingStock2 endSectionReceipt endSectionRepair' +
  ' endSectionReceipt2 endSectionRepair2 goodsReceipt goodsReturn purchaseReturn2'
).split(' ') as Kind[]

/** Those of the bills, not the price that a new line gets. */
const without = (...columns: string[]) => only(/Edit|_KH/, lackingColumns(...columns))
/**
 * These columns are left out of the replies altogether, so a line's prices are undefined and not
 * empty. Amounts still come.
 */
const withoutPrices = without('FPrice', 'FOriginalPrice')

/** As another program might have made it: amounts aren't price by quantity, one size costs more, and fields differ. */
function age(bill: Bill): void {
  const { cells, styles, rows = styles } = bill.lines.tables
  // The set keeps a table that serves as both from being aged twice, which would add 7 to its
  // amounts two times.
  for (const table of new Set([cells, rows])) {
    for (const [at, record] of (table ? recordsOf(bill, table) : []).entries()) {
      const { fprice, foriginalprice, fmoney } = record
      // Records at odd places lose their list price and unit, the second cell costs 10 more than
      // it did, and every amount ends 7 above what it was.
      const values: Row = {
        ...{ FOriginalPrice: at % 2 ? null : foriginalprice, FDiscount: null, FUnitPrice: null },
        ...{ FPrice: table === cells && at === 1 ? Number(fprice) + 10 : fprice, FMoney: Number(fmoney) + 7 },
        ...{ FRemark: `旧${at}`, FMUnit: at % 2 ? null : '打', FTempText01: '旧', FAccountFlag: '1' },
      }
      // Tables differ in their columns, so a value is written only where the record has one of
      // that name. The company gives names in lower case.
      const known = Object.entries(values).filter(([column]) => column.toLowerCase() in record)
      write(table!, 'update', record.fkey, Object.fromEntries(known))
    }
  }
  const { ftotalmoney } = headerOf(bill)
  if (ftotalmoney === undefined) return
  // The total rises by 7 for each line too, so that the header still agrees with its lines: with
  // two lines it grows by 14.
  const FTotalMoney = Number(ftotalmoney) + 7 * bill.lines.count
  write(bill.declared.table, 'update', bill.data.formKey, { FTotalMoney }, 'FFormKey')
}

/** Each line repeats these. */
const ofHeader = { forgankey: '', forgan1key: '', forgan2key: '', fsupplierkey: '' }

test.each([
  ...goodsBills.map((name) => [name, 'as it is', []] as const),
  ...goodsBills.map((name) => [name, 'without its prices', [withoutPrices]] as const),
])('who changes only the remark of a %s that comes %s changes nothing else', async (name, _, habits) => {
  const bill = await open(name)
  age(bill)
  // Added after ageing, because `age` starts from a bill that was opened with its prices.
  company.habits.push(...habits)
  const stored = () => [
    ...Object.values(bill.lines.tables).flatMap((table) => recordsOf(bill, table)),
    { total: headerOf(bill).ftotalmoney },
  ]
  const before = stored()
  const again = await open(name, bill.data.formKey)
  await modify(again)
  // The remark belongs to the header, so a save must leave the odd amounts, prices and units of
  // the lines as they are.
  again.data.texts.remark = '急'
  expect(await save(again)).toBe(true)
  expect(stored().map((record) => ({ ...record, ...ofHeader }))).toEqual(
    before.map((record) => ({ ...record, ...ofHeader })),
  )
  expect(told()).toEqual([])
})

test.each(goodsBills)(
  'a %s whose lines say no amount or another quantity agrees with them once saved',
  async (name) => {
    const bill = await open(name)
    age(bill)
    const { cells, styles, rows = styles! } = bill.lines.tables
    const { ftotalmoney } = headerOf(bill)
    for (const { fkey, fnum } of recordsOf(bill, rows)) {
      // In a grid the style line now says one piece more than its cells add up to. A bill of rows
      // has no cells to disagree with, so its quantity stays.
      const counts = cells && { FNum: Number(fnum) + 1 }
      write(rows, 'update', fkey, { ...counts, ...(ftotalmoney !== undefined && { FMoney: null }) })
    }
    // What a save mustn't touch: the cells as a whole, and the lines but for the quantity and
    // amount that it brings into agreement.
    const others = () =>
      [
        ...recordsOf(bill, rows).map((row) => ({ ...row, fnum: 0, fmoney: 0 })),
        ...(cells ? recordsOf(bill, cells) : []),
      ].map((record) => ({ ...record, ...ofHeader }))
    const before = others()

    const again = await open(name, bill.data.formKey)
    // The second round starts from records that already agree, and saving must keep them so.
    for (const remark of ['急', '不急']) {
      await modify(again)
      again.data.texts.remark = remark
      expect(await save(again)).toBe(true)
      const sumOf = (column: string) => exactSum(recordsOf(bill, rows).map((row) => row[column]))
      // Kinds without a total amount count as 0, which is also the sum of a column that their
      // lines don't have.
      const { ftotalnum, ftotalmoney: total = 0 } = headerOf(bill)
      expect([sumOf('fnum'), sumOf('fmoney')]).toEqual([ftotalnum, total])
      expect(others()).toEqual(before)
    }
  },
)

test('who changes or copies a style whose sizes have prices of their own learns that they become one', async () => {
  const bill = await open('shipment')
  age(bill)
  const [asked, mixed] = [vi.mocked(ask), '不是按同一单价计算']
  const again = await open('shipment', bill.data.formKey)
  const { money } = again.lines.totals
  // The print has to use the stored amounts, since price by quantity would miss the extra 7 of
  // each line.
  expect(exactSum(again.lines.printed.rows({} as PrintSettings).map((row) => row.money))).toBe(money)
  await modify(again)
  const [line] = linesOf(again)
  const at = line!.cells.findIndex(Number)
  line!.cells[at] = String(Number(line!.cells[at]) + 1)
  // A changed line no longer counts with its stored amount. With two pieces at 89 that was 185;
  // three pieces are 267, which is 185 - 7 + 89.
  expect(again.lines.totals.money).toBe(money! - 7 + Number(line!.values.price))
  // Only the first question is refused. That save stores nothing, so the second one asks again and
  // gets a yes.
  asked.mockResolvedValueOnce(false)
  expect(await save(again)).toBe(false)
  expect(await save(again)).toBe(true)
  expect(asked.mock.calls.map(([{ text }]) => text)).toEqual(Array(2).fill(expect.stringContaining(mixed)))
  expect(
    new Set(recordsOf(bill, 'sto_StockList').flatMap((cell) => (cell.fmasterkey === line!.key ? [cell.fprice] : [])))
      .size,
  ).toBe(1)

  const copy = await open('shipment', bill.data.formKey)
  await copyAsNew(copy)
  await save(copy)
  expect(asked).toHaveBeenLastCalledWith(expect.objectContaining({ text: expect.stringContaining(mixed) as string }))
})

test('who has the prices of a stored shipment read again gets them for all sizes', async () => {
  const bill = await open('shipment')
  age(bill)
  const again = await open('shipment', bill.data.formKey)
  await modify(again)
  await goodsOf(again).reprice()
  expect(await save(again)).toBe(true)
  const { price } = linesOf(again)[0]!.values
  // Ageing made one cell dearer, so equal prices show that the price read again has reached the
  // size records. All cells are held against the first line's price, which takes a bill whose
  // styles cost the same.
  expect(recordsOf(bill, 'sto_StockList').map(({ fprice }) => String(fprice))).toEqual(
    recordsOf(bill, 'sto_StockList').map(() => price),
  )
})

test.each(['shipment', 'shipment2'] as const)(
  'a line of a %s that was stored without a discount costs its list price',
  async (name) => {
    const bill = await open(name)
    age(bill)
    const again = await open(name, bill.data.formKey)
    await modify(again)
    const { cursor, lines } = editorOf(again)
    const [line] = lines.value
    // Passing through the empty discount without typing mustn't turn it into 0, or the list price
    // of 120 would lead to a price of 0.
    for (const place of ['discount', 'listPrice'] as const) cursor.aim(line!, place)
    cursor.type(line!, 'listPrice', '120')
    cursor.leave()
    expect(line!.values).toMatchObject({ listPrice: '120', discount: '10', price: '120' })
  },
)

// A price of 0 beside a list price of 0 means that there is none yet, so it follows the new list
// price. Beside a list price of 89 it means that the goods are free, and it stays 0.
test.each<[string, Kind, stored: Row, then: Row]>([
  ['no price', 'shipment', { FPrice: 0, FOriginalPrice: 0 }, { listPrice: '120', price: '120', discount: '10' }],
  ['no price', 'shipment2', { FPrice: 0, FOriginalPrice: 0 }, { listPrice: '120', price: '120', discount: '10' }],
  ['nothing to pay', 'shipment', { FPrice: 0, FOriginalPrice: 89 }, { listPrice: '120', price: '0' }],
  ['nothing to pay', 'shipment2', { FPrice: 0, FOriginalPrice: 89 }, { listPrice: '120', price: '0' }],
  ['a price that doesn’t come', 'shipment', { FOriginalPrice: 89 }, { listPrice: '120', price: '120' }],
  ['a price that doesn’t come', 'shipment2', { FOriginalPrice: 89 }, { listPrice: '120', price: '120' }],
])('another list price for a line with %s of a %s', async (_, name, prices, then) => {
  if (!('FPrice' in prices)) company.habits.push(without('FPrice'))
  const bill = await open(name)
  // The records in com_SMInputList are left out; the prices go to the other tables of the lines.
  for (const table of Object.values(bill.lines.tables).filter((one) => one !== 'com_SMInputList'))
    for (const { fkey } of recordsOf(bill, table)) write(table, 'update', fkey, { ...prices, FDiscount: 0 })
  const again = await open(name, bill.data.formKey)
  await modify(again)
  const { cursor, lines } = editorOf(again)
  cursor.type(lines.value[0]!, 'listPrice', '120')
  cursor.leave()
  expect(lines.value[0]!.values).toMatchObject(then)
})

test.each(['shipment', 'shipment2', 'transfer', 'purchaseReturn2'] as const)(
  'of a %s that comes without its prices, another quantity needs one, and a copy has that of today',
  async (name) => {
    // Set before the first opening, so the copy has to get its prices from somewhere other than
    // the stored bill.
    company.habits.push(withoutPrices)
    const copy = await open(name)
    await copyAsNew(copy)
    expect(await save(copy)).toBe(true)
    expect(linesOf(copy).filter(({ values }) => !Number(values.price) || !Number(values.listPrice))).toEqual([])

    const bill = await open(name)
    await modify(bill)
    const { cursor, lines, spec } = editorOf(bill)
    const [line] = lines.value
    // With another quantity the stored amount no longer counts, so `lacksPrice` asks for the price
    // that the reply didn't bring, and the save is refused until it is typed.
    cursor.type(line!, spec.shape === 'grid' ? 0 : 'quantity', '77')
    expect(await save(bill)).toBe(false)
    expect(told()).toEqual([`款号“${line!.style.code}”还没有单价`])
    cursor.type(line!, 'price', '12')
    expect(await save(bill)).toBe(true)
  },
)

test('a shipment that comes without prices and amounts can only be looked at', async () => {
  // Without prices an amount can still be taken from FMoney. With that gone as well,
  // `lacksFigures` holds and the totals can't be worked out.
  company.habits.push(withoutPrices, without('FMoney'))
  const bill = await open('shipment')
  expect([bill.data.mode, told()]).toEqual(['partial', [expect.stringContaining('全部数字')]])
})

test('a shipment without size records opens, and its next save adds them', async () => {
  const bill = await open('shipment')
  const before = recordsOf(bill, 'com_SMInputList')
  for (const { fkey } of before) write('com_SMInputList', 'delete', fkey)
  const again = await open('shipment', bill.data.formKey)
  expect(told()).toEqual(['未获取到明细2数据'])
  await modify(again)
  expect(await save(again)).toBe(true)
  // The new records have keys of their own and may come in another order, so the keys are blanked
  // and the texts sorted before comparing.
  const withoutKey = (rows: Row[]) => rows.map((row) => JSON.stringify({ ...row, fkey: '' })).sort()
  expect(withoutKey(recordsOf(bill, 'com_SMInputList'))).toEqual(withoutKey(before))
})

/**
 * Finds a shipment with at least two style lines, so that one can go and the bill still has goods.
 */
function openLong(): Promise<Bill> {
  const styles = '(SELECT count(*) FROM sto_StockList_KH l WHERE l.FFormKey = sto_Stock.FFormKey)'
  const [any] = company.table('sto_Stock', `FKind = 1003 AND ${styles} > 1`)
  return open('shipment', String(any!.fformkey))
}

test('a style that was stored without its amount takes it along when it is deleted', async () => {
  const bill = await openLong()
  // Read before the amount is overwritten, as the last check needs the original figure.
  const [{ fkey, fmoney }, { ftotalmoney }] = [recordsOf(bill, 'sto_StockList_KH')[0]!, headerOf(bill)]
  write('sto_StockList_KH', 'update', fkey, { FMoney: 0 })
  const again = await open('shipment', bill.data.formKey)
  await modify(again)
  editorOf(again).drop(linesOf(again).filter(({ key }) => key === fkey))
  expect(await save(again)).toBe(true)
  // `amountOf` takes a stored 0 for no amount and falls back to price by quantity. Of a total of
  // 500, a line worth 89 leaves 411, although its record said 0.
  expect(headerOf(bill).ftotalmoney).toBe(Number(ftotalmoney) - Number(fmoney))
})

test('a bill that has lost a style line, but not its cells, keeps its totals unless the user agrees', async () => {
  const bill = await openLong()
  const [{ fkey }, before] = [recordsOf(bill, 'sto_StockList_KH')[0]!, headerOf(bill)]
  write('sto_StockList_KH', 'delete', fkey)
  const again = await open('shipment', bill.data.formKey)
  expect(told()[0]).toContain('当前单据总数数据有误')
  await modify(again)
  // Refusing must leave the header untouched; agreeing then brings the totals down to the lines
  // that are left.
  vi.mocked(ask).mockResolvedValueOnce(false)
  expect(await save(again)).toBe(false)
  expect(headerOf(bill)).toEqual(before)
  expect(await save(again)).toBe(true)
  expect(headerOf(bill).ftotalnum).toBeLessThan(Number(before.ftotalnum))
})

test('a colour and a size that the goods data name twice count once', async () => {
  const bill = await open('shipment')
  const { style, cells } = linesOf(bill)[0]!
  const named = [style.colours[0]!, style.sizes[0]!].map(({ key }) => key)
  // The copies differ from their originals in nothing but the record's own key, so they name the
  // same colour and size again.
  for (const { fkey, ...row } of company.table('Bas_RList', 'FMasterKey = ?', style.key))
    if (named.includes(String(row.fitemkey))) write('Bas_RList', 'insert', `${String(fkey)}2`, row)
  const [line] = linesOf(await open('shipment', bill.data.formKey))
  // A size counted twice would shift the cells: with three sizes the second colour starts at cell
  // 3, with four at cell 4.
  expect(line).toMatchObject({ style: { colours: style.colours, sizes: style.sizes }, cells })
  expect(told()).toEqual([])
})

test.each<[string, (cell: Row) => void, RegExp]>([
  [
    'a cell stored twice',
    ({ fkey, ...cell }) => write('sto_StockList', 'insert', `${String(fkey)}2`, cell),
    /的“\S+ \S+”存了多次/,
  ],
  [
    'a style that was deleted',
    ({ fmaterialkey }) => write('bas_Material', 'update', fmaterialkey, { FIsDeleted: 1 }),
    /已不在货品资料中，无法显示/,
  ],
])('a bill with %s can only be looked at, and says why', async (_, spoil, why) => {
  const bill = await open('shipment')
  const [cell] = recordsOf(bill, 'sto_StockList')
  // Looked up before the bill is spoilt, from lines that could still be read.
  const { code } = linesOf(bill).find(({ style }) => style.key === cell!.fmaterialkey)!.style
  spoil(cell!)
  const again = await open('shipment', bill.data.formKey)
  await modify(again)
  expect(again.data.mode).toBe('partial')
  // The reason is told once on opening and again when `modify` is tried, which leaves the bill as
  // partial as it was.
  expect(told()).toEqual(Array(2).fill(expect.stringMatching(why)))
  expect(told()[0]).toContain(`款号“${code}”`)
})
