/*
 * Checks that the company's reports agree with one another: balances, cash accounts, profit,
 * cutting and shared statements are each reached by more than one way and compared. One client
 * serves the whole file, so bills added by one test are there for the later ones, and expected
 * figures are largely read from the company itself. A statement takes two calls in order, a build
 * into a temporary table and then the reports that read it.
 */
import { createHmac } from 'node:crypto'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClient } from './client'

type Row = Record<string, string | number | null>

let company: Awaited<ReturnType<typeof openClient>>
beforeAll(async () => {
  // Month 0 is January, so the company's today is 20 January 2026, the end of `ever`, and December
  // is its last month.
  company = await openClient({ today: new Date(2026, 0, 20, 12) })
})
afterAll(() => company.close())

const ever = ['2000-01-01', '2026-01-20'] as const
const lastMonth = ['2025-12-01', '2025-12-31'] as const
const thisMonth = ['2026-01-01', '2026-01-31'] as const
/**
 * Rounds to cents so that floating-point sums can be compared. The `|| 0` turns NaN from an absent
 * field into 0, and also -0, which toEqual tells apart from 0: -0.001 would otherwise round to -0.
 */
const money = (value: unknown) => Math.round(Number(value) * 100) / 100 || 0
/**
 * A null counts as 0, but a field absent from a single row makes the whole sum NaN and so 0.
 */
const sum = (rows: Row[], field: string) => money(rows.reduce((total, row) => total + Number(row[field]), 0))
/**
 * Keeps the order of first appearance, on which the comparisons of bill lists rely. Rows without a
 * code drop out.
 */
const codes = (rows: Row[], field = 'FCode') => [...new Set(rows.map((row) => row[field]).filter(Boolean))]

async function report(stem: string, parameters = {}) {
  const [rows, [totals]] = [
    await company.report(`${stem}Rep`, parameters),
    await company.report(`${stem}Sum`, parameters),
  ]
  return { rows, totals: totals! }
}

/**
 * The build must come first, since the reports find its rows by the temporary table's name. A
 * fresh UUID in that name keeps two statements apart.
 */
async function statement(stem: string, condition: string, [first, last]: readonly string[]) {
  const $Rep_TempTable$ = `##${crypto.randomUUID().replaceAll('-', '')}`
  // A bill of exactly midnight lies before this literal start and after the previous day's
  // 23:59:59; the midnight test checks that it still lands in one month.
  const days = { $rep_StartDate$: `'${first} 00:00:01'`, $rep_EndDate$: `'${last} 23:59:59'` }
  // The cash build has an underscore before its ending, as in
  // CashBankInAndOutDetailAccChk_ExecTmp; the partners' builds, such as
  // CustomerDetailAccountExecTmp, have none.
  const build = stem.startsWith('Cash') ? `${stem}_ExecTmp` : `${stem}ExecTmp`
  await company.report(build, { $Rep_TempTable$, ...days, $rep_condi$: condition })
  return report(stem, { $Rep_TempTable$ })
}

const customer = async (name: string) =>
  (await company.rows('CustomerCheckBillRep.sql', { $rep_condi$: `FOrganName = '${name}'` }))[0]!
const accounts = ([first, last]: readonly string[], $rep_condi$ = '') =>
  report('CashBankInAndOutAccChk', { $rep_StartDate$: `'${first}'`, $rep_EndDate$: `'${last}'`, $rep_condi$ })

const newKey = () => `{${crypto.randomUUID()}}`
/**
 * The first property of `values` becomes the key field, so callers must write the key column
 * first.
 */
const inserted = (table: string, values: Partial<Row>) => ({
  __updateTable: table,
  __keyFields: Object.keys(values)[0]!,
  list: [
    { __type: 'insert', ...Object.fromEntries(Object.entries(values).map(([name, newValue]) => [name, { newValue }])) },
  ],
})

