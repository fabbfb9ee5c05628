import { chooseOne } from '@/components/sheets'
import { party, pickParty } from '../header/fields'
import type { Named, PartyField } from '../header/types'
import { perBill } from '../perBill'
import type { Bill } from '../types'

const reload = '重载新价格'
const empty = '清空明细'
const explained = [
  `1."${reload}"将在单据中重载价格 .`,
  `2."${empty}"将清空当前单据明细    .`,
  `3."取消"将不进行任何操作                .`,
].join('\n')

const id = 'customer'
const picker = { route: '/pages-devovi/base/customer', event: 'customerData' } as const

/** The user's answer to what becomes of the lines when another customer is chosen. */
const wishOf = perBill((): { answer?: string } => ({}))

interface Declared {
  from: PartyField['from']
  /** Whether a change asks first what becomes of the lines. */
  asks: (bill: Bill) => boolean
  /** The customer has been chosen. `reloads` is true when the user wants the lines to have his prices. */
  changed: (bill: Bill, reloads: boolean, former: Named) => void
}

/** A customer whose prices the lines have. */
export function pricedCustomer({ from, asks, changed }: Declared): PartyField {
  async function choose(bill: Bill): Promise<Named | undefined> {
    const wish = wishOf(bill)
    wish.answer = undefined
    if (asks(bill)) {
      const answers = [reload, empty]
      wish.answer = answers[(await chooseOne(answers, { title: explained })) ?? -1]
      if (!wish.answer) return undefined
    }
    return pickParty({ ...picker, option: wish.answer === reload ? { upModelMoney: true } : {} })
  }

  function chosen(bill: Bill, field: PartyField, former: Named): void {
    if (field.id !== id) return
    const { answer } = wishOf(bill)
    if (answer === empty) bill.lines.removeAll()
    changed(bill, answer === reload, former)
  }

  const standard = { type: 'customer', stem: 'FOrgan' }
  const field = party({ id, label: '客户', picker, wide: true, from, standard, printedAs: 'FClientName' })
  return { ...field, choose, extra: { chosen } }
}
