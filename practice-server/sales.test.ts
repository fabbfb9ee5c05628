/*
 * Checks the reports on orders, sales and balances against each other instead of against fixed
 * figures, so the sample data can change as long as the reports still agree. One client and its
 * size list are set up once and shared by all tests, so a test that changes a bill has to change
 * it back. Most tests read one report as the measure, reduce it and the others to sums by customer
 * or style, and compare those.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { openClient } from './client'
import type { Parameters } from './dialect'

type Row = Record<string, string | number | null>

// Early in the year, so that the books reach back into the last one.
const today = '2026-01-20'
let company: Awaited<ReturnType<typeof openClient>>
let sizes: Parameters
beforeAll(async () => {
  // The client's day is the one that the ranges below end on, so that figures of today and figures
  // up to today can be compared.
  company = await openClient({ today: new Date(`${today}T20:00:00`) })
  const [lists] = await company.rows('GetInUseSizeListInfo.Sql', { $rep_Condi$: " 1=1'" })
  sizes = { $rep_TotalSizeList$: lists!.FTotalSizeList! }
})
afterAll(() => company.close())

const text = (value: unknown) => `'${String(value)}'`
/**
 * Rounds to hundredths, so that sums of money can be compared exactly. Adding 0 turns -0 into 0,
 * which toBe and toEqual tell apart: -0.001 rounds to -0 and comes out as 0.
 */
const cents = (figure: unknown) => Math.round(Number(figure) * 100) / 100 + 0
/**
 * A null counts as 0, but a field that a row lacks makes the whole sum NaN.
 */
const sum = (rows: Row[], field: string) => cents(rows.reduce((total, row) => total + Number(row[field]), 0))
/** The sums of a column for each value of another, but for those of 0. */
const sums = (rows: Row[], by: string, field: string) =>
  Object.fromEntries(
    rows
      .map(
        (row) =>
          [
            row[by],
            sum(
              rows.filter((each) => each[by] === row[by]),
              field,
            ),
          ] as const,
      )
      .filter(([, total]) => total),
  ) as Record<string, number>

/** A range under all the names that the files know it by. */
function days(first = '2000-01-01', last = today): Parameters {
  // The first name of a pair takes the start and the second the end: 'DateStart DateEnd' sets
  // $rep_DateStart$ to '2000-01-01' and $rep_DateEnd$ to '2026-01-20', quotes included.
  const names = ['OrderBillStartDate OrderBillEndDate', 'StartDate EndDate', 'DateStart DateEnd']
  return Object.fromEntries(
    names.flatMap((pair) => pair.split(' ').map((name, at) => [`$rep_${name}$`, text(at ? last : first)])),
  )
}
/**
 * What is given in more comes last and so replaces the default range or sizes of the same name.
 */
const rows = (stem: string, more?: Parameters) => company.report(`${stem}Rep`, { ...days(), ...sizes, ...more })
const totals = async (stem: string, more?: Parameters) =>
  (await company.report(`${stem}Sum`, { ...days(), ...sizes, ...more }))[0]!
/**
 * The end carries a time, since bills written during the day would otherwise fall after it.
 */
const within = (first: string) => ({ $rep_condi$: `and FFormDate between '${first}' and '${today} 23:59:59'` })

