import { loadBillDefaults } from '@/api/records'
import { readToShow } from '@/screens/reading'
import { open } from '@/screens/stack'
import { tellFailure } from '@/utils/failure'
import { inTime } from '@/utils/waiting'
import { refresh } from '../bill'
import { takesPresets } from '../state'
import type { Bill } from '../types'
import type { Named, PartyField } from './types'

type Standard = PartyField & { standard: object }

const standards = ({ declared }: Bill) =>
  declared.header.filter((field): field is Standard => field.as === 'party' && field.standard !== undefined)

export const hasDefaults = (bill: Bill) => standards(bill).length > 0

/** The partners with which the user's new bills of this kind start, by field id. */
async function loadDefaults(bill: Bill): Promise<Record<string, Named>> {
  const values = await loadBillDefaults(String(bill.kind.modules[0]), { signal: bill.signal })
  const found = standards(bill).flatMap(({ id, standard: { stem, withCode } }): [string, Named][] => {
    const parts = [values.get(`${stem}Key`), values.get(`${stem}Name`), values.get(`${stem}Code`)]
    const [key, name, code = ''] = parts
    return key && name && (code || !withCode) ? [[id, { key, name, code }]] : []
  })
  return Object.fromEntries(found)
}

/**
 * Default values replace a party that 新建 has kept, but not one that the user has chosen meanwhile or for which he has
 * chosen goods.
 */
export async function applyDefaults(bill: Bill): Promise<void> {
  const { formKey, parties } = bill.data
  const before = { ...parties }
  const defaults: Record<string, Named> = (hasDefaults(bill) && (await inTime(loadDefaults(bill)))) || {}
  if (bill.data.formKey !== formKey) return
  const isUsed = (id: string) => before[id]!.key && bill.lines.hasGoods
  const untouched = Object.entries(defaults).filter(([id]) => parties[id] === before[id] && !isUsed(id))
  if (takesPresets(bill)) Object.assign(parties, Object.fromEntries(untouched))
  refresh(bill)
}

/** Opens the screen on which the user sets them. */
export async function editDefaults(bill: Bill): Promise<void> {
  const defaults = await readToShow('加载中...', () => loadDefaults(bill)).catch((failure: unknown) =>
    tellFailure(failure, '默认值加载失败，请稍后重试'),
  )
  // If the screen opened without them, its next save would clear them.
  if (!defaults) return
  const config = standards(bill).map(({ id, standard: { type, stem } }) => ({
    field: `${stem}Key`,
    type,
    name: defaults[id]?.name ?? '',
    key: defaults[id]?.key ?? '',
  }))
  await open('/pages/mine/defaultSetting', {
    moduleId: String(bill.kind.modules[0]),
    title: bill.declared.title,
    config,
  })
}
