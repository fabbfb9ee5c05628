/*
 * Keeps what the server says a customer owes and offers it both as fields of the bill and as
 * values for printing. `refresh` writes the answer into one reactive object; the fields and
 * `printed` read it only when called, so they follow each new answer. Each call of
 * `customerBalance` has its own figures and its own remembered customer.
 */
import { reactive } from 'vue'
import { getCommData } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import { quoted } from '@/utils/sql'
import type { Bill, Field } from '../types'

const nothing = { FSqMoney: 0, FBqMoney: 0, FQmMoney: 0, FAccName: '' }

const word = (money: number) => (money < 0 ? '结余' : money > 0 ? '结欠' : '结清')
const colour = (money: number) => (money < 0 ? '#409eff' : money > 0 ? '#dc1a1a' : '#67c23a')

/** What the customer owes before and after this bill. Some bills are asked about under another kind's number. */
export function customerBalance(billKind?: string) {
  const balance = reactive({ ...nothing })
  // Key of the customer asked about last. An answer for any other key is dropped.
  let customer = ''

  async function refresh({ data, kind }: Bill): Promise<void> {
    const key = data.parties.customer!.key
    // Never another customer's debts, however long the answer takes.
    if (key !== customer) Object.assign(balance, nothing)
    // Set before the question goes out, so that an answer still on its way for the former customer
    // no longer matches. With no customer, the figures are already cleared and nothing is asked.
    customer = key
    if (!key) return
    const reply = await getCommData({
      response: 'json',
      list: [
        {
          id: 'main',
          sql: {
            file: 'GetOrganEndMoney.sql',
            type: 'IPHONE_Bill',
            rep_params: {
              $rep_OrganKey$: quoted(key),
              $rep_BillKind$: billKind ?? kind.kind,
              $rep_FormKey$: quoted(data.formKey),
              $rep_EditState$: data.stored ? 1 : 0,
            },
          },
        },
      ],
    }).catch(() => undefined)
    const row = reply?.main.total ? reply.main.rows[0] : undefined
    // After a failure or an empty reply, figures already shown for the same customer stay.
    if (!row || key !== customer) return
    const { FSqMoney, FBqMoney, FQmMoney, FAccName } = row
    Object.assign(balance, { FSqMoney: toNumber(FSqMoney), FBqMoney: toNumber(FBqMoney), FQmMoney: toNumber(FQmMoney) })
    balance.FAccName = String(FAccName ?? '')
  }

  // Word and colour follow the sign: 120 before this bill reads 上单结欠 in red, -120 reads 上单结余 in
  // blue, and 0 reads 上单结清 in green.
  const signed = (id: string, when: string, column: 'FSqMoney' | 'FQmMoney'): Field => ({
    id,
    as: 'shown',
    label: () => when + word(balance[column]),
    labelTone: () => colour(balance[column]),
    show: () => balance[column],
  })

  const fields: Field[] = [
    signed('before', '上单', 'FSqMoney'),
    { id: 'thisBill', as: 'shown', label: '本单金额', required: true, show: () => balance.FBqMoney },
    signed('after', '期末', 'FQmMoney'),
  ]

  const printed = () => ({
    NowArrears: balance.FBqMoney,
    LastArrears: balance.FSqMoney,
    FinalArrears: balance.FQmMoney,
    PayUser: balance.FAccName,
  })

  return { refresh, fields, printed }
}
