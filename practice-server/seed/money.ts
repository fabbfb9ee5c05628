/*
 * Writes the money bills: receipts, charges to customers, payments, debts to suppliers, expenses
 * and deposits. Each kind has a small helper that builds the head and hands it with the lines to
 * moneyBill, which adds up the total, writes the head and then puts the lines under its key. The
 * helpers differ mainly in which FOrgan column names the partner, and they leave the state
 * undefined unless a bill is to have state 0.
 */
import type { Books, Kind } from './books'
import { kinds } from './kinds'
import type { Values } from './writer'

/** Cashier and accountant. Only the office enters them: phones show them. */
export const bookkeepers = { FMan01: '孙浩', FMan02: '周桂芳' }

/**
 * FMoney is narrowed to a number, as Values would also allow text or undefined, which can't be
 * summed.
 */
interface MoneyLine extends Values {
  FMoney: number
}

const line = (FItemName: string, FMoney: number, FRemark = ''): MoneyLine => ({ FItemName, FMoney, FRemark })

/** A bill of amounts, paid into or from the main bank account unless its values name another. */
export function moneyBill(
  books: Books,
  kind: Kind,
  daysAgo: number,
  lines: MoneyLine[],
  values: Values,
  state?: 0 | 1,
) {
  // toFixed drops the binary remainder that adding decimals can leave, as in 0.1 + 0.2.
  const FTotalMoney = Number(lines.reduce((sum, { FMoney }) => sum + FMoney, 0).toFixed(2))
  // The order of the spreads decides: values come last, so a deposit can put its source account
  // into FOrgan3Key and a receipt can name 微信收款.
  const head = { FOrgan3Key: books.place('中行对公'), FTotalMoney, ...bookkeepers, ...values }
  const FFormKey = books.head(kind, daysAgo, head, state)
  for (const each of lines) books.writer.add(kind.lines, { FFormKey, ...each })
}

/** Receipts, payments, expenses and deposit slips; the newest of each kind is still to be audited. */
export function fillMoney(books: Books): void {
  fillIncome(books)
  fillPayments(books)
  fillExpenses(books)
}

function staff(books: Books): Values {
  const { staff } = books.base
  // The seller varies among staff 1 to 3, while the handler is staff 1 each time.
  const seller = books.pick(staff.slice(1, 4))
  return { FTRMan: seller.name, FTRManKey: seller.key, FHandlerKey: staff[1]?.key }
}

/**
 * Copies the lines with FItemType added; charges and deposits go without it.
 */
const ofNature = (FItemType: string, ...lines: MoneyLine[]) => lines.map((each) => ({ ...each, FItemType }))

function fillIncome(books: Books): void {
  const { customers } = books.base
  const receipt = (daysAgo: number, customer: number, lines: MoneyLine[], values: Values = {}, state?: 0) => {
    // values override the defaults, which is how the receipt of four days ago gets its FOddMoney
    // of -6. Its total stays the plain sum of the lines, 4200 + 86.5 + 1000 = 5286.5.
    const head = { FOrgan1Key: customers[customer], FOddMoney: 0, ...staff(books), ...values }
    moneyBill(books, kinds.receipt, daysAgo, ofNature('转账', ...lines), head, state)
  }
  // Customers 0 to 7 pay in turn, from 72 days ago until today, each between 1500 and 5400.
  for (const [customer, daysAgo] of [72, 58, 44, 32, 24, 16, 7, 0].entries()) {
    receipt(daysAgo, customer, [line('货款', 1500 + books.writer.below(40) * 100)])
  }
  receipt(4, 0, [line('货款', 4200, '上月货款'), line('运费', 86.5, '代垫运费'), line('定金', 1000, '秋装订货')], {
    FOddMoney: -6,
    FRemark: '月结对账后付款',
  })
  receipt(0, 1, [line('货款', 800, '补尾款'), line('定金', 500)], { FOrgan3Key: books.place('微信收款') }, 0)

  const charge = (daysAgo: number, customer: number, lines: MoneyLine[], FRemark: string, state?: 0) => {
    const head = { FOrganKey: customers[customer], FRemark, ...staff(books) }
    moneyBill(books, kinds.otherReceivable, daysAgo, lines, head, state)
  }
  charge(26, 2, [line('运费', 300)], '')
  charge(5, 3, [line('运费', 120, '加急快递'), line('加工费', 260, '换吊牌')], '随下次货款一起结')
  charge(1, 0, [line('运费', 45.5, '退货运费')], '', 0)
}

