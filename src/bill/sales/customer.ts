import { chooseOne } from '@/components/sheets'
import { party, pickParty } from '../header/fields'
import type { GoodsLines } from '../goods/types'
import type { Bill, Field, Party } from '../types'

const reload = '重载新价格'
const empty = '清空明细'
const explained = [
  `1."${reload}"将在单据中重载价格 .`,
  `2."${empty}"将清空当前单据明细    .`,
  `3."取消"将不进行任何操作                .`,
].join('\n')

const picker = { picker: '/pages-devovi/base/customer', event: 'customerData' }

/**
 * The customer of a sales bill. Goods entered for another customer have his prices, so a change on a bill with
 * goods first asks what becomes of them.
 */
export function customerField(nameColumn: string, chosen: (bill: Bill) => void): Field {
  /** What becomes of the goods once another customer is chosen. */
  let answer: string | undefined

  async function choose(bill: Bill): Promise<Party | undefined> {
    answer = undefined
    if (bill.data.begunHere && bill.lines.count) {
      const answers = [reload, empty]
      answer = answers[(await chooseOne(answers, { title: explained })) ?? -1]
      if (!answer) return undefined
    }
    return pickParty(picker.picker, picker.event, answer === reload ? { upModelMoney: true } : {})
  }

  return party('customer', '客户', {
    ...picker,
    wide: true,
    column: 'FOrganKey',
    from: 'FOrganKey',
    names: { name: nameColumn },
    standard: { type: 'customer', stem: 'FOrgan' },
    choose,
    chosen(bill) {
      const lines = bill.lines as GoodsLines
      if (answer === empty) lines.removeAll()
      lines.unlinkOrders()
      if (answer === reload) void lines.reprice()
      chosen(bill)
    },
  })
}
