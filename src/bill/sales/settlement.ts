import Big from 'big.js'
import { computed, h, markRaw, ref } from 'vue'
import { getUUID, keyOf, query, queryPage, type ChangeRow, type Row } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { toNumber } from '@/utils/numbers'
import { quoted } from '@/utils/sql'
import { choices } from '../choices'
import type { Party, Settlement } from '../types'
import SettlementTable from './SettlementTable.vue'

export interface SettledRow {
  /** Given with the first save that is tried, and kept until one succeeds. */
  key: string
  saved: boolean
  /** A request to save it has gone out, whatever became of it. */
  sent: boolean
  deleted: boolean
  account: Party
  money: string
  remark: string
}

export type Accounts = ReturnType<typeof settlement>

/** How the money of a bill was received or paid back: an amount for each account. */
export function settlement(label: string, readOnly: () => boolean) {
  const rows = ref<SettledRow[]>([])
  const accounts = choices(readAccounts)
  const live = computed(() => rows.value.filter((row) => !row.deleted))
  const total = computed(() => live.value.reduce((sum, { money }) => sum.plus(toNumber(money)), new Big(0)).toNumber())
  /** The bill whose rows these are, or are to be. */
  let shown = ''

  const read = (formKey: string) => query('Customer_AccountEdit.Sql', 'IPHONE_Bill', { $rep_key$: quoted(formKey) })

  const shell: Settlement = {
    label,
    get count() {
      return live.value.filter((row) => row.saved || toNumber(row.money)).length
    },
    async load(formKey) {
      shown = formKey
      const stored = await read(formKey)
      if (shown === formKey) rows.value = stored.map(storedRow)
    },
    clear() {
      shown = ''
      rows.value = []
    },
    removeAll: () => rows.value.forEach(remove),
    copied: () => (rows.value = live.value.map((row) => ({ ...row, key: '', saved: false, sent: false }))),
    changeRows: (formKey) => rows.value.flatMap((row) => changeOf(row, formKey)),
    sent(changes) {
      const keys = new Set(changes.map(keyOf))
      rows.value = live.value.map((row) => (keys.has(row.key) ? { ...row, saved: true } : row))
    },
    async settle(formKey) {
      const keys = new Set((await read(formKey)).map(({ FKey }) => String(FKey).toUpperCase()))
      for (const row of rows.value) row.saved = keys.has(row.key.toUpperCase())
    },
    view: markRaw(() => h(SettlementTable, { table })),
  }

  let added = 0

  async function add(): Promise<void> {
    // The second of two quick taps is no wish for a second row.
    if (Date.now() - added < 200) return
    added = Date.now()
    await accounts.ready()
    const [account] = accounts.items.value
    if (!account) return toast('结算账户加载失败，请稍后重试')
    rows.value.push({ key: '', saved: false, sent: false, deleted: false, account, money: '', remark: '' })
  }

  function remove(row: SettledRow): void {
    row.deleted = true
    rows.value = rows.value.filter((one) => !one.deleted || one.saved || one.sent)
  }

  const table = { shell, accounts, live, total, readOnly, add, remove }
  return table
}

/** A stored row can lie on an account beyond the list; it brings its own name. */
const storedRow = (row: Row): SettledRow => ({
  key: String(row.FKey),
  saved: true,
  sent: true,
  deleted: false,
  account: { key: String(row.FOrganKey ?? ''), name: String(row.FName ?? ''), code: String(row.FCode ?? '') },
  money: String(row.FMoney ?? ''),
  remark: String(row.FRemark ?? ''),
})

async function readAccounts(): Promise<Party[]> {
  const { rows } = await queryPage('Account.Sql', 'IPHONE_Comm', { index: 0, size: 20 }, { $rep_condi$: ' and 1=1' })
  return rows.map((row) => ({ key: String(row.Fkey), name: String(row.Fname), code: String(row.FCode ?? '') }))
}

/** A new row without money is none; a stored one is always sent. */
function changeOf(row: SettledRow, formKey: string): ChangeRow[] {
  if (!row.saved && (row.deleted || !toNumber(row.money))) return []
  row.key ||= getUUID()
  row.sent = true
  return [
    {
      FMasterKey: { value: formKey },
      FOrganKey: { newValue: row.account.key },
      FMoney: { newValue: String(toNumber(row.money)) },
      FRemark: { newValue: row.remark },
      __type: row.deleted ? 'delete' : row.saved ? 'update' : 'insert',
      FKey: row.saved ? { value: row.key } : { newValue: row.key },
    },
  ]
}
