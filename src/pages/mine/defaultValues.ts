import { run } from '@/api/comm'
import type { Params } from '@/screens/stack'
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
  picker: string
  params?: Params
  /** Saved beside the value, where that isn't the label. */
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

export function saveDefault(module: string, { type, field, key, name }: DefaultEntry) {
  const { label, remark = label } = kinds.find((kind) => kind.type === type)!
  return run('UpdateBillOrganDefCfg.Sql', 'IPHONE_Comm', {
    $rep_ConfigId$: digits(module),
    $rep_UserKey$: quoted(globalData.userInfo.FKey),
    $rep_OrganKey$: quoted(key),
    $rep_OrganKeyName$: quoted(field),
    $rep_Remark$: quoted(remark),
    $rep_ClearFlag$: key && name ? 0 : 1,
  })
}

/** The bills by module number, for callers that give no title. */
export const billNames: Record<string, string> = {
  12040113: '客户订单',
  46050001: '客户订单2',
  12042214: '发货单',
  12042313: '退货单',
  23016706: '发货单2',
  12046607: '退货单2',
  22011406: '客户订单3',
  22010601: '发货单3',
  22010701: '退货单3',
  22010906: '采购订单',
  22010101: '采购入库单',
  22010501: '采购退货单',
  12021912: '收货单',
  12022013: '退货单',
  41020006: '生产入库单',
  18020301: '生产入库单2',
  18020401: '退库2',
  42291201: '尾段入库',
  42291401: '尾段返修',
  42290206: '尾段入库2',
  42290306: '尾段返修2',
  12031308: '货品期初',
  12039701: '损益单',
  18010301: '货品期初2',
  18040501: '损益单2',
  12031707: '调拨单',
  18040704: '调拨单2',
}
