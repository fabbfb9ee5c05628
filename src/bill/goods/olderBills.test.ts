import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { VNode } from 'vue'
import type { ChangeRow, Row } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { loadScreen } from '@/screens/registry'
import { answerDialogs } from '../../../tests/company'
import { openLateCompany, type LateCompany } from '../../../tests/walk/company'
import { createBill } from '../bill'
import type { EntryScreen } from '../entryScreen'
import { billKinds } from '../kinds'
import { modify } from '../life'
import { loadBill } from '../loading'
import { save } from '../saving'
import type { Bill } from '../types'
import type { Editor } from './editor'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(true)

/** A company has years of bills that this app didn't make. */
let company: LateCompany
const pinia = createPinia()
beforeAll(async () => {
  setActivePinia(pinia)
  company = await openLateCompany(() => {})
})
beforeEach(() => {
  setActivePinia(pinia)
  company.restart()
})

type Kind = keyof typeof billKinds

async function open(name: Kind, formKey?: string): Promise<Bill> {
  const kind = billKinds[name]
  const bill = createBill(kind, ((await loadScreen(kind.entry)) as EntryScreen).declare(kind))
  const state = 'FFormKey IN (SELECT FFormKey FROM com_BillInfo WHERE FApproveState <> 1)'
  const [any] = company.table(bill.declared.table, `FKind = ${kind.kind} AND ${state}`)
  await loadBill(bill, formKey ?? String(any!.fformkey))
  return bill
}

const linesOf = ({ lines }: Bill) => ((lines.view as () => VNode)().props!.editor as Editor).lines.value
const told = () => vi.mocked(alert).mock.calls.map(([text]) => text)

/** Another program writes one record. */
function write(table: string, __type: 'insert' | 'update' | 'delete', key: unknown, values: Row = {}): void {
  const columns = Object.entries(values).map(([column, newValue]) => [column, { newValue }])
  const row = { FKey: { value: key }, __type, ...Object.fromEntries(columns) } as ChangeRow
  company.write([{ __updateTable: table, __keyFields: 'FKey', list: [row] }])
}

const recordsOf = ({ data }: Bill, table: string) => company.table(table, 'FFormKey = ?', data.formKey)

test('a shipment without size records opens, and its next save adds them', async () => {
  const bill = await open('shipment')
  const before = recordsOf(bill, 'com_SMInputList')
  for (const { fkey } of before) write('com_SMInputList', 'delete', fkey)
  const again = await open('shipment', bill.data.formKey)
  expect(told()).toEqual(['未获取到明细2数据'])
  await modify(again)
  expect(await save(again)).toBe(true)
  const withoutKey = (rows: Row[]) => rows.map((row) => JSON.stringify({ ...row, fkey: '' })).sort()
  expect(withoutKey(recordsOf(bill, 'com_SMInputList'))).toEqual(withoutKey(before))
})

test('a colour and a size that the goods data name twice count once', async () => {
  const bill = await open('shipment')
  const { style, cells } = linesOf(bill)[0]!
  const named = [style.colours[0]!, style.sizes[0]!].map(({ key }) => key)
  for (const { fkey, ...row } of company.table('Bas_RList', 'FMasterKey = ?', style.key))
    if (named.includes(String(row.fitemkey))) write('Bas_RList', 'insert', `${String(fkey)}2`, row)
  const [line] = linesOf(await open('shipment', bill.data.formKey))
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
  const { code } = linesOf(bill).find(({ style }) => style.key === cell!.fmaterialkey)!.style
  spoil(cell!)
  const again = await open('shipment', bill.data.formKey)
  await modify(again)
  expect(again.data.mode).toBe('partial')
  expect(told()).toEqual(Array(2).fill(expect.stringMatching(why)))
  expect(told()[0]).toContain(`款号“${code}”`)
})