test.each([
  ['CustomerCheckBill', 'CustomerDetailAccount', 'FysMoney', 'FskMoney', 'FqmMoney'],
  ['SuppliersCheckBill', 'SupplierDetailAccount', 'FysMoney', 'FskMoney', 'qmyyk'],
  ['PlantFactoryCheckBill', 'PlantFactoryDetailAccount', 'FYfMoney', 'FSfMoney', 'FQmYfMoney'],
  ['SecProcessCheckBill', 'SecProcessDetailAccount', 'FYfMoney', 'FSfMoney', 'FQmYfMoney'],
])('%s, the statements and a new bill know one balance', async (ledger, stem, billed, settled, owed) => {
  const partners = await company.report(`${ledger}Rep`)
  // The product is above zero only if both sums differ from zero, so an empty ledger can't pass.
  expect(sum(partners, billed) * sum(partners, settled)).toBeGreaterThan(0)
  for (const partner of partners) {
    const { rows, totals } = await statement(stem, `FOrganName = '${partner.FOrganName}'`, ever)
    const [bill] = await company.rows('GetOrganEndMoney.sql', {
      $rep_OrganKey$: `'${partner.FOrganKey}'`,
      $rep_FormKey$: `'${newKey()}'`,
    })
    // Four ways to one balance: billed less settled, the statement's last running balance, its
    // total, and the balance shown to a new bill, asked for with a form key that belongs to no
    // bill.
    const balances = [
      Number(partner[billed]) - Number(partner[settled]),
      rows.at(-1)?.FXJMoney,
      totals.FXJMoney,
      bill!.FSqMoney,
    ]
    expect(balances.map(money), String(partner.FOrganName)).toEqual(Array(4).fill(money(partner[owed])))
    expect([totals.FTotalMoney, totals.FSFMoney].map(money)).toEqual([partner[billed], partner[settled]].map(money))
    // slice(1) renumbers the rows, so `before` is the index of the row ahead: entry 0 is rows[1]
    // and is compared with rows[0]. After a balance of 500, a bill of 200 with 50 settled must
    // give 650.
    for (const [before, { FMoney, FSFMoney, FXJMoney }] of rows.slice(1).entries()) {
      expect(money(FXJMoney)).toBe(money(Number(rows[before]!.FXJMoney) + Number(FMoney) - Number(FSFMoney)))
    }
  }
})

test('each customer owes, has settled or is in credit, and has the rest of his limit', async () => {
  const all = await company.rows('CustomerCheckBillRep.sql')
  // Split by the sign of the balance, the three lists must together give each customer once, none
  // lost and none repeated.
  const parts = await Promise.all(
    ['<', '=', '>'].map((sign) => company.rows('CustomerCheckBillRep.sql', { $rep_condi$: `FqmMoney ${sign}0` })),
  )
  expect(parts.every((part) => part.some((row) => row.FysMoney))).toBe(true)
  expect(
    parts
      .flat()
      .map((row) => row.FOrganKey)
      .sort(),
  ).toEqual(all.map((row) => row.FOrganKey).sort())
  // A balance in credit adds to what is left: a limit of 1000 and a balance of -200 leave 1200.
  expect(sum(all, 'FQmCreditLimit')).toBe(money(sum(all, 'FCreditLimit') - sum(all, 'FqmMoney')))
  expect(await company.rows('CustomerCheckBillRep.sql', { $rep_condi$: "FClientNature = '打包客户'" })).not.toEqual([])
})

test('a shipment counts while it is audited, and one of midnight in one month only', async () => {
  const name = '苏州绣娘坊'
  const { FOrganKey } = await customer(name)
  const cash = async () => (await accounts(ever, "FAccName = '现金'")).rows[0]!
  const figures = async () => [(await customer(name)).FqmMoney, (await cash()).FEndMoney].map(money)
  const [owed, held] = await figures()
  const FFormKey = newKey()
  const key = { $rep_key$: `'${FFormKey}'` }
  // Of 1000 billed, 300 is received at once, so approval must add 700 to the debt and 300 to the
  // cash. A date without a time stands for midnight.
  const head = { FCode: 'MIDNIGHT', FKind: 1003, FFormDate: thisMonth[0], FTotalMoney: 1000, FRecvMoney: 300 }
  await company.update(
    inserted('sto_Stock', { FFormKey, FOrganKey, ...head }),
    inserted('com_SettleList', {
      FKey: newKey(),
      FMasterKey: FFormKey,
      FOrganKey: (await cash()).FOrganKey,
      FMoney: 300,
    }),
  )
  // Saving alone must move neither figure.
  expect(await figures()).toEqual([owed, held])
  await company.run('CustomerSale_Aprove.Sql', key)
  expect(await figures()).toEqual([owed! + 700, held! + 300].map(money))

  for (const [stem, condition, code, balance] of [
    ['CustomerDetailAccount', `FOrganName = '${name}'`, 'FCode', 'FXJMoney'],
    ['CashBankInAndOutDetailAccChk', "FAccName = '现金'", 'FBillCode', 'FQmMoney'],
  ] as const) {
    const { rows: earlier } = await statement(stem, condition, lastMonth)
    const { rows: later } = await statement(stem, condition, thisMonth)
    const { rows: both } = await statement(stem, condition, [lastMonth[0], thisMonth[1]])
    // A month opens with the balance on which the month before closed.
    expect(later[0]![balance]).toBe(earlier.at(-1)![balance])
    // A bill counted in both months would stand twice on the left and once on the right; one lost
    // between them would be missing on the left.
    expect([...codes(earlier, code), ...codes(later, code)]).toEqual(codes(both, code))
    expect(codes(both, code)).toContain('MIDNIGHT')
  }
  // The bill stays in the database, but without approval it no longer shifts the balances that
  // later tests read.
  await company.run('CustomerSale_AntiAprove.Sql', key)
  expect(await figures()).toEqual([owed, held])
})