function fillPayments(books: Books): void {
  const [weaver, factory] = [books.place('柯桥兴隆布行'), books.place('余杭巧手制衣')]
  const pay = (daysAgo: number, FOrgan2Key: string | undefined, lines: MoneyLine[], FRemark = '', state?: 0) => {
    const head = { FOrgan2Key, FText01: '货款', FRemark, ...staff(books) }
    moneyBill(books, kinds.payment, daysAgo, ofNature('转账', ...lines), head, state)
  }
  for (const daysAgo of [65, 36]) pay(daysAgo, weaver, [line('货款', 2000 + books.writer.below(30) * 100)])
  pay(30, factory, [line('加工费', 3600)])
  pay(5, weaver, [line('货款', 3000, '汗布尾款'), line('运费', 180, '柯桥到杭州')], '对账单已核')
  pay(1, factory, [line('加工费', 2400, '卫衣'), line('加工费', 1350.8, '连衣裙')], '等老板签字', 0)

  const owe = (daysAgo: number, FOrganKey: string | undefined, lines: MoneyLine[], FRemark = '', state?: 0) => {
    // The creditor stands in FOrganKey here, whereas a payment names its receiver in FOrgan2Key.
    const head = { FOrganKey, FRemark, ...staff(books) }
    moneyBill(books, kinds.otherPayable, daysAgo, ofNature('月结', ...lines), head, state)
  }
  owe(28, weaver, [line('运费', 450)])
  owe(6, factory, [line('加工费', 380, '返工补贴'), line('运费', 60, '送货上门')], '与加工费一起结')
  owe(2, weaver, [line('运费', 95, '样布快递')], '', 0)
}

function fillExpenses(books: Books): void {
  const spend = (daysAgo: number, partner: string, lines: MoneyLine[], FRemark = '', state?: 0) => {
    const head = { FOrgan4Key: books.place(partner), FRemark }
    moneyBill(books, kinds.expense, daysAgo, ofNature('日常', ...lines), head, state)
  }
  spend(61, '海宁经编厂', [line('房租', 12000, '面料仓一季度')])
  spend(31, '海宁经编厂', [line('水电费', 2380)])
  spend(3, '余杭巧手制衣', [line('工资', 46000, '借调车工'), line('水电费', 860.4, '宿舍')], '旺季借调')
  spend(0, '绍兴恒达纺织', [line('运费', 150, '取样'), line('运费', 38, '退样')], '', 0)

  const move = (daysAgo: number, from: string, to: string, lines: MoneyLine[], FRemark = '', state?: 0) => {
    // Money moves from FOrgan3Key to FOrgan2Key. The slip of four days ago has two lines, so its
    // head carries 3000 + 1500 = 4500.
    const head = { FOrgan3Key: books.place(from), FOrgan2Key: books.place(to), FRemark }
    moneyBill(books, kinds.deposit, daysAgo, lines, head, state)
  }
  const amount = (FMoney: number, FRemark: string) => ({ FMoney, FRemark })
  move(34, '中行对公', '现金', [amount(5000, '备用金')])
  move(4, '微信收款', '杭银对公', [amount(3000, '上午提现'), amount(1500, '下午提现')], '每周提现')
  move(1, '现金', '中行对公', [amount(2000, '档口现金')], '', 0)
}
