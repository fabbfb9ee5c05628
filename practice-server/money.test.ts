/*
 * Follows money bills through saving, approval and its withdrawal, and checks at each stage what
 * they do to partner balances and to the day's money in and out. The tests share one client and
 * the keys of one customer, one supplier and one account, read before they start. Later tests
 * check the order of bills within a second, a shared receipt, and the agreement of list and line
 * totals.
 */
import { createHmac, randomUUID } from 'node:crypto'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ChangeSet } from './changeSet'
import { openClient } from './client'

let company: Awaited<ReturnType<typeof openClient>>
/**
 * Filled in beforeAll, which runs after the test table below has been built. That is why the table
 * holds plain words such as "customer", which insert() swaps for keys when a test runs.
 */
const keys: Record<string, string> = {}
beforeAll(async () => {
  // Month 2 is March, so this is the day on which save() dates its bills, and they count in the
  // desktop's figures for today.
  company = await openClient({ today: new Date(2026, 2, 20) })
  for (const [name, file] of Object.entries({
    customer: 'Customer.sql',
    supplier: 'Supplier.sql',
    account: 'AccBankList.sql',
  })) {
    keys[name] = String((await company.rows(file))[0]!.FKey)
  }
})
afterAll(() => company.close())

type Columns = Record<string, string | number>

/** A column that holds "customer", "supplier" or "account" gets that one's key. */
function insert(table: string, key: string, row: Columns): ChangeSet {
  // Numbers and texts that name no key pass through unchanged.
  const columns = Object.entries(row).map(([name, value]) => [name, { newValue: keys[value] ?? value }])
  return { __updateTable: table, __keyFields: key, list: [{ ...Object.fromEntries(columns), __type: 'insert' }] }
}

/** All at the same second, later than the company's own bills. */
async function save(FKind: number, head: Columns, line: Columns = { FMoney: 1000 }): Promise<string> {
  // Kinds from 5010 on are openings and go to fin_Init, lower ones to fin_Finance: 5008 is saved
  // in fin_Finance and fin_FinanceList, 5011 in fin_Init and fin_InitList.
  const [FFormKey, table] = [randomUUID(), FKind < 5010 ? 'fin_Finance' : 'fin_Init']
  // One form key ties the three rows together. `head` is spread last, so it can replace a default
  // such as FTotalMoney.
  const reply = await company.update(
    insert(table, 'FFormKey', { FFormKey, FKind, FFormDate: '2026-03-20 20:00:00', FTotalMoney: 1000, ...head }),
    insert('com_BillInfo', 'FKey', { FKey: randomUUID(), FFormKey, FApproveState: 0 }),
    insert(`${table}List`, 'FKey', { FKey: randomUUID(), FFormKey, ...line }),
  )
  expect(reply.__result).toBe(0)
  return FFormKey
}

const run = (file: string, bill: string) => company.run(file, { $rep_key$: `'${bill}'` })

/**
 * Without a bill, FSqMoney is read as the balance so far; with one, FSqMoney is the balance before
 * it and FQmMoney the one after it.
 */
async function balance(partner: string, bill = '') {
  const given = { $rep_OrganKey$: `'${keys[partner]}'`, $rep_FormKey$: `'${bill}'` }
  return (await company.rows('GetOrganEndMoney.sql', given))[0] as Record<'FSqMoney' | 'FBqMoney' | 'FQmMoney', number>
}

async function books() {
  const [today] = await company.rows('DeskTopTodayTotalRep.sql')
  return {
    customer: (await balance('customer')).FSqMoney,
    supplier: (await balance('supplier')).FSqMoney,
    paidIn: Number(today!.FSKMoney),
    paidOut: Number(today!.FFKMoney),
  }
}

const from = { FOrgan3Key: 'account' }