test("a factory's statement shows the price of a receipt, which the phone saves as the original price only", async () => {
  const [{ FOrganKey, FOrganName }] = (await company.rows('PlantFactoryCheckBillRep.Sql')) as [Row]
  const FFormKey = newKey()
  const head = { FCode: 'PRICED', FKind: 1129, FFormDate: thisMonth[0], FTotalMoney: 62.34 }
  // No FPrice is inserted: the line carries 31.17 as FOriginalprice alone, with 2 × 31.17 = 62.34.
  await company.update(
    inserted('sto_Stock', { FFormKey, FOrganKey, ...head }),
    inserted('sto_StockList', { FKey: newKey(), FFormKey, FNum: 2, FOriginalprice: 31.17, FMoney: 62.34 }),
  )
  await company.run('OutSourceRecGoods_Aprover.Sql', { $rep_key$: `'${FFormKey}'` })
  const { rows } = await statement('PlantFactoryDetailAccount', `FOrganName = '${FOrganName}'`, ever)
  expect(rows.filter(({ FCode }) => FCode === 'PRICED')).toMatchObject([{ FPrice: 31.17, FNum: 2 }])
})

test('the accounts agree with their statements and with the desktop, and are found by their opening bank', async () => {
  const { rows, totals } = await accounts(ever)
  for (const { FAccName, FEndMoney } of rows) {
    // Starting in December and not with `ever` makes the opening balance carry the earlier bills,
    // so opening plus movement is put to the test.
    const own = await statement('CashBankInAndOutDetailAccChk', `FAccName = '${FAccName}'`, [lastMonth[0], ever[1]])
    const { FSqMoney, FBqMoney, FQmMoney } = own.totals
    const balances = [own.rows.at(-1)!.FQmMoney, FQmMoney, Number(FSqMoney) + Number(FBqMoney)]
    expect(balances.map(money)).toEqual(Array(3).fill(money(FEndMoney)))
  }
  const all = await statement('CashBankInAndOutDetailAccChk', '', ever)
  const slips = all.rows.filter(({ FBillKind }) => FBillKind === '存取款单')
  // A slip moves money between two accounts, so over all accounts it fills two rows that cancel
  // out, such as 500 and -500.
  expect([slips.length, sum(slips, 'FBqMoney')]).toEqual([2 * codes(slips, 'FBillCode').length, 0])
  expect(money(all.totals.FQmMoney)).toBe(money(totals.FEndMoney))

  const [desktop] = await company.rows('DeskTopTodayTotalRep.sql')
  const today = await accounts([ever[1], ever[1]])
  expect(today.totals).toMatchObject({ FInMoney: desktop!.FSKMoney, FOutMoney: desktop!.FFKMoney })

  const [bank] = await company.rows('Click_FOpeningAccBank.Sql')
  expect((await accounts(ever, `FOpeningAccBank = '${bank!.FName}'`)).rows).toHaveLength(1)
})

