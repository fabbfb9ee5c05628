/*
 * Writes the practice bills of a small clothing trade: opening balances, orders, purchases, sales,
 * returns, stock moves, workshop receipts and payments. The functions inside fillBills share the
 * writer and a counter for each numbering rule. Goods bills go through gridBill or rowBill, which
 * work out the totals, let head write the header and approval, and then add lines under the key it
 * returns; money bills do the same through finance. Orders come before deliveries, which are made
 * from them. At the very end the counters are handed to the writer, so that new bills continue the
 * numbering.
 */
import { numberText } from '../billNumber'
import type { Base, Style } from './base'
import { codeRules } from './data'
import type { Values, Writer } from './writer'

interface Bill {
  table: string
  kind: number
  /**
   * Bills that name the same rule share one counter, even when their kinds differ, as 3924 and
   * 6021 do under STH.
   */
  rule: string
  daysAgo: number
  /** 0 new, 1 audited, 2 audit taken back. */
  state?: 0 | 1 | 2
  /**
   * Columns of the header that replace the defaults and the computed totals, as they are spread
   * last.
   */
  values?: Values
}
/**
 * One style at one price, with a quantity for each colour and size. Colours and sizes are
 * dictionary keys, not names.
 */
interface Line { style: Style; price: number; quantities: { color: string; size: string; count: number }[] }
interface Order { key: string; customer: string; lines: Line[] }

