import { chooseOne } from '@/components/sheets'
import { goodsOf } from '../goods'
import { party, pickParty } from '../header/fields'
import type { Named, PartyField } from '../header/types'
import { partyOf } from '../header/values'
import { perBill } from '../perBill'
import type { Bill } from '../types'

const reload = '重载新价格'
const empty = '清空明细'
const explained = [
  `1."${reload}"将在单据中重载价格 .`,
  `2."${empty}"将清空当前单据明细    .`,
  `3."取消"将不进行任何操作                .`,
].join('\n')

const picker = { route: '/pages-devovi/base/customer', event: 'customerData' } as const

/** What becomes of the goods once another customer is chosen. */
const wishOf = perBill((): { answer?: string } => ({}))

/** Goods entered for another customer have his prices, so a change on a bill with goods asks first. */
async function choose(bill: Bill): Promise<Named | undefined> {
  const wish = wishOf(bill)
  wish.answer = undefined
  if (bill.data.begunHere && bill.lines.count) {
    const answers = [reload, empty]
    wish.answer = answers[(await chooseOne(answers, { title: explained })) ?? -1]
    if (!wish.answer) return undefined
  }
  return pickParty({ ...picker, option: wish.answer === reload ? { upModelMoney: true } : {} })
}

function chosen(bill: Bill, { id }: PartyField): void {
  if (id !== customer.id) return
  const lines = goodsOf(bill)
  const { answer } = wishOf(bill)
  if (answer === empty) lines.removeAll()
  lines.unlinkOrders()
  if (answer === reload) void lines.reprice()
}

/** The customer of a sales bill. */
export const customer: PartyField = {
  ...party({
    id: 'customer',
    label: '客户',
    picker,
    wide: true,
    from: { key: 'FOrganKey', name: 'FKHName' },
    standard: { type: 'customer', stem: 'FOrgan' },
    printedAs: 'FClientName',
    extra: { chosen },
  }),
  choose,
}

export const customerOf = (bill: Bill) => partyOf(bill, customer)