describe('orders', () => {
  test('all reports agree on what was ordered, shipped and is owed, by customer and by style', async () => {
    // These cells are the measure for all other order reports. They get the ordered quantity under
    // the name used there, and what is owed worked out as FNum less FFhNum less FQdNum: 10
    // ordered, 6 and 1 taken off, leaves 3.
    const cells = (await rows('CustomerOrderBillExecute')).map((cell): Row => {
      const { FNum, FFhNum, FQdNum } = cell
      return { ...cell, FDhNum: FNum!, FQhNum: Number(FNum) - Number(FFhNum) - Number(FQdNum) }
    })
    // Sums of 0 are dropped before comparing, so columns that held nothing would agree without
    // proving anything.
    expect(Math.min(sum(cells, 'FQdNum'), sum(cells, 'FThNum'), sum(cells, 'FQhNum'))).toBeGreaterThan(0)
    const all = ['FDhNum', 'FFhNum', 'FQhNum']
    for (const [stem, by, fields] of [
      ['Execute2', 'FOrganName', all],
      ['Execute3', 'FOrganName', all],
      ['Execute3', 'FMaterialCode', all],
      ['Execute4', 'FOrganName', all],
      ['Execute5', 'FMaterialCode', all],
      ['_MaterialQh', 'FMaterialCode', [...all, 'FThNum']],
      ['_MaterialQh2', 'FOrganName', ['FQhNum']],
      ['_MaterialQh2', 'FMaterialCode', ['FQhNum']],
    ] as const) {
      const found = await rows(`CustomerOrderBill${stem}`)
      for (const field of fields) expect(sums(found, by, field), `${stem} ${field}`).toEqual(sums(cells, by, field))
    }
  })

  test('each state, ticked as a text, finds its orders', async () => {
    for (const [state, name] of ['未发货', '部分发货', '全部发货'].entries()) {
      const found = await rows('CustomerOrderBillExecute2', { $rep_condi$: `and FOrderState in ('${state}')` })
      // The list of one name also demands that at least one order is found for the state.
      expect([...new Set(found.map((row) => row.FOrderStateName))]).toEqual([name])
    }
  })

  test("what is owed is what shipments offer to import, and a style's sizes add up to it", async () => {
    const styles = await rows('CustomerOrderBill_MaterialQh')
    const offered = await company.rows('CustomerOrderList.sql', { $rep_condi$: 'and FKind in (1000, 1003)' })
    // Styles owed nothing may be missing on one side, because both sides drop sums of 0.
    expect(sums(offered, 'MaterialCode', 'FYSFNum')).toEqual(sums(styles, 'FMaterialCode', 'FQhNum'))

    const owed = sums(styles, 'FMaterialCode', 'FQhNum')
    expect(sums(await rows('VirtualInventory'), 'FMaterialCode', 'FDQHS')).toEqual(owed)
    expect(sums(await rows('MaterialBusinesLink'), 'FMaterialCode', 'FNoFhNum')).toEqual(owed)

    // A style that is owed something is needed, or its sizes could add up to 0 unnoticed.
    const style = styles.find((row) => row.FQhNum)!
    const $rep_condi$ = `and FMaterialKey =${text(style.FMaterialKey)}`
    const colours = await rows('CustomerOrderBill_MaterialQhDetail', { $rep_condi$ })
    // The size columns are known only by their prefix, and are taken from the first row for all
    // rows.
    const columns = Object.keys(colours[0]!).filter((column) => column.startsWith('FSIZE_'))
    expect(columns.reduce((total, column) => total + sum(colours, column), 0)).toBe(style.FQhNum)
  })
})

