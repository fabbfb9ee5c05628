import type { Check } from '../types'
import { debtRed } from './fields'
import type { TextField } from './types'
import { textOf } from './values'

const onlyNegative = '抹零金额只支持负数'
const isWrong = (text: string) => text !== '' && !(Number(text) <= 0)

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
