import { debtRed } from '../header/fields'
import type { TextField } from '../header/types'
import { textOf } from '../header/values'
import type { Check } from '../types'

const onlyNegative = '抹零金额只支持负数'
const isWrong = (text: string) => text !== '' && !(Number(text) <= 0)

export const otherMoney: TextField = {
  as: 'amount',
  id: 'otherMoney',
  label: '其他金额',
  more: true,
  from: 'FOtherMoney',
  printedAs: 'OtherMoney',
}

/** The odd amount that a customer needn't pay. */
export const oddMoney: TextField = {
  as: 'amount',
  id: 'oddMoney',
  label: '抹零金额',
  more: true,
  labelTone: debtRed,
  from: 'FOddMoney',
  asNumber: true,
  // The keyboard for decimals has no minus on some phones.
  keys: 'text',
  typing: (text) => (text !== '-' && isWrong(text) ? onlyNegative : undefined),
}

export const oddMoneyIsNegative: Check = (bill) => (isWrong(textOf(bill, oddMoney) ?? '') ? onlyNegative : undefined)
