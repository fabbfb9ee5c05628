import { shallowRef } from 'vue'
import { query } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import { quoted } from '@/utils/sql'
import { perBill } from '../perBill'
import type { Bill, Extra } from '../types'
import { debtRed } from './fields'
import type { PartyField, ShownField } from './types'
import { partyOf } from './values'

interface Figures {
  before: number
  thisBill: number
  after: number
  account: string
}

const nothing: Figures = { before: 0, thisBill: 0, after: 0, account: '' }

const word = (money: number) => (money < 0 ? '结余' : money > 0 ? '结欠' : '结清')
const colour = (money: number) => (money < 0 ? '#409eff' : money > 0 ? debtRed() : '#67c23a')

export interface BalanceQuery {
  /** The kind of bill that the question names, where that isn't the bill's own. */
  kind?: string
  /** The question says whether the bill is stored, as a number and not as a text. */
  numeric?: true
}

/**
 * What a partner owes, or is owed, before and after this bill. A header takes the fields that it shows; a bill that
 * only prints the figures takes the extra.
 */
export function balance(partner: PartyField, asked: BalanceQuery = {}) {
  const stateOf = perBill(() => ({
    answer: shallowRef<{ subject: string; figures: Figures }>(),
    newest: 0,
    asked: Promise.resolve(),
  }))

  /** Names the partner and the bill to which an answer belongs. */
  const subjectOf = (bill: Bill) => `${bill.data.formKey} ${partyOf(bill, partner).key}`

  const refresh = (bill: Bill) => (stateOf(bill).asked = read(bill))

  async function read(bill: Bill): Promise<void> {
    const { data, kind, signal } = bill
    const state = stateOf(bill)
    const own = ++state.newest
    const { key } = partyOf(bill, partner)
    const subject = subjectOf(bill)
    // Figures from before a save must not stay on the screen, however long the answer takes.
    state.answer.value = undefined
    if (!key) return
    const params = {
      $rep_OrganKey$: quoted(key),
      $rep_BillKind$: asked.kind ?? kind.kind,
      $rep_FormKey$: quoted(data.formKey),
      $rep_EditState$: (asked.numeric ? Number : String)(data.stored ? 1 : 0),
    }
    const rows = await query('GetOrganEndMoney.sql', 'IPHONE_Bill', params, { signal }).catch(() => undefined)
    if (!rows || own !== state.newest) return
    const [row] = rows
    console.log('客户欠款信息', row)
    const figures = row && {
      before: toNumber(row.FSqMoney),
      thisBill: toNumber(row.FBqMoney),
      after: toNumber(row.FQmMoney),
      account: String(row.FAccName ?? ''),
    }
    state.answer.value = { subject, figures: figures ?? nothing }
  }

  /** The debt is unknown, not 0, until the answer comes or if it never does. */
  function figuresOf(bill: Bill): Figures | undefined {
    if (!partyOf(bill, partner).key) return bill.data.mode === 'unknown' ? undefined : nothing
    const answer = stateOf(bill).answer.value
    return answer?.subject === subjectOf(bill) ? answer.figures : undefined
  }
  const shown = (figure: keyof Figures) => (bill: Bill) => figuresOf(bill)?.[figure] ?? '—'

  const extra: Extra = {
    refresh: (bill) => void refresh(bill),
    chosen: (bill, { id }) => void (id === partner.id && refresh(bill)),
    printed: (bill) => ({
      NowArrears: shown('thisBill')(bill),
      LastArrears: shown('before')(bill),
      FinalArrears: shown('after')(bill),
      PayUser: figuresOf(bill)?.account ?? '',
    }),
    late: (bill) => ({
      keys: ['NowArrears', 'LastArrears', 'FinalArrears', 'PayUser'],
      async arrive() {
        await stateOf(bill).asked
        if (!figuresOf(bill)) await refresh(bill)
        return !!figuresOf(bill)
      },
    }),
  }

  const figure = (id: keyof Figures, label: ShownField['label']): ShownField => ({
    as: 'shown',
    id,
    label,
    show: shown(id),
    extra,
  })

  function signed(id: 'before' | 'after', when: string): ShownField {
    const told = (bill: Bill, tell: (money: number) => string) => {
      const figures = figuresOf(bill)
      return figures && tell(figures[id])
    }
    return { ...figure(id, (bill) => when + (told(bill, word) ?? '余额')), labelTone: (bill) => told(bill, colour) }
  }

  const thisBill: ShownField = { ...figure('thisBill', '本单金额'), labelTone: debtRed }
  const closing: ShownField = { ...figure('after', '期末余额'), labelTone: debtRed }
  return { before: signed('before', '上单'), thisBill, after: signed('after', '期末'), closing, extra }
}
