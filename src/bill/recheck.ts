import { markRaw } from 'vue'
import { query, type Asker } from '@/api/comm'
import type { Approval } from '@/utils/approval'
import { toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { endingWithAny, useTurns } from '@/utils/waiting'
import { storedParty } from './header/values'
import { perBill } from './perBill'
import type { Bill } from './types'
import { isOurs, noVersion, versionOf, withHeader, type Version } from './versions'

/** The header of a bill as the server has it now; undefined when it has none. */
export async function readHeader(bill: Bill, asker: Asker = { signal: bill.signal }): Promise<Row | undefined> {
  const { load } = bill.declared
  const keys = { ...load.params, $rep_key$: quoted(bill.data.formKey) }
  const [row] = await query(load.file, 'IPHONE_Bill', keys, asker)
  return row
}

/** The bill's approval, and the key of the record that holds it. Old bills may lack that record. */
export const stateOf = ({ declared }: Bill, header: Row) => ({
  approval: toNumber(header.FApproveState) as Approval,
  statusKey: storedParty({ key: declared.load.statusKey }, header).key,
})

/** The header is read last, so that its approval is as fresh as can be. */
async function readStored(
  bill: Bill,
  asker: Asker = { signal: bill.signal },
): Promise<{ header?: Row; version: Version }> {
  const ofParts = await Promise.all(bill.parts.map((part) => part.read(bill.data.formKey, asker)))
  const reading = readHeader(bill, asker)
  // This is worked out while the header is on its way.
  const version = versionOf(bill, ofParts)
  const header = await reading
  return { header, version: header ? withHeader(bill, version, header) : noVersion }
}

const learningOf = perBill(() => ({ next: useTurns(), savedAt: 0 }))

/** In milliseconds, by the clock: it goes on while a phone sleeps. */
const sinceSave = (bill: Bill) => Date.now() - learningOf(bill).savedAt

/** Reads what the server holds now for a user who waits for it. A reading in the background makes way for this. */
export function recheck(bill: Bill) {
  learningOf(bill).next()
  return readStored(bill)
}

/** Takes what the server holds now as the bill's own state, or gives the text that another phone has changed it. */
export function acceptVersion(bill: Bill, found: Version): string | undefined {
  const { data } = bill
  if (data.stored && found === noVersion) return '服务器上已没有当前单据，无法保存'
  // No reading behind a save takes so long: the phone has slept.
  if (sinceSave(bill) >= 60_000) data.unread = false
  if (!isOurs(bill, found)) return '当前单据已被其他人修改，请重新打开'
  Object.assign(data, { versions: markRaw([found, ...data.versions.slice(1)]), unread: false })
  return undefined
}

/**
 * Reads in the background what the server has made of a good save. What fails is tried again for 15 seconds, ever more
 * seldom.
 */
export async function learnKept(bill: Bill, wait = 0): Promise<void> {
  const { data } = bill
  const { versions } = data
  const learning = learningOf(bill)
  if (!wait) learning.savedAt = Date.now()
  const signal = endingWithAny(bill.signal, learning.next())
  const isOver = () => signal.aborted || data.versions !== versions
  // If an audit follows at once, it reads the same, and this reading isn't needed.
  await new Promise((done) => setTimeout(done, wait))
  if (isOver()) return
  const stored = await readStored(bill, { signal, quiet: true }).catch(() => undefined)
  if (isOver()) return
  if (!stored && sinceSave(bill) < 15_000) return learnKept(bill, 2 * wait || 1000)
  if (stored) acceptVersion(bill, stored.version)
  // From now on, any difference was made by another phone.
  data.unread = false
}