/** Some ninety bills of all kinds over the last three months, three of them from today. */
export function fillBills(writer: Writer, base: Base, today: Date): void {
  const { organ, staff, user, items } = base
  const place = (name: string) => organ.get(name)
  // Takes the first two fields of a rule, its id and its prefix; the cast hides the remaining
  // ones.
  const prefixes = new Map(codeRules.trim().split(/[|\n]/).map((rule) => rule.split(' ') as [string, string]))
  const counts = new Map<string, number>()
  const pick = <T>(list: T[]): T => list[writer.below(list.length)] as T

  // Writes the header and its approval row and returns the key for the lines. Without a state the
  // bill is audited.
  function head({ table, kind, rule, daysAgo, state = 1, values }: Bill): string {
    // A day below 1 is carried back by Date: the 5th less 10 days is day -5, which falls in the
    // month before.
    const day = new Date(today.getFullYear(), today.getMonth(), today.getDate() - daysAgo)
    // Counts by order of calls, not by date, so a later call with an older date still gets the
    // higher number.
    const count = (counts.get(rule) ?? 0) + 1
    counts.set(rule, count)
    const two = (part: number) => String(part).padStart(2, '0')
    const date = `${day.getFullYear()}-${two(day.getMonth() + 1)}-${two(day.getDate())}`
    // The hour runs from 8 to 16, so the approval at 18:00 of the same day comes after the entry.
    const time = `${date} ${two(8 + writer.below(9))}:${two(writer.below(60))}:${two(writer.below(60))}`
    const FFormKey = writer.key()
    writer.insert(table, {
      FFormKey, FCode: numberText(prefixes.get(rule) ?? rule, day, count), FKind: kind, FFormDate: time, FRemark: '',
      FUpbuilderKey: user.key, FUpbuilder: user.name, FUpbuildTime: time, ...values,
    })
    // State 0 leaves the approver and the time out; 1 and 2 both record them.
    writer.add('com_BillInfo', {
      FFormKey, FApproveState: state,
      ...state ? { FApproverKey: user.key, FApprover: user.name, FApproveTime: `${date} 18:00:00` } : {},
    })
    return FFormKey
  }

  /** Up to three styles in all their colours and sizes. */
  function someLines(price: (style: Style) => number, least = 2, most = 12, how = 1 + writer.below(3)): Line[] {
    const styles = new Set<Style>()
    // Draws until enough different styles are in the set, which drops repeats. The number asked
    // for must not exceed the styles there are, or the loop never ends. Both bounds of a quantity
    // are included: least 2 and most 12 draw from 11 values, 2 to 12.
    while (styles.size < how) styles.add(pick(base.styles))
    return [...styles].map((style) => ({
      style, price: price(style),
      quantities: style.colors.flatMap((color) =>
        base.sizes.map((size) => ({ color, size, count: least + writer.below(most - least + 1) }))),
    }))
  }

  const countOf = (line: Line) => line.quantities.reduce((sum, { count }) => sum + count, 0)
  // Sums of binary fractions drift, as 0.1 + 0.2 shows, so money is rounded to cents after adding
  // up.
  const totals = (lines: Line[]) => ({
    FTotalNum: lines.reduce((sum, line) => sum + countOf(line), 0),
    FTotalMoney: Number(lines.reduce((sum, line) => sum + countOf(line) * line.price, 0).toFixed(2)),
  })

  // Writes a bill on three levels: the header, one row for each style and one cell for each colour
  // and size. The style row has to come before its cells, which carry its key as FMasterKey. The
  // caller names both tables because they change with the kind of bill.
  function gridBill(bill: Bill, lines: Line[], { cells, styles, order }: { cells: string; styles: string; order?: string }) {
    // The mak tables have no columns for prices or money, so those are left out of header, rows
    // and cells alike.
    const workshop = bill.table === 'mak_Stock'
    const { FTotalNum, FTotalMoney } = totals(lines)
    const FFormKey = head({ ...bill, values: { FTotalNum, ...workshop ? {} : { FTotalMoney }, ...bill.values } })
    const stores = workshop ? { FOrgan1Key: bill.values?.FOrgan1Key, FOrgan2Key: bill.values?.FOrgan2Key } : {}
    for (const line of lines) {
      const { key: FMaterialKey, unit: FMUnit } = line.style
      const prices = workshop ? {} : {
        FOriginalPrice: line.price, FDiscount: 10, FPrice: line.price, FUnitPrice: 0, ...order ? { FSoFormKey: order } : {},
      }
      const money = (count: number) => workshop ? {} : { FMoney: Number((count * line.price).toFixed(2)) }
      const count = countOf(line)
      const FMasterKey = writer.add(styles, {
        FFormKey, FMaterialKey, FMUnit, FNum: count, FRemark: '', ...prices, ...money(count), ...stores,
      })
      for (const { color: FColorKey, size: FSizeKey, count: FNum } of line.quantities) {
        // Exactly the columns of com_SMInputList besides its key, so the same object serves both
        // tables. Cells with a quantity of 0 are written too.
        const cell = { FFormKey, FMasterKey, FMaterialKey, FColorKey, FSizeKey, FNum }
        writer.add(cells, { ...cell, FMUnit, FRemark: '', ...prices, ...money(FNum), ...stores })
        writer.add('com_SMInputList', cell)
      }
    }
    return FFormKey
  }

  /** One row for each good and colour: cloth, or the row editions of the goods bills. */
  function rowBill(bill: Bill, table: string, goods: Style[], price: (style: Style) => number, extra: Values = {}): string {
    // Quantities run from 20 to 79. They are drawn before the header is written, since it needs
    // their sum: 25 pieces at 12.5 add 312.5 to the money.
    const rows = goods.map((style) => ({ style, FNum: 20 + writer.below(60), FPrice: price(style) }))
    const FTotalNum = rows.reduce((sum, row) => sum + row.FNum, 0)
    const FTotalMoney = Number(rows.reduce((sum, row) => sum + row.FNum * row.FPrice, 0).toFixed(2))
    const money = bill.table === 'mak_Stock' ? {} : { FTotalMoney }
    const FFormKey = head({ ...bill, values: { FTotalNum, ...money, ...bill.values } })
    for (const { style, FNum, FPrice } of rows) {
      // The extra columns are spread last and may replace the defaults. They have to exist in the
      // table that the caller names.
      writer.add(table, {
        FFormKey, FMaterialKey: style.key, FMUnit: style.unit, FNum, FRemark: '',
        ...bill.table === 'mak_Stock' ? {} : { FPrice, FMoney: Number((FNum * FPrice).toFixed(2)), FCalcuItem02: '黑色' },
        ...extra,
      })
    }
    return FFormKey
  }

  // In the goods bills below, FOrgan1Key is where goods leave and FOrgan2Key where they arrive. A
  // receipt fills only the second with a store, a return to the supplier only the first, a
  // transfer both.
  const main = place('成品总仓')
  const shop = place('档口仓')
  const clothStore = place('面料仓')
  const grid = { cells: 'sto_StockList', styles: 'sto_StockList_KH' }
  const wholesale = (style: Style) => style.price
  const cost = (style: Style) => style.cost
  const cloth = base.materials.slice(0, 6)
  // Leaves out the first member of staff, who belongs to the administrator.
  const seller = () => pick(staff.slice(1, 4))
  // Draws the seller once, so that the name and the key belong to the same person.
  const contact = (customer: string | undefined) => {
    const member = seller()
    return { FOrganKey: customer, FTRMan: member.name, FHandlerKey: member.key, FOtherMoney: 0, FOddMoney: 0 }
  }

  // What was there when the books were opened.
  const everything = (least: number, most: number) => base.styles.map((style) => ({
    style, price: style.cost, quantities: style.colors.flatMap((color) =>
      base.sizes.map((size) => ({ color, size, count: least + writer.below(most - least) }))),
  }))
  // Unlike in someLines, the upper bound is excluded here: 60 to 119 pieces a cell in the main
  // store, 8 to 19 in the shop.
  gridBill({ table: 'sto_Stock', kind: 1125, rule: 'CPQC', daysAgo: 91, values: { FOrgan2Key: main } }, everything(60, 120), grid)
  gridBill({ table: 'sto_Stock', kind: 1125, rule: 'CPQC', daysAgo: 91, values: { FOrgan2Key: shop } }, everything(8, 20), grid)
  rowBill({ table: 'sto_Stock', kind: 3900, rule: 'WPQC', daysAgo: 91, values: { FOrgan2Key: clothStore } },
    'sto_StockList', base.materials, cost)
  // The total is typed in and has to match the four accounts: 6000 + 180000 + 95000 + 5000 =
  // 286000.
  const opened = head({ table: 'fin_Init', kind: 5010, rule: 'XJYHCQLR', daysAgo: 91, values: { FTotalMoney: 286000 } })
  for (const [account, FMoney] of [['现金', 6000], ['中行对公', 180000], ['杭银对公', 95000], ['微信收款', 5000]] as const) {
    writer.add('fin_InitList', { FFormKey: opened, FOrganKey: place(account), FMoney, FRemark: '' })
  }
  const year = items.get(`56${today.getFullYear()}年`)
  const owed = head({
    table: 'fin_Init', kind: 5011, rule: 'YSYFCQLR', daysAgo: 91,
    values: { FTotalMoney: 12600, FYearKey: year, FSeasonKey: items.get('57春季') },
  })
  // The two rows make up the total of the header: 8600 + 4000 = 12600.
  writer.add('fin_InitList', { FFormKey: owed, FOrganKey: base.customers[0], FMoney: 0, FARMoney: 8600, FAPMoney: 0, FRemark: '' })
  writer.add('fin_InitList', { FFormKey: owed, FOrganKey: place('柯桥兴隆布行'), FMoney: 0, FARMoney: 0, FAPMoney: 4000, FRemark: '' })

  const orders: Order[] = []
  for (let index = 0; index < 9; index++) {
    const customer = base.customers[index] ?? ''
    const lines = someLines(wholesale, 4, 14)
    // sal_order has no FTRMan column, so the name of the seller moves to FTracer.
    const { FTRMan, ...rest } = contact(customer)
    const key = gridBill({
      table: 'sal_order', kind: 1000, rule: 'KHDD', daysAgo: 80 - index * 9, state: index === 8 ? 0 : 1,
      values: {
        ...rest, FTracer: FTRMan, FDepotKey: main, FDepotName: '成品总仓', FDepotCode: 'CK01', FYSMoney: 0, FYS2Money: 0,
        FClosed: index === 0 ? 1 : 0, FText04: '', FLinkMan: '',
      },
    }, lines, { cells: 'sal_orderList', styles: 'sal_orderList_KH' })
    // The ninth order is new and not audited, so it is kept from the deliveries below. The first
    // one is delivered although it is closed.
    if (index < 8) orders.push({ key, customer, lines })
  }
  // Kind 1003 also stands for deliveries in sto_Stock. FKind says what a bill is only together
  // with its table.
  rowBill({ table: 'sal_order', kind: 1003, rule: 'KHDD', daysAgo: 30, values: { FOrganKey: base.customers[1], FDepotKey: main } },
    'sal_orderList', base.styles.slice(0, 3), wholesale)
  rowBill({ table: 'sal_order', kind: 890003, rule: 'BLXSDD', daysAgo: 25, values: { FOrganKey: base.customers[4] } },
    'sal_orderList', cloth.slice(0, 2), wholesale, { FPieceNum: 2 })
  for (const daysAgo of [70, 20]) {
    rowBill({ table: 'pur_Order', kind: 5020100, rule: 'BLCGDD', daysAgo, values: { FOrganKey: place('柯桥兴隆布行'), FTracer: '王建国' } },
      'pur_OrderList', cloth.slice(0, 3), cost, { FPieceNum: 3 })
  }

  // Goods come in from the own workshop, from factories and from suppliers.
  for (const [index, daysAgo] of [85, 60, 35, 10].entries()) {
    gridBill({
      table: 'sto_Stock', kind: 1129, rule: 'CPCGRK', daysAgo,
      values: { FOrganKey: place(index % 2 ? '余杭巧手制衣' : '桐庐新颖服装'), FOrgan2Key: main, FTRMan: '王建国' },
    }, someLines(cost, 10, 30), grid)
    // The own workshop delivers three days after the factory: 82, 57, 32 and 7 days ago.
    gridBill({
      table: 'sto_Stock', kind: 1152700, rule: 'CJSCRKD', daysAgo: daysAgo - 3,
      values: { FOrganKey: place('一号车间'), FOrgan2Key: main },
    }, someLines(cost, 10, 30), grid)
  }
  gridBill({
    table: 'sto_Stock', kind: 1130, rule: 'CPCGTH', daysAgo: 33, values: { FOrganKey: place('余杭巧手制衣'), FOrgan1Key: main },
  }, someLines(cost, 1, 2, 1), grid)
  for (const daysAgo of [75, 45]) {
    rowBill({ table: 'sto_Stock', kind: 3903, rule: 'WPCGRK', daysAgo, values: { FOrganKey: place('平湖佳美制衣'), FOrgan2Key: main } },
      'sto_StockList', base.styles.slice(4, 7), cost)
    // FTotalNum02 is typed in and has to follow the rows: three of them with FNum02 2 make 6.
    rowBill({
      table: 'sto_Stock', kind: 6001, rule: 'CGRK', daysAgo: daysAgo - 5,
      values: { FOrganKey: place('柯桥兴隆布行'), FOrgan2Key: clothStore, FPayMoney: 0, FOtherMoney: 0, FTotalNum02: 6 },
    }, 'sto_StockList', cloth.slice(0, 3), cost, { FNum02: 2, FExRatio: 1, FuseUnit: '米' })
  }
  rowBill({ table: 'sto_Stock', kind: 3904, rule: 'WPCGTHD', daysAgo: 40, values: { FOrganKey: place('平湖佳美制衣'), FOrgan1Key: main } },
    'sto_StockList', base.styles.slice(4, 5), cost)
  rowBill({
    table: 'sto_Stock', kind: 6002, rule: 'CGTHD', daysAgo: 38,
    values: { FOrganKey: place('柯桥兴隆布行'), FOrgan1Key: clothStore, FRecvMoney: 0, FOtherMoney: 0, FTotalNum02: 1 },
  }, 'sto_StockList', cloth.slice(0, 1), cost, { FNum02: 1, FExRatio: 1, FuseUnit: '米' })

  // Half of each order is delivered; the rest stays open.
  for (const [index, order] of orders.entries()) {
    // Rounded up, so 5 ordered pieces give 3 delivered and 2 open. An order has at least 4 in a
    // cell, so at least 2 stay open in each.
    const lines = order.lines.map((line) => ({
      ...line, quantities: line.quantities.map((each) => ({ ...each, count: Math.ceil(each.count / 2) })),
    }))
    // Six days after its order: the first was placed 80 days ago and is delivered 74 days ago. The
    // order key goes into FSoFormKey of the rows and cells, which ties the two bills together.
    gridBill({
      table: 'sto_Stock', kind: 1003, rule: 'khfhd', daysAgo: 74 - index * 9,
      values: { ...contact(order.customer), FOrgan1Key: main, FOrgan2Key: order.customer, FRecvMoney: 0, FLinkMan: '', FTel: '' },
    }, lines, { ...grid, order: order.key })
  }
  for (const [index, daysAgo] of [66, 52, 41, 29, 17, 6, 2, 0, 0].entries()) {
    const customer = pick(base.customers)
    const lines = someLines(wholesale, 1, 6)
    // The first, fourth and seventh sale are paid in full at once, with the same total that
    // gridBill computes. Only these get a settlement row.
    const paid = index % 3 === 0 ? totals(lines).FTotalMoney : 0
    const key = gridBill({
      table: 'sto_Stock', kind: 1003, rule: 'khfhd', daysAgo, state: index === 8 ? 0 : 1,
      values: { ...contact(customer), FOrgan1Key: main, FOrgan2Key: customer, FRecvMoney: paid, FRecvAccKey: place('微信收款') },
    }, lines, grid)
    if (paid) writer.add('com_SettleList', { FMasterKey: key, FOrganKey: place('微信收款'), FMoney: paid, FRemark: '' })
  }
  for (const [index, daysAgo] of [50, 27, 8, 0].entries()) {
    const customer = base.customers[index]
    gridBill({
      table: 'sto_Stock', kind: 1004, rule: 'khthd', daysAgo,
      values: { ...contact(customer), FOrgan1Key: customer, FOrgan2Key: main, FPayMoney: 0 },
    }, someLines(wholesale, 0, 1, 1), grid)
  }
  for (const [index, daysAgo] of [48, 19, 4].entries()) {
    const customer = base.customers[5 + index]
    rowBill({
      table: 'sto_Stock', kind: 3923, rule: 'WPXSD', daysAgo, state: index === 2 ? 0 : 1,
      values: { ...contact(customer), FOrgan1Key: main, FOrgan2Key: customer, FRecvMoney: 0 },
    }, 'sto_StockList', base.styles.slice(index, index + 2), wholesale, { FOriginalPrice: 0, FDiscount: 10 })
    rowBill({
      table: 'sto_Stock', kind: 6020, rule: 'SCH', daysAgo: daysAgo + 1,
      values: { ...contact(customer), FOrgan1Key: clothStore, FOrgan2Key: customer, FRecvMoney: 0, FTotalNum02: 2 },
    }, 'sto_StockList', cloth.slice(index, index + 2), wholesale, { FNum02: 1, FExRatio: 1, FuseUnit: '米' })
  }
  // The same customer bought the first style and the first cloth in the loop above, so both
  // returns have a sale before them.
  const returning = base.customers[5]
  rowBill({
    table: 'sto_Stock', kind: 3924, rule: 'STH', daysAgo: 15,
    values: { ...contact(returning), FOrgan1Key: returning, FOrgan2Key: main, FPayMoney: 0 },
  }, 'sto_StockList', base.styles.slice(0, 1), wholesale)
  rowBill({
    table: 'sto_Stock', kind: 6021, rule: 'STH', daysAgo: 14,
    values: { ...contact(returning), FOrgan1Key: returning, FOrgan2Key: clothStore, FRecvMoney: 0, FTotalNum02: 1 },
  }, 'sto_StockList', cloth.slice(0, 1), wholesale, { FNum02: 1, FExRatio: 1, FuseUnit: '米' })

  // Inside the house: transfers, counts, the finishing workshop.
  for (const [index, daysAgo] of [55, 21, 1].entries()) {
    gridBill({
      table: 'sto_Stock', kind: 1127, rule: 'CPDBD', daysAgo, state: index === 2 ? 0 : 1, values: { FOrgan1Key: main, FOrgan2Key: shop },
    }, someLines(cost, 2, 6), grid)
  }
  rowBill({ table: 'sto_Stock', kind: 3905, rule: 'WPDBD', daysAgo: 18, values: { FOrgan1Key: main, FOrgan2Key: shop } },
    'sto_StockList', base.styles.slice(8, 10), cost)
  // Quantities from -2 to 2: a count can find pieces missing as well as too many.
  gridBill({ table: 'sto_Stock', kind: 1124, rule: 'CPSYD', daysAgo: 12, values: { FOrgan2Key: main } }, someLines(cost, -2, 2, 1), grid)
  rowBill({ table: 'sto_Stock', kind: 3907, rule: 'WPSYD', daysAgo: 11, values: { FOrgan2Key: clothStore } },
    'sto_StockList', cloth.slice(3, 4), cost)
  const finishing = place('尾段车间')
  // mak_StockList changes its part. It holds the style rows of this bill, the cells of the next
  // one and the plain rows of the two after that. FTypeIndex is 1 for the grid editions and 2 for
  // the row editions.
  gridBill({ table: 'mak_Stock', kind: 890002, rule: 'WDRK', daysAgo: 23, values: { FTypeIndex: 1, FOrganKey: finishing, FOrgan2Key: main } },
    someLines(cost, 4, 9, 2), { cells: 'mak_StockList_KHNew', styles: 'mak_StockList' })
  gridBill({ table: 'mak_Stock', kind: 890003, rule: 'WDFX', daysAgo: 22, values: { FTypeIndex: 1, FOrganKey: finishing, FOrgan1Key: main } },
    someLines(cost, 1, 2, 1), { cells: 'mak_StockList', styles: 'mak_StockList_KH' })
  rowBill({ table: 'mak_Stock', kind: 890002, rule: 'WDRK', daysAgo: 13, values: { FTypeIndex: 2, FOrganKey: finishing, FOrgan2Key: main } },
    'mak_StockList', base.styles.slice(2, 4), cost, { FWJNum: 0 })
  rowBill({ table: 'mak_Stock', kind: 890003, rule: 'WDFX', daysAgo: 9, values: { FTypeIndex: 2, FOrganKey: finishing, FOrgan1Key: main } },
    'mak_StockList', base.styles.slice(2, 3), cost, { FTempText01: '二等品' })

  // Money.
  const bank = place('中行对公')
  // Writes a money bill with a single line, so the header total and the line are the same amount.
  // The account is the bank unless the values name another FOrgan3Key.
  const finance = (kind: number, rule: string, daysAgo: number, FMoney: number, values: Values, FItemName: string, state: 0 | 1 = 1) => {
    const member = seller()
    const FFormKey = head({
      table: 'fin_Finance', kind, rule, daysAgo, state,
      values: { FOrgan3Key: bank, FTotalMoney: FMoney, FTRMan: member.name, FTRManKey: member.key, ...values },
    })
    writer.add('fin_FinanceList', { FFormKey, FItemName, FItemType: kind === 5008 ? undefined : '货款', FMoney, FRemark: '' })
  }
  for (const [index, daysAgo] of [72, 58, 44, 32, 24, 16, 7, 0].entries()) {
    // Receipts run from 1500 to 5400 in steps of 100; the last one, from today, is still new.
    const values = { FOrgan1Key: base.customers[index], FOddMoney: 0, FHandlerKey: staff[1]?.key }
    finance(5001, 'SKD', daysAgo, 1500 + writer.below(40) * 100, values, '货款', index === 7 ? 0 : 1)
  }
  finance(5008, 'QTYSK', 26, 300, { FOrganKey: base.customers[2], FHandlerKey: staff[1]?.key }, '运费')
  for (const [index, daysAgo] of [65, 36, 5].entries()) {
    finance(5000, 'FKD', daysAgo, 2000 + writer.below(30) * 100, {
      FOrgan2Key: place(index === 1 ? '余杭巧手制衣' : '柯桥兴隆布行'), FText01: '货款',
    }, index === 1 ? '加工费' : '货款')
  }
  finance(5007, 'QTYFK', 28, 450, { FOrganKey: place('柯桥兴隆布行') }, '运费')
  for (const [daysAgo, money, item] of [[61, 12000, '房租'], [31, 2380, '水电费'], [3, 46000, '工资']] as const) {
    finance(5002, 'XJYHFYD', daysAgo, money, {}, item)
  }
  // Cash drawn from the bank: the bank stays in FOrgan3Key and the cash account stands in
  // FOrgan2Key.
  finance(5004, 'XJYHCCD', 34, 5000, { FOrgan2Key: place('现金') }, '货款')

  // What was cut for sewing, somewhat more than came in.
  for (const [index, style] of base.styles.entries()) {
    // The local calendar day is put into Date.UTC because toISOString writes UTC; a local midnight
    // could come out as the day before. The styles follow at five days' distance, from 88 days
    // ago.
    const date = new Date(Date.UTC(today.getFullYear(), today.getMonth(), today.getDate() - 88 + index * 5)).toISOString()
    for (const FColorKey of style.colors) {
      for (const FSizeKey of base.sizes) {
        writer.add('mak_Cutting', {
          FOrganKey: place('一号车间'), FBedOrder: String(index + 1), FMaterialKey: style.key, FColorKey, FSizeKey,
          FNum: 40 + writer.below(30), FFormDate: `${date.slice(0, 10)} 10:00:00`,
        })
      }
    }
  }
  // Must stay behind the last call of head. The khfhd rule has numbered 8 deliveries and 9 sales
  // by now, so it continues at 18.
  for (const [rule, count] of counts) writer.continueRule(rule, count + 1)
}
