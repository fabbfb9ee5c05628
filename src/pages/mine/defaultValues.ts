import { runChange } from '@/api/comm'
import { loadBillDefaults } from '@/api/records'
import { billKinds, type BillKind } from '@/bill/kinds'
import { outcomeOf, type Outcome } from '@/saving/outcome'
import { sameKey } from '@/saving/records'
import type { KnownRoute } from '@/screens/routes'
import type { ScreenParams } from '@/screens/stack'
import { globalData } from '@/store/login'
import { digits, quoted } from '@/utils/sql'

export type DefaultType =
  'customer' | 'supplier' | 'sczx' | 'factory' | 'store' | 'wdstore' | 'wdcj' | 'outstore' | 'instore'

/** One default of a bill kind: the header field it fills, what may fill it, and what does now. */
export interface DefaultEntry {
  field: string
  type: DefaultType
  key: string
  name: string
}

interface Kind {
  type: DefaultType
  label: string
  picker: KnownRoute
  params?: ScreenParams
  /** The remark saved with the value, if that isn't the label. */
  remark?: string
}

export const kinds: readonly Kind[] = [
  { type: 'customer', label: '客户', picker: '/pages-devovi/base/customer' },
  { type: 'supplier', label: '供应商', picker: '/pages-devovi/base/suppiler' },
  { type: 'sczx', label: '生产中心', picker: '/pages-devovi/base/base_btype', params: { kind: 'SCZX' } },
  { type: 'factory', label: '加工厂', picker: '/pages-devovi/base/base_btype', params: { kind: 'WX' } },
  { type: 'store', label: '仓库', picker: '/pages-devovi/base/store' },
  { type: 'wdstore', label: '成品仓库', picker: '/pages-bill/endSection/select_store', remark: '尾段仓库' },
  { type: 'wdcj', label: '尾段车间', picker: '/pages-bill/endSection/select_workshop' },
  { type: 'outstore', label: '调出仓库', picker: '/pages-bill/endSection/select_store' },
  { type: 'instore', label: '调入仓库', picker: '/pages-bill/endSection/select_store' },
]

const savingOrder: DefaultType[] = [
  'customer',
  'supplier',
  'store',
  'sczx',
  'factory',
  'wdstore',
  'wdcj',
  'outstore',
  'instore',
]

/** Saves the defaults one after the other, and stops at the first that the server doesn't store. */
export async function saveDefaults(module: string, entries: readonly DefaultEntry[]): Promise<Outcome> {
  for (const entry of savingOrder.flatMap((type) => entries.find((one) => one.type === type) ?? [])) {
    const wanted = entry.name && entry.key
    const isStored = async () => sameKey((await loadBillDefaults(module)).get(entry.field), wanted)
    const outcome = await outcomeOf(() => saveDefault(module, entry), isStored)
    if (outcome !== 'done') return outcome
  }
  return 'done'
}

function saveDefault(module: string, { type, field, key, name }: DefaultEntry) {
  const { label, remark = label } = kinds.find((kind) => kind.type === type)!
  return runChange('UpdateBillOrganDefCfg.Sql', 'IPHONE_Comm', {
    $rep_ConfigId$: digits(module),
    $rep_UserKey$: quoted(globalData.userInfo.FKey),
    $rep_OrganKey$: quoted(key),
    $rep_OrganKeyName$: quoted(field),
    $rep_Remark$: quoted(remark),
    $rep_ClearFlag$: key && name ? 0 : 1,
  })
}

/** The bill's name by its module number, for callers that give no title. Users know one bill by another name here. */
export const billName = (module: string): string | undefined =>
  module === '22010906'
    ? '采购订单'
    : Object.values<BillKind>(billKinds).find(({ modules }) => String(modules[0]) === module)?.title