describe('sales', () => {
  // The three starts cover everything, a range across the turn of the year, and a single day.
  test.each(['2000-01-01', '2025-12-25', today])('from %s all reports give the same net sales', async (first) => {
    const range = days(first)
    const lines = await rows('CustomerSaleAndReturn', range)
    expect(sum(lines, 'FNetSalesNum')).toBe(cents(sum(lines, 'FFhNum') - sum(lines, 'FThNum')))
    expect(sum(lines, 'FNetSalesMoney')).toBe(cents(sum(lines, 'FFhMoney') - sum(lines, 'FThMoney')))
    const reports: [stem: string, by: string, quantity: string, money?: string][] = [
      ['CustomerSaleAndReturn2', 'FMaterialCode', 'FNetSalesNum'],
      ['Replenishment', 'FOrganName', 'FNum'],
      ['DailySales', 'FMaterialCode', 'FXSNum', 'FXSMoney'],
      ['Material2SaleRatio', 'FMaterialCode', 'FNetSaleNum', 'FNetSaleMoney'],
      ['CustomerYearMonthSaleRatio', 'FOrganName', 'FTotalSaleNum', 'FTotalSaleMoney'],
      ['CustomerMaterial2NetSale', 'FOrganName', 'FNetSaleNum'],
      ['CustomerMaterial2DetailNetSale', 'FMaterialCode', 'FNetSaleNum'],
      ['SaleRecMoneyDayTotal', 'FOrganName', 'FTotalNum', 'FBillMoney'],
    ]
    if (first === '2000-01-01') reports.push(['SalesTotal', 'FMaterialCode', 'FJXSNum', 'FJSXMoney'])
    for (const [stem, by, quantity, money] of reports) {
      // The start goes in twice, as date parameters and as a condition on FFormDate, so that one
      // call suits all the reports in the list.
      const found = await rows(stem, { ...range, ...within(first) })
      expect(sums(found, by, quantity), stem).toEqual(sums(lines, by, 'FNetSalesNum'))
      if (money) expect(sums(found, by, money), stem).toEqual(sums(lines, by, 'FNetSalesMoney'))
    }
  })

  test("a style's are those of the stock reports, and so is its drill-down's stock", async () => {
    const range = days('2025-11-15 00:00:00', `${today} 23:59:59`)
    const sold = sums(await rows('JxcTotal', range), 'FMaterialCode', 'FJXSNum')
    // The ranking holds cloth too.
    expect(sums(await rows('Material2SaleRatio', range), 'FMaterialCode', 'FNetSaleNum')).toMatchObject(sold)

    const style = { ...range, $rep_condi$: "and FMaterialCode ='A2601'" }
    expect(await totals('Material2ColorSizeNetSale', style)).toMatchObject({
      FNetSaleNum: sold.A2601,
      FStockNum: (await totals('MultStore', style)).FNum,
    })
  })

  test('the lines of shipments 3 come in every state, and their totals count a bill once', async () => {
    const lines = await rows('RawMaterialSaleDetail')
    expect(new Set(lines.map((line) => line.FApproveState))).toEqual(new Set([0, 1, 2]))
    const bills = await company.rows('CustomerSale3_ListRep.sql', { $rep_condi$: 'and FKind = 6020' })
    const { FTotalMoney, FOtherMoney, FRecvMoney } = await totals('RawMaterialSaleDetail')
    // The bill list counts FOtherMoney within FTotalMoney while the totals keep the two apart, so
    // they are added first. An amount of the bill repeated on each of its lines would make the
    // totals too high here.
    expect(cents(Number(FTotalMoney) + Number(FOtherMoney))).toBe(sum(bills, 'FTotalMoney'))
    expect(FRecvMoney).toBe(sum(bills, 'FRecvMoney'))
  })

  test("today's are the desktop's, and follow an audit and its undoing", async () => {
    // Each call also checks the desktop against the daily sales, so the agreement is tested before
    // the audit, after it and after its undoing.
    const figures = async () => {
      const [desktop] = await company.rows('DeskTopTodayTotalRep.sql')
      const { XSNum, XSMoney, THNum } = await totals('DailySales', days(today))
      expect(desktop).toMatchObject({ FXSNum: XSNum, FXSMoney: XSMoney, FXTNum: THNum })
      return [Number(XSNum), (await totals('SaleRecMoneyDayTotal', within(today))).FSaleNum]
    }
    const [bill] = await company.rows('CustomerSale_ListRep.sql', { $rep_condi$: 'and FApproveState = 0' })
    const key = { $rep_key$: text(bill!.FFormKey), $rep_Userkey$: "''", $rep_UserName$: "''" }
    const before = await figures()
    await company.run('CustomerSale_Aprove.Sql', key)
    // Both figures must rise by the quantity of the one bill: 40 and 40 become 52 and 52 for a
    // bill of 12.
    expect(await figures()).toEqual(before.map((figure) => cents(Number(figure) + Number(bill!.FTotalNum))))
    // The undoing is tested too, and it gives the later tests their data back.
    await company.run('CustomerSale_AntiAprove.Sql', key)
    expect(await figures()).toEqual(before)
  })

  // The two reports use the names the other way round: FSaleMoneyRatio2 is the drawn share in the
  // first and the shown one in the second.
  test.each([
    ['Material2SaleRatio', 'FSaleNumRatio', 'FSaleMoneyRatio', 'FSaleMoneyRatio2'],
    ['CustomerYearMonthSaleRatio', 'FSaleNumRatio2', 'FSaleMoneyRatio2', 'FSaleMoneyRatio'],
  ])('the shares of %s add up to 100, and the drawn one is the shown one', async (stem, quantity, shown, drawn) => {
    const [all] = await company.report(`${stem}_ExecTemp`, days())
    // The totals are taken by position, quantity first and money second, whatever the columns are
    // called. The report itself needs them as parameters to work out its shares, so this query has
    // to come first.
    const [$rep_TotalNum$ = 0, $rep_TotalMoney$ = 0] = Object.values(all!).map(Number)
    const found = await rows(stem, { $rep_TotalNum$, $rep_TotalMoney$ })
    // A share may come as text; parseFloat reads the number at its start and ignores what follows.
    const shares = (field: string) => found.map((row) => parseFloat(String(row[field])))
    // With 0 digits the sum may be off by less than 0.5, which leaves room for the rounding of
    // each share.
    for (const field of [quantity, shown]) expect(shares(field).reduce((a, b) => a + b)).toBeCloseTo(100, 0)
    expect(found.map((row) => row[drawn])).toEqual(shares(shown))
  })
})

