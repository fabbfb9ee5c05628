import { accountList } from '../header/accounts'
import { nameOf } from '../header/columns'
import { listed, number, remark, state } from '../header/fields'
import { money as storedMoney } from '../header/totals'
import type { PartyField, ShownField, TextField, Total } from '../header/types'
import { partyOf } from '../header/values'
import { listPage } from '../patterns'
import type { BillPage, Check } from '../types'

/** Of the money bills, only receipts of money are audited as soon as they are saved. */
export const moneyPage: BillPage = { ...listPage, params: [10002, 10004, 13602], auditsAfterSave: false }

export const code: ShownField = { ...number, required: true }

/** The state where no partner stands beside it. */
export const stateAlone: ShownField = { ...state, wide: true }

/** The total is always the sum of the lines, because these bills don't test the stored one. */
export const money: Total = { ...storedMoney, stored: undefined }

export const shortRemark: TextField = { ...remark, label: '备注' }

export const accounts = accountList(1000)

/** The account that the money comes from or goes to. */
export const account = (label: string, more?: Partial<PartyField> & { presetsFirst?: true }) =>
  listed({ id: 'account', label, required: true, list: accounts, from: { key: 'FOrgan3Key' }, ...more })

/** If the stored account is no longer in the list, the user must choose another. */
export const needAccount =
  (field: PartyField, text: string): Check =>
  (bill) =>
    partyOf(bill, field).name ? undefined : text

export const salesmanColumns = (field: PartyField) => ({
  FTRMan: { onceChosen: nameOf(field) },
  FTRManKey: { onceChosen: field },
})
