/*
 * Supplies the finance tab as plain data: bill entries, their lists and detail screens, and the
 * ledgers under them. The helpers from entries only build objects at load time; nothing is decided
 * here. visibleMenu later drops what the edition, the hidden modules or the flags exclude, and
 * sectionSwitches reads the same flags and names for the visibility screen. A bill's create entry
 * and its list share a module number but ask for different rights, so one can be greyed while the
 * other stays usable.
 */
import type { KnownRoute } from '@/screens/routes'
import { create, green, links, pair, red, row, view, type Section } from './entries'

/**
 * The first route opens when totalShowMode is grid, the second when it is card. Both have the same
 * type, so the compiler won't notice a swapped pair. With grid, 客户总应收 opens
 * report_customer_total_income2, the route that ends in 2.
 */
const ledger = (grid: KnownRoute, card: KnownRoute) => pair('totalShowMode', grid, card)

/**
 * Sections appear in array order, so 2_2 comes before 2_1, while sectionSwitches sorts its rows by
 * flag. A hidden module removes just the entries that name it: hiding 14020701 takes 付款单 and 付款列表
 * away, but 付款明细 stays under 14020702. The block with editions [2262] drops out elsewhere without
 * touching the rest of its section; having no flag of its own, it follows show_2_2 and gets no
 * separate switch. 客户明细对账 names two modules, and hiding either one removes it.
 */
export const finance: Section[] = [
  {
    id: 'FinanceBill2',
    title: '付款与费用',
    flag: '2_2',
    setting: '付款与耗用单据',
    blocks: [
      row(
        create('付款单', 14020701, '/pages-bill/payment/add_payment', 'balance-pay'),
        create('其它应付款', 14021401, '/pages-bill/otherPayment/add_other_payment', 'bill-o'),
        red(create('费用单', 14021201, '/pages-bill/expense/add_expense', 'refund-o')),
      ),
      row(
        view('付款列表', 14020701, '/pages-bill/payment/payment'),
        view('其它应付列表', 14021401, '/pages-bill/otherPayment/other_payment'),
        red(view('费用单列表', 14021201, '/pages-bill/expense/expense')),
      ),
      row(
        view('付款明细', 14020702, '/pages-bill/payment/payment_detail'),
        view('其它应付明细', 14021402, '/pages-bill/otherPayment/other_payment_detail'),
        red(view('费用明细', 14021202, '/pages-bill/expense/expense_detail')),
      ),
      links(
        view(
          '供应商总应付',
          14011404,
          ledger('/pages/finance/report_supplier_total_give2', '/pages/finance/report_supplier_total_give'),
        ),
        view(
          '供应商明细对账',
          12025804,
          ledger('/pages/finance/report_supply_info2', '/pages/finance/report_supply_info'),
        ),
      ),
      {
        ...links(
          view('外发生产总账', 14013501, '/pages-bill/outProduction/out_production_total'),
          view('外发生产明细对账', 42440005, '/pages-bill/outProduction/out_production_detail'),
          view('二次工艺总账', 42610004, '/pages-bill/secProcess/sec_process_total'),
          view('二次工艺明细对账', 42580001, '/pages-bill/secProcess/sec_process_detail'),
        ),
        editions: [2262],
      },
    ],
  },
  {
    id: 'FinanceBill',
    title: '收款与存储',
    flag: '2_1',
    setting: '收款与费用单据',
    blocks: [
      row(
        create('收款单', 14020801, '/pages-bill/receipt/add_receipt', 'cash-back-record-o'),
        create('其它应收单', 14021501, '/pages-bill/otherReceipt/add_other_receipt', 'bill-o'),
        green(create('存储单', 14021301, '/pages-bill/storageSlip/add_storage_slip', 'gold-coin-o')),
      ),
      row(
        view('收款列表', 14020801, '/pages-bill/receipt/receipt'),
        view('其它应收列表', 14021501, '/pages-bill/otherReceipt/other_receipt'),
        green(view('存储列表', 14021301, '/pages-bill/storageSlip/storage_slip')),
      ),
      row(
        view('收款明细', 14020802, '/pages-bill/receipt/receipt_detail'),
        view('其它应收明细', 14021502, '/pages-bill/otherReceipt/other_receipt_detail'),
        green(view('存储明细', 14021302, '/pages-bill/storageSlip/storage_slip_detail')),
      ),
      links(
        view(
          '客户总应收',
          14011303,
          ledger('/pages/finance/report_customer_total_income2', '/pages/finance/report_customer_total_income'),
        ),
        view(
          '客户明细对账',
          [25020104, 22026004],
          ledger('/pages/finance/report_cloth_customer_info2', '/pages/finance/report_cloth_customer_info'),
        ),
      ),
    ],
  },
  {
    id: 'FinanceBill3',
    title: '财务管理',
    flag: '2_5',
    blocks: [
      row(
        create('银行期初', 14020101, '/pages-bill/bankPeriod/add_bank_period', 'flag-o'),
        create('往来期初', 14020401, '/pages-bill/currentPeriod/add_current_period', 'friends-o'),
      ),
      row(
        view('银行期初列表', 14020101, '/pages-bill/bankPeriod/bank_period'),
        view('往来期初列表', 14020401, '/pages-bill/currentPeriod/current_period'),
      ),
      row(
        view('银行期初明细', 14020102, '/pages-bill/bankPeriod/bank_period_detail'),
        view('往来期初明细', 14020402, '/pages-bill/currentPeriod/current_period_detail'),
      ),
      links(
        view('现金银行总账', 14011203, '/pages-bill/cashBank/cash_bank_total'),
        view('现金银行明细对账', 14011103, '/pages-bill/cashBank/cash_bank_detail'),
        view('利润报表(款成本)', [41180004, 41170004], '/pages/finance/report_profit'),
        view('销售利润报表', 41170004, '/pages/finance/report_sale_profit'),
      ),
    ],
  },
]