// The last column names just the figures that move; those left out must stay put. A customer's
// figure is what he owes, a supplier's what he is owed. Rounding off 20 takes 1020 from the debt
// while 1000 comes in.
test.each<[string, number, Columns, Columns | undefined, Record<string, number>]>([
  ['a receipt', 5001, { ...from, FOrgan1Key: 'customer' }, undefined, { customer: -1000, paidIn: 1000 }],
  [
    'one rounded off',
    5001,
    { ...from, FOrgan1Key: 'customer', FOddMoney: -20 },
    undefined,
    { customer: -1020, paidIn: 1000 },
  ],
  ['an other receivable', 5008, { ...from, FOrganKey: 'customer' }, undefined, { customer: 1000 }],
  ['an other payable', 5007, { ...from, FOrganKey: 'supplier' }, undefined, { supplier: 1000 }],
  ['one to a customer', 5007, { ...from, FOrganKey: 'customer' }, undefined, { customer: -1000 }],
  ['a payment', 5000, { ...from, FOrgan2Key: 'supplier' }, undefined, { supplier: -1000, paidOut: 1000 }],
  ['one to a customer', 5000, { ...from, FOrgan2Key: 'customer' }, undefined, { customer: 1000, paidOut: 1000 }],
  ['an expense', 5002, { ...from, FOrgan4Key: 'supplier' }, undefined, { paidOut: 1000 }],
  ['a deposit slip', 5004, { ...from, FOrgan2Key: 'account' }, undefined, { paidIn: 1000, paidOut: 1000 }],
  ['a bank opening', 5010, {}, { FOrganKey: 'account', FMoney: 1000 }, { paidIn: 1000 }],
  ["a customer's opening", 5011, {}, { FOrganKey: 'customer', FARMoney: 1200, FAPMoney: 200 }, { customer: 1000 }],
  ["a supplier's opening", 5011, {}, { FOrganKey: 'supplier', FARMoney: 200, FAPMoney: 1200 }, { supplier: 1000 }],
])('%s (%i) moves the books only while it is audited', async (_, kind, head, line, moved) => {
  const before = await books()
  const bill = await save(kind, head, line)
  expect(await books()).toEqual(before)

  await run('Receipt_Aprover.Sql', bill)
  const after = await books()
  for (const name of Object.keys(before) as (keyof typeof before)[]) {
    expect(after[name] - before[name], name).toBeCloseTo(moved[name] ?? 0)
  }
  const partner = Object.values({ ...head, ...line }).includes('supplier') ? 'supplier' : 'customer'
  // A deposit slip and a bank opening have no partner whose balance could be compared.
  if (kind !== 5004 && kind !== 5010) {
    expect(await balance(partner, bill)).toMatchObject({ FSqMoney: before[partner], FQmMoney: after[partner] })
  }

  // Withdrawn and then deleted, the bill leaves the books as the next case expects them.
  await run('Receipt_AntiApprover.Sql', bill)
  expect(await books()).toEqual(before)
  await run('Receipt_Delete.Sql', bill)
})

test("the balance after a bill is the one before the partner's next, also within one second", async () => {
  const bills = [await save(5001, { FOrgan1Key: 'customer' }), await save(5008, { FOrganKey: 'customer' })]
  for (const bill of bills) await run('Receipt_Aprover.Sql', bill)
  const [first, second] = [await balance('customer', bills[0]), await balance('customer', bills[1])]
  // Holds whichever bill is taken as the earlier. From 5000, the receipt first gives 5000 to 4000
  // and the receivable then 4000 to 5000; the other way round it is 5000 to 6000 and back to 5000.
  expect([second.FSqMoney, second.FQmMoney]).toEqual([first.FQmMoney, first.FSqMoney])
})

test('a shared receipt shows its lines', async () => {
  const [bill] = await company.rows('Receipt_ListRep.sql')
  const [line] = await company.rows('Finance_DetailEdit.Sql', { $rep_key$: `'${bill!.FFormKey}'` })
  const sign = createHmac('sha1', 'practice-only').update('practice1').digest('base64')
  const { file } = await company.post(`/update?appid=practice&appkey=practice-only&timestamp=1&sign=${sign}`, {
    filetype: '0',
    formkey: bill!.FFormKey,
  })
  const page = await company.send('GET', new URL(String(file)).pathname)
  expect(page.toString()).toContain(`<td>${line!.FMoney}</td><td>${line!.FRemark ?? ''}</td>`)
})

test.each([
  'Receipt',
  'OtherReceipt',
  'Payment',
  'OtherPayment',
  'CashCharge',
  'CashBankDump',
  'Init_CashBank',
  'Init_AccountCurrent',
])('list and line report of %s come to the same total', async (stem) => {
  const given = { $rep_condi$: 'and FApproveState IN (1)' }
  const [[bills], [lines]] = [
    await company.report(`${stem}_ListSum`, given),
    await company.report(`${stem}DetailSum`, given),
  ]
  // Keeps two empty reports from agreeing at zero.
  expect(bills!.FTotalMoney).toBeGreaterThan(0)
  expect(lines!.FTotalMoney).toBe(bills!.FTotalMoney)
})
