import { reactive } from 'vue'
import { query } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import { quoted } from '@/utils/sql'
import type { Bill, Field } from '../types'

const nothing = { FSqMoney: 0, FBqMoney: 0, FQmMoney: 0, FAccName: '', known: true }

const word = (money: number) => (money < 0 ? '结余' : money > 0 ? '结欠' : '结清')
const colour = (money: number) => (money < 0 ? '#409eff' : money > 0 ? '#dc1a1a' : '#67c23a')

/** What the customer owes before and after this bill. Some bills are asked about under another kind's number. */
export function customerBalance(billKind?: string) {
  const balance = reactive({ ...nothing })
  let customer = ''
  let newest = 0

  async function refresh({ data, kind }: Bill): Promise<void> {
    const own = ++newest
    const key = data.parties.customer!.key
    // Never another customer's debts, however long the answer takes.
    if (key !== customer) Object.assign(balance, nothing, { known: !key })
    customer = key
    if (!key) return
    const rows = await query('GetOrganEndMoney.sql', 'IPHONE_Bill', {
      $rep_OrganKey$: quoted(key),
      $rep_BillKind$: billKind ?? kind.kind,
      $rep_FormKey$: quoted(data.formKey),
      $rep_EditState$: data.stored ? 1 : 0,
    }).catch(() => undefined)
    if (!rows || own !== newest) return
    balance.known = true
    const [row] = rows
    if (!row) return
    const { FSqMoney, FBqMoney, FQmMoney, FAccName } = row
    Object.assign(balance, { FSqMoney: toNumber(FSqMoney), FBqMoney: toNumber(FBqMoney), FQmMoney: toNumber(FQmMoney) })
    balance.FAccName = String(FAccName ?? '')
  }

  /** Until the answer is there, and without one, the debt is not nothing but unknown. */
  const shown = (money: number) => (balance.known ? money : '—')

  const signed = (id: string, when: string, column: 'FSqMoney' | 'FQmMoney'): Field => ({
    id,
    as: 'shown',
    label: () => when + (balance.known ? word(balance[column]) : '余额'),
    labelTone: () => (balance.known ? colour(balance[column]) : undefined),
    show: () => shown(balance[column]),
  })

  const fields: Field[] = [
    signed('before', '上单', 'FSqMoney'),
    { id: 'thisBill', as: 'shown', label: '本单金额', required: true, show: () => shown(balance.FBqMoney) },
    signed('after', '期末', 'FQmMoney'),
  ]

  const printed = () => ({
    NowArrears: shown(balance.FBqMoney),
    LastArrears: shown(balance.FSqMoney),
    FinalArrears: shown(balance.FQmMoney),
    PayUser: balance.FAccName,
  })

  return { refresh, fields, printed }
}
