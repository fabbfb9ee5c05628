import { computed, h, markRaw, ref, watchEffect } from 'vue'
import { query } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { writtenValues } from '@/saving/changeSets'
import { sameKey } from '@/saving/records'
import type { ValueKind } from '@/saving/values'
import { exactSum, plainNumber, toNumber } from '@/utils/numbers'
import { storedFigure, stringIn } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { accountList } from '../header/accounts'
import { itemsOf, listed } from '../header/fields'
import type { Named, ShownField } from '../header/types'
import { heldIn, partyOf, storedParty } from '../header/values'
import { perBill } from '../perBill'
import { recordList, type Records } from '../recordList'
import { inHand, may } from '../state'
import type { Bill, BillDeclaration } from '../types'
import SettlementTable from './SettlementTable.vue'

interface Settled {
  account: Partial<Named>
  money: string
  remark: string | undefined
}

const columns: Record<string, { kind: ValueKind; of: (row: Settled) => string | undefined }> = {
  FOrganKey: { kind: 'key', of: ({ account }) => account.key },
  FMoney: { kind: 'number', of: ({ money }) => plainNumber(money) },
  FRemark: { kind: 'text', of: ({ remark }) => remark },
}
const ofColumns = <Result>(result: (column: (typeof columns)[string]) => Result) =>
  Object.fromEntries(Object.entries(columns).map(([name, column]) => [name, result(column)]))

const recordsOf = (bill: Bill): Records<Settled> => ({
  set: 'settlement',
  table: 'com_SettleList',
  compared: ofColumns(({ kind }) => kind),
  read: (formKey, asker = { signal: bill.signal }) =>
    query('Customer_AccountEdit.Sql', 'IPHONE_Bill', { $rep_key$: quoted(formKey) }, asker),
  // A stored row can have an account that isn't in the list, so it brings its own name.
  valuesOf: (row) => ({
    account: storedParty({ key: 'FOrganKey', code: 'FCode', name: 'FName' }, row),
    money: storedFigure(row, 'FMoney') ?? '',
    remark: row.FRemark === undefined ? undefined : stringIn(row, 'FRemark'),
  }),
  columnsOf: (row, formKey) => ({ FMasterKey: { value: formKey }, ...writtenValues(ofColumns(({ of }) => of(row))) }),
  isBlank: ({ money }) => !toNumber(money),
})

const accountsOf = accountList(20)

export type Settlement = ReturnType<typeof settlementOf>

/** How the money of a bill was received or paid back: an amount for each account. */
export const settlementOf = perBill((bill) => {
  const list = recordList(recordsOf(bill))
  const accounts = accountsOf(bill)
  /**
   * A bill made elsewhere can have an amount without rows, which may be unknown. It no longer counts once a row is
   * stored, or added to a copy.
   */
  const inHeader = ref<number | undefined>(0)
  const isReplaced = () => inHeader.value !== 0 && list.lines.value.some(({ saved }) => saved || !bill.data.stored)
  watchEffect(() => void (isReplaced() && (inHeader.value = 0)), { flush: 'sync' })
  const total = computed(() =>
    list.part.count ? exactSum(list.lines.value.map(({ money }) => money)) : inHeader.value,
  )
  let added = -Infinity

  async function add(): Promise<void> {
    // The second of two quick taps doesn't add a second row.
    if (performance.now() - added < 200) return
    added = performance.now()
    const items = await itemsOf(accounts, '结算账户')
    if (!items || !may(bill, 'edit')) return
    const [account] = items
    if (account) list.add({ account, money: '', remark: '' })
    else toast('没有可选的结算账户')
  }

  return { ...list, add, accounts, total, inHeader, readOnly: () => !may(bill, 'edit'), saved: () => !inHand(bill) }
})

export function settledMoney(bill: Bill): string | undefined {
  const { total } = settlementOf(bill)
  return total.value === undefined ? undefined : plainNumber(total.value)
}

/** What a sales bill shows of the money that comes (收款) or goes back (退款) with it. */
export function settlement(word: '收款' | '退款', column: string) {
  const pane: BillDeclaration['secondPane'] = {
    label: `财务(${word})`,
    part(bill) {
      const table = settlementOf(bill)
      return Object.assign(table.part, { view: markRaw(() => h(SettlementTable, { table })) })
    },
  }

  const total: ShownField = {
    as: 'shown',
    id: 'settled',
    label: `${word}金额`,
    more: true,
    printedAs: 'PayMoney',
    show: (bill) => settlementOf(bill).total.value ?? '',
    extra: {
      loaded(bill, header) {
        const money = header[column]
        settlementOf(bill).inHeader.value = money === undefined ? undefined : toNumber(money)
      },
      begun: (bill, how) => void (how === 'new' && (settlementOf(bill).inHeader.value = 0)),
    },
  }

  const account = listed({
    id: 'account',
    label: `${word}账户`,
    more: true,
    list: accountsOf,
    from: { key: 'FRecvAccKey', name: 'FRecvAccName' },
    extra: {
      begun: presetAccount,
      modified: presetAccount,
      loaded: nameAccount,
    },
  })

  /** The bill's account is the first one of the list until another is chosen. */
  async function presetAccount(bill: Bill): Promise<void> {
    const { soon, items } = accountsOf(bill)
    await soon()
    const [first] = items.value
    if (first && !partyOf(bill, account).key && inHand(bill)) bill.data.parties[account.id] = first
  }

  /** A stored account stays, even if it isn't in the list. */
  async function nameAccount(bill: Bill): Promise<void> {
    const { soon, items } = accountsOf(bill)
    await soon()
    const held = heldIn(bill.data.parties, account)
    bill.data.parties[account.id] = items.value.find(({ key }) => sameKey(key, held.key)) ?? held
  }

  return { pane, total, account }
}
