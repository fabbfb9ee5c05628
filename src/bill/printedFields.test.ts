/*
 * Compares three sets of keys for each print kind: what its settings screen offers, what its
 * builder prints, and what a newly created bill of that kind gives through `printSource`. A
 * difference in the first pair means a tick without effect, one in the second a printed place that
 * no bill fills.
 */
import { expect, test, vi } from 'vitest'
import { builderOf } from '@/printing/builders'
import type { SettingsDeclaration } from '@/printing/settings/printSettings'
import type { PrintSettings } from '@/printing/types'
import { loadScreen } from '@/screens/registry'
import { printKinds } from '@/store/printKinds'
import { createBill } from './bill'
import type { EntryScreen } from './entryScreen'
import { billKinds, type BillKind } from './kinds'
import { printSource } from './printSource'

// Requests stay open forever, so whatever a new bill asks for neither arrives nor fails while its
// keys are read.
vi.mock('@/platform/http', () => ({ send: () => new Promise(() => {}) }))

/** Offered on a settings screen that several kinds share, and never printed by these. */
const idle: Partial<Record<string, string[]>> = {
  ...{ KHDD1: ['PayUser'], KHDD2: ['PayUser'], FHD2: ['PayUser'], THD2: ['PayUser'] },
  ...{ QTYSKD: ['FItemType'], CGRK: ['FDeliveryAddr'], CGTH: ['FDeliveryAddr'] },
}

async function offered({ printKind, printSettings: { route } }: BillKind): Promise<string[]> {
  const screen = (await loadScreen(route)) as () => { props: { declared: SettingsDeclaration } }
  return Object.keys(screen().props.declared.fields(printKind))
}

async function given(kind: BillKind): Promise<string[]> {
  const { declare } = (await loadScreen(kind.entry)) as EntryScreen
  const { values, rows } = printSource(createBill(kind, declare(kind)))
  // Only the keys count, so empty settings and the first row of a new bill are enough.
  return Object.keys({ ...values, ...rows({} as PrintSettings)[0] })
}

const without = (keys: readonly string[], known: readonly string[]) => keys.filter((key) => !known.includes(key))

test.each(printKinds)('$label prints what can be ticked for it, and its bills have that', async ({ value }) => {
  const bills = Object.values<BillKind>(billKinds).filter(({ printKind }) => printKind === value)
  const { header, sums, balances, columns = [] } = builderOf(value)
  const own = Object.keys(Object.assign({}, header, sums, balances, ...columns) as object)
  const printed = [...own, 'remark', 'PrintTime']
  const held = [...(await Promise.all(bills.map(given))).flat(), 'makeUser', 'AllMoney', 'PrintTime']
  // The match with `idle` is exact: an entry there that is printed after all fails the test too.
  expect({ unprinted: without(await offered(bills[0]!), printed), unknown: without(printed, held) }).toEqual({
    unprinted: idle[value] ?? [],
    unknown: [],
  })
})