test('the profit reports count the audited shipments and returns', async () => {
  const days = { $rep_StartDate$: `'${lastMonth[0]} 00:00:00'`, $rep_EndDate$: `'${lastMonth[1]} 23:59:59'` }
  const $rep_condi$ = `FApproveState = 1 and FFormDate between ${days.$rep_StartDate$} and ${days.$rep_EndDate$}`
  const bills = async ($rep_kind$: string) =>
    sum(await company.rows('CustomerSale_ListRep.sql', { $rep_kind$, $rep_condi$ }), 'FTotalNum')
  const { totals: sales } = await report('SalesProfit', days)
  const { totals: styles } = await report('2262_Material2Profit', days)
  expect([sales.FXSNum, sales.FTHNum].map(money)).toEqual([
    await bills('1003, 3923, 6020'),
    await bills('1004, 3924, 6021'),
  ])
  expect(sales.FLRMoney).toBeCloseTo(Number(sales.FXSMoney) - Number(sales.FCBMoney))
  expect([styles.FXSNum, styles.FXSMoney].map(money)).toEqual([sales.FJXSNum, sales.FXSMoney].map(money))
  expect(styles.FLRMoney).toBeCloseTo(Number(styles.FXSMoney) - Number(styles.FJGMoney) - Number(styles.FJBMoney))
})

test("the cutting report's rows add up to their subtotals, and these to its totals and to each style's cut", async () => {
  const { rows, totals } = await report('CuttingCondition', { $rep_orderby$: 'FMaterialName DESC' })
  // Rows with FRow 1 are the subtotals, each followed by the rows of its group.
  const heads = rows.filter(({ FRow }) => FRow === 1)
  const starts = heads.map((head) => rows.indexOf(head))
  for (const field of ['FCutNum', 'FRkNum', 'FQhNum', 'FFhNum', 'FWFNum']) {
    // For the last group starts[at + 1] is undefined and slice runs to the end. With heads at 0
    // and 4, the first group is rows 1 to 3.
    const groups = starts.map((start, at) => sum(rows.slice(start + 1, starts[at + 1]), field))
    expect(groups).toEqual(heads.map((head) => head[field]))
    expect(sum(heads, field)).toBe(totals[field])
  }
  for (const { FMaterialCode, FCutNum } of await company.rows('MaterialBusinesLinkRep.Sql')) {
    expect(
      sum(
        heads.filter(({ FMaterialCodeEx }) => FMaterialCodeEx === FMaterialCode),
        'FCutNum',
      ),
    ).toBe(FCutNum)
  }
  const factory = await report('CuttingCondition', { $rep_condi$: "FOrganName = '余杭巧手制衣'" })
  expect(Number(factory.totals.FFhNum) * Number(factory.totals.FRkNum)).toBeGreaterThan(0)
})

test('a shared statement holds the bills of its partner or account and of its days', async () => {
  // The signature covers the app id followed directly by the timestamp, so both must match the
  // address below.
  const sign = createHmac('sha1', 'practice-only').update('practice1700000000').digest('base64')
  const shared = async (formkey: unknown) => {
    const days = { startdate: `${lastMonth[0]} 00:00:01`, enddate: `${lastMonth[1]} 23:59:59` }
    const address = `/update?appid=practice&appkey=practice-only&timestamp=1700000000&sign=${sign}`
    const { file } = await company.post(address, { filetype: '0', formkey, ...days })
    const page = await company.send('GET', new URL(String(file)).pathname)
    // Takes the cells that hold two or more capitals and then at least eight digits or hyphens.
    // Without a match the Set is built from null and the list is empty.
    return [...new Set(page.toString().match(/(?<=<td>)[A-Z]{2,}[\d-]{8,}(?=<)/g))]
  }
  const [account] = (await accounts(ever, "FAccName = '杭银对公'")).rows
  // The last case sends a pair of quotes as its key and expects the statement over all accounts.
  for (const [key, stem, condition, code] of [
    [(await customer('苏州绣娘坊')).FOrganKey, 'CustomerDetailAccount', "FOrganName = '苏州绣娘坊'", 'FCode'],
    [account!.FOrganKey, 'CashBankInAndOutDetailAccChk', "FAccName = '杭银对公'", 'FBillCode'],
    ["''", 'CashBankInAndOutDetailAccChk', '', 'FBillCode'],
  ] as const) {
    const bills = codes((await statement(stem, condition, lastMonth)).rows, code)
    // Without this, an empty page would agree with an empty statement.
    expect(bills).not.toEqual([])
    expect(await shared(key)).toEqual(bills)
  }
})
