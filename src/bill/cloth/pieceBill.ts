/*
 * Supplies what bills of cloth by the piece share above their lines: header fields for stores and
 * payments, the page's behaviour and the totals. `pieceBill` takes a side, whose parameter numbers
 * decide on the formula and the decimals of money. `settled` ties an amount to an account and
 * returns both with the check that a bill has to include.
 */
import { toNumber } from '@/utils/numbers'
import { accountList } from '../header/accounts'
import { listed } from '../header/fields'
import { storeField } from '../header/stores'
import type { TextField } from '../header/types'
import { partyOf, textOf } from '../header/values'
import type { Bill, BillPage, Check } from '../types'
import { decimalsBy, formulaOf, quantityDecimals, type Side } from './formulas'
import { clothPage, clothTotals } from './header'

const accounts = accountList(1000)

const amount = (field: Pick<TextField, 'id' | 'label' | 'from'>): TextField => ({
  as: 'amount',
  more: true,
  asNumber: true,
  ...field,
})

export const otherMoney = amount({ id: 'otherMoney', label: '其他金额', from: 'FOtherMoney' })

/** Goods leave FOrgan1 and arrive at FOrgan2. */
export const clothStore = (stem: 'FOrgan1' | 'FOrgan2') =>
  storeField({
    picker: { route: '/pages-devovi/select/selectStore' },
    from: { key: `${stem}Key`, name: 'FStoreName' },
    standard: { type: 'store', stem },
    printedAs: 'FStore',
  })

/** Money that is paid or received with the bill, and the account that it then needs. */
export function settled(word: '付款' | '收款', from: { key: string; name: string }) {
  // Both words use the column FRecvMoney; the account's columns come from the caller.
  const paid = amount({ id: 'paid', label: `${word}金额`, from: 'FRecvMoney' })
  // The field's mark and the check share this condition, so they can't disagree. An amount of 0
  // needs no account, while -5 does.
  const required = (bill: Bill) => toNumber(textOf(bill, paid)) !== 0
  const account = listed({ id: 'account', label: `${word}账户`, more: true, list: accounts, from, required })
  const check: Check = (bill) => (required(bill) && !partyOf(bill, account).key ? `请选择${word}账户` : undefined)
  return { paid, account, check }
}

/** How a bill of cloth by the piece behaves and what it adds up. */
export function pieceBill(side: Side) {
  const { formula, deductsPerPiece, moneyDecimals } = side.params
  const page: BillPage = {
    ...clothPage,
    params: [10002, moneyDecimals, 10006, 10007, 13201, formula, 13602, deductsPerPiece],
    // Names the formula's parameter when `formulaOf` finds no formula for its value.
    wrongParam: () => (formulaOf(side) ? undefined : formula),
    cloudPrintsWhileChanged: true,
    cloudWait: '打印中...',
  }
  // Other money counts towards the total of the bill but belongs to no line.
  const totals = clothTotals({
    quantity: { decimals: quantityDecimals },
    pieces: 'FTotalNum02',
    money: { decimals: () => decimalsBy(moneyDecimals), plus: [otherMoney] },
  })
  return { page, totals }
}
