import type { Check, Field } from '../types'

const onlyNegative = '抹零金额只支持负数'
const isWrong = (text: string) => text !== '' && !(Number(text) <= 0)

export const otherMoney = (asNumber?: true): Field => ({
  id: 'otherMoney',
  label: '其他金额',
  as: 'decimal',
  more: true,
  column: 'FOtherMoney',
  asNumber,
})

/** The odd amount that a customer needn't pay. */
export const oddMoney: Field = {
  id: 'oddMoney',
  label: '抹零金额',
  // The keyboard for decimals has no minus on some phones.
  as: 'text',
  more: true,
  required: true,
  column: 'FOddMoney',
  asNumber: true,
  typing: (text) => (text !== '-' && isWrong(text) ? onlyNegative : undefined),
}

export const oddMoneyIsNegative: Check = ({ data }) => (isWrong(data.texts.oddMoney ?? '') ? onlyNegative : undefined)
