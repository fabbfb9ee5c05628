/*
 * Keeps the amounts of a bill by account, and turns them into change rows for a save. A row lives
 * in one reactive list from its loading or adding until the server has confirmed its end. Rows
 * that are marked deleted stay in that list but leave `live`, on which the count and the total
 * rest. A save first takes `changeRows`, and once it has succeeded passes the same rows to `sent`,
 * which brings the list level with the server.
 */
import { computed, h, markRaw, reactive } from 'vue'
import { getUUID, query, queryPage, type ChangeRow, type Row } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import { quoted } from '@/utils/sql'
import type { Settlement } from '../types'
import SettlementTable from './SettlementTable.vue'

export interface Account {
  key: string
  name: string
  code: string
}

export interface SettledRow {
  /** Given with the first save that is tried, and kept until one succeeds. */
  key: string
  /**
   * Decides what a save sends for the row, an update or an insert, and whether `remove` may simply
   * drop it.
   */
  saved: boolean
  deleted: boolean
  account: Account
  money: string
  remark: string
}

export type Accounts = ReturnType<typeof settlement>

/** How the money of a bill was received or paid back: an amount for each account. */
export function settlement(label: string, readOnly: () => boolean) {
  const state = reactive({ rows: [] as SettledRow[], accounts: [] as Account[] })
  const live = computed(() => state.rows.filter((row) => !row.deleted))
  const total = computed(() => live.value.reduce((sum, { money }) => sum + toNumber(money), 0))

  // A failed read is swallowed, so waiting for `listed` never throws; the list of accounts then
  // stays empty and `add` does nothing.
  const listed = readAccounts().then(
    (accounts) => (state.accounts = accounts),
    () => [],
  )

  const accountOf = (key: string): Account | undefined => state.accounts.find((account) => account.key === key)

  const shell: Settlement = {
    label,
    get count() {
      return live.value.length
    },
    async load(formKey) {
      const rows = await query('Customer_AccountEdit.Sql', 'IPHONE_Bill', { $rep_key$: quoted(formKey) })
      state.rows = rows.map(storedRow)
    },
    clear: () => (state.rows = []),
    // Without key and mark the copies go out as inserts of their own, and leave the records of the
    // former bill untouched.
    copied: () => (state.rows = live.value.map((row) => ({ ...row, key: '', saved: false }))),
    changeRows: (formKey) => state.rows.flatMap((row) => changeOf(row, formKey)),
    // Deleted rows go for good here. A row without money wasn't sent, so its empty key matches
    // nothing and it stays new.
    sent(rows) {
      const keys = new Set(rows.map(keyOf))
      state.rows = live.value.map((row) => (keys.has(row.key) ? { ...row, saved: true } : row))
    },
    view: markRaw(() => h(SettlementTable, { table })),
  }

  function add(): void {
    const [account] = state.accounts
    if (account) state.rows.push({ key: '', saved: false, deleted: false, account, money: '', remark: '' })
  }

  // With stored rows of 100 and 50, removing the second leaves a count of 1 and a total of 100,
  // while `changeRows` still gives an update and a delete.
  function remove(row: SettledRow): void {
    if (row.saved) row.deleted = true
    else state.rows = state.rows.filter((other) => other !== row)
  }

  const table = { shell, state, live, total, readOnly, listed, accountOf, add, remove }
  return table
}

/** A stored row can lie on an account beyond the list; it brings its own name. */
const storedRow = (row: Row): SettledRow => ({
  key: String(row.FKey),
  saved: true,
  deleted: false,
  account: { key: String(row.FOrganKey ?? ''), name: String(row.FName ?? ''), code: String(row.FCode ?? '') },
  money: String(row.FMoney ?? ''),
  remark: String(row.FRemark ?? ''),
})

async function readAccounts(): Promise<Account[]> {
  const { rows } = await queryPage('Account.Sql', 'IPHONE_Comm', { index: 0, size: 20 }, { $rep_condi$: ' and 1=1' })
  return rows.map((row) => ({ key: String(row.Fkey), name: String(row.Fname), code: String(row.FCode ?? '') }))
}

/** A new row without money is none; a stored one is always sent. */
function changeOf(row: SettledRow, formKey: string): ChangeRow[] {
  if (!row.saved && !toNumber(row.money)) return []
  // A second try after a failed save reuses the key, so it names the same record instead of adding
  // another.
  row.key ||= getUUID()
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

/**
 * The key stands under `newValue` in an insert and under `value` in an update or delete.
 */
function keyOf({ FKey }: ChangeRow): string {
  const { newValue, value } = FKey as { newValue?: string; value?: string }
  return newValue ?? value ?? ''
}
