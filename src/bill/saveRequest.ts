/*
 * Turns a bill and its changes into one update request. Each set of rows is first built under a
 * name, then the names are put in the order that the bill declares, or left as built if it
 * declares none. Sets that are undefined drop out at the very end.
 */
import { getUUID, type ChangeRow, type ChangeSet, type UpdateEnvelope } from '@/api/comm'
import { changeSet, sortedSet, write } from '@/saving/changeSets'
import { logSet } from '@/saving/log'
import { changeTypeOf, keyHolder } from '@/saving/records'
import { headerRow } from './header/columns'
import type { Changes } from './lines'
import type { Bill } from './types'

/** One request with everything that a save writes, in the order that the bill declares. */
export function saveRequest(bill: Bill, changes: Changes): UpdateEnvelope {
  const { declared, parts } = bill
  const { statusKey } = bill.data
  // An empty key gets a state row only where the page adds a missing one; null and undefined get
  // none.
  const hasState = statusKey || (statusKey === '' && declared.page.addsMissingState)
  const ofParts = parts.flatMap(({ tables }) => Object.entries(tables))
  const sets: Record<string, ChangeSet | undefined> = {
    header: changeSet(declared.table, [headerRow(bill)], 'FFormKey'),
    state: hasState ? sortedSet('com_BillInfo', [stateRow(bill)]) : undefined,
    ...Object.fromEntries(ofParts.map(([name, table]) => [name, changes[name] && sortedSet(table, changes[name])])),
    log: log(bill, changes),
  }
  // A name counts even if its set is undefined, so the check below doesn't depend on what was
  // changed this time.
  const names = Object.keys(sets)
  if (!declared.page.sendsFieldInfo) for (const name of names) if (name !== 'log') delete sets[name]?.__fieldINfo
  const order = declared.saves ?? names
  // Sorted copies are compared, so another order passes, while a missing, extra or repeated name
  // throws.
  if (String([...order].sort()) !== String([...names].sort())) throw new Error(`A save writes ${names.join(', ')}`)
  return { list: order.flatMap((name) => sets[name] ?? []) }
}

/** An audited bill can't be saved, so the state written is always 0 or 2. */
function stateRow({ data, declared }: Bill): ChangeRow {
  // A stored bill without a status key counts as unsaved here: its state row gets a new key.
  const saved = data.stored && Boolean(data.statusKey)
  return {
    FFormKey: keyHolder({ key: data.formKey, saved: saved && !declared.page.rewritesStateKey }),
    FKey: keyHolder({ key: data.statusKey || getUUID(), saved }),
    FApproveState: write(String(data.approval)),
    __type: changeTypeOf({ saved }),
  }
}

function log(bill: Bill, changes: Changes): ChangeSet {
  const { data, kind, extras } = bill
  // Extras are asked about stored bills only. Without entries, one with an empty text is logged.
  const entries = data.stored ? extras.flatMap((extra) => extra.log?.(bill, changes) ?? []) : []
  const logged = { key: data.formKey, code: data.code, module: kind.logModule ?? String(kind.modules[0]) }
  return logSet(logged, entries.length ? entries : [{ type: data.stored ? '修改' : '新建', text: '' }])
}