describe('the daily reports', () => {
  test('carry each balance from day to day, up to that of a new shipment, and count it once', async () => {
    const range = within('2025-12-01')
    // The order by date matters: below, each row is compared with the one after it.
    const found = await rows('SaleRecMoneyDayTotal', { ...range, $rep_orderby$: 'FFormDate' })
    const [firsts, lasts]: Row[][] = [[], []]
    for (const { FKey, FName } of await company.rows('Customer.sql')) {
      const own = found.filter((row) => row.FOrganName === FName)
      if (!own.length) continue
      const [now] = await company.rows('GetOrganEndMoney.sql', { $rep_OrganKey$: text(FKey), $rep_FormKey$: "''" })
      // What each day should end on is the opening balance of the next, and for the last day the
      // balance that a new shipment would start from. With openings of 100 and 130 and a present
      // balance of 120, next is 130 and 120, so the days must have added 30 and -10.
      const next = [...own.slice(1), now!].map((row) => cents(row.FSqMoney))
      expect(own.map((row) => cents(Number(row.FSqMoney) + Number(row.FDebtMoney)))).toEqual(next)
      expect(own.map((row) => row.FQmMoney)).toEqual(next)
      firsts!.push(own[0]!)
      lasts!.push(own.at(-1)!)
    }
    // A partial match, as this report may also hold customers without a row in the range.
    expect(sums(await rows('CustomerCheckBill'), 'FOrganName', 'FqmMoney')).toMatchObject(
      sums(lasts!, 'FOrganName', 'FQmMoney'),
    )
    // The totals take one opening and one closing balance for each customer. Adding up every day's
    // would count the same debt again and again.
    const { FSqMoney, FQmMoney } = await totals('SaleRecMoneyDayTotal', range)
    expect([FSqMoney, FQmMoney]).toEqual([sum(firsts!, 'FSqMoney'), sum(lasts!, 'FQmMoney')])
  })

  test("a customer's bills add up to his days, a bill's payments and goods to the bill", async () => {
    const [byDay, short, bills] = [
      await rows('SaleRecMoneyDayTotal'),
      await rows('SaleRecMoneyDay'),
      await rows('SalesManagementDaily'),
    ]
    // On the left are the names in the two reports by customer, on the right those in the report
    // by bill.
    const names = {
      FTotalNum: 'FTotalNum',
      FBillMoney: 'FTotalMoney',
      FRecvMoney: 'FRecMoney',
      FDebtMoney: 'FDebtMoney',
    }
    for (const [field, there] of Object.entries(names)) {
      expect(sums(short, 'FOrganName', field)).toEqual(sums(byDay, 'FOrganName', field))
      expect(sums(bills, 'FOrganName', there)).toEqual(sums(byDay, 'FOrganName', field))
    }
    for (const bill of bills) {
      // Each payment column is wrapped as a row, so that sum can add and round them. The first
      // five must make up what was received, and the sixth must stay 0.
      const ways = [0, 1, 2, 3, 4].map((way) => ({ money: bill[`FReceiveType${way}`]! }))
      expect([sum(ways, 'money'), bill.FReceiveType5], String(bill.FBillCode)).toEqual([bill.FRecMoney, 0])
    }
    // Neither FOddMoney nor FReceiveType0 may be 0 here, or the check of the odd amounts would
    // prove little.
    const rounded = bills.find((bill) => bill.FBillKind === 2 && bill.FOddMoney && bill.FReceiveType0)!
    const [head] = await company.rows('CustomerSale_MainEdit.Sql', { $rep_key$: text(rounded.FFormKey) })
    expect(rounded.FOtherOddMoney).toBe(Number(head!.FOtherMoney) + Number(head!.FOddMoney))
    // One bill of each of the two kinds is compared with its goods; the test fails if the data
    // holds none.
    for (const bill of [rounded, bills.find((each) => each.FBillKind === 3)!]) {
      const goods = await totals('GetSaleRetBillMaterialList', { $rep_Key$: text(bill.FFormKey) })
      expect(goods).toMatchObject({ FNum: bill.FTotalNum, FMoney: bill.FTotalMoney })
    }
  })
})

// A narrower filter replaces the one of the same name: DateEnd becomes 2_2001-01-01 while
// DateStart stays. Other names are added to the form.
test.each([
  ['totalStockReport', { aDateStart: '2_2000-01-01', aDateEnd: `2_${today}` }, { aCode: '1_A2601,B2601' }],
  ['clothPurchaseBackDetail', { DateStart: '2_2000-01-01', DateEnd: `2_${today}` }, { DateEnd: '2_2001-01-01' }],
  ['clothPurchaseBackDetail', { DateStart: '2_2000-01-01', DateEnd: `2_${today}` }, { FOrganName: '1_浩沙拉链' }],
  ['suppliersPrice', { FusePrice: '1_0', FPrice: '1_0' }, { gysFName: '1_平湖佳美制衣' }],
  ['suppliersPrice', { FusePrice: '1_0', FPrice: '1_0' }, { FusePrice: '1_9', FPrice: '1_40' }],
])('the older route %s is narrowed by its filters', async (route, all, narrower) => {
  const count = async (form: object) => {
    const reply = await company.send('POST', `/HYSKP/common/${route}`, String(new URLSearchParams({ ...form })))
    return (JSON.parse(String(reply)) as { totalCount: number }).totalCount
  }
  const found = await count({ ...all, ...narrower })
  // This also fails when the wide query finds nothing, since no count is below 0.
  expect(found).toBeLessThan(await count(all))
  // Both filters on clothPurchaseBackDetail are expected to leave no rows at all, those on the
  // other routes at least one.
  expect(found > 0).toBe(route !== 'clothPurchaseBackDetail')
})
