/*
 * Builds the header part that bills with a customer spread into their declaration: the fields of
 * both panes, the totals and the checks. The caller gives its own customer, store and money
 * fields, and those of the second pane.
 */
import { balance, type BalanceQuery } from '../header/balance'
import { date, need, number, remark, state } from '../header/fields'
import { oddMoneyIsNegative } from '../header/oddMoney'
import { quantity } from '../header/totals'
import type { HeaderField, PartyField, TextField, Total } from '../header/types'
import type { BillDeclaration } from '../types'

export const otherMoney: TextField = {
  as: 'amount',
  id: 'otherMoney',
  label: '其他金额',
  more: true,
  from: 'FOtherMoney',
  printedAs: 'OtherMoney',
}

interface Sales {
  customer: PartyField
  store: PartyField
  money: Total
  balance?: BalanceQuery
  /** The second pane, before the remark. */
  more: readonly HeaderField[]
}

/** The first pane is alike on all bills with a customer; the second is theirs. */
export function salesHeader({ customer, store, money, more, ...sales }: Sales) {
  const { before, thisBill, after } = balance(customer, sales.balance)
  const first = [customer, state, store, number, quantity, money, date, before, thisBill, after]
  // The balance fields end the first pane and the remark ends the second. The remark is copied to
  // set more, so the shared field stays unchanged.
  return {
    header: [...first, ...more, { ...remark, more: true }],
    totals: [quantity, money],
    checks: [need(customer, '请选择客户'), need(store, '请选择仓库'), oddMoneyIsNegative],
  } satisfies Partial<BillDeclaration>
}
