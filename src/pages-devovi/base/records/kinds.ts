import type { Option } from '@/editor/fields/choices'

interface Kind {
  title: string
  module: number
  /** The module number in the operation log, where it isn't that of the list. */
  logModule?: number
}

interface ItemKind extends Kind {
  /** The rule that makes the codes, and the names under which the server may know that rule. */
  rule: { id: string; asked?: readonly string[] }
}

export interface OrganKind extends Kind {
  /** The start of the level code, and the index in the row that says that a record is of this kind. */
  level: string
  binding: string
  /** The number of the catalogue with its types. */
  catalogue?: number
}

const byKind = <One>(kinds: Record<string, One>): ReadonlyMap<string, One> => new Map(Object.entries(kinds))

/** The dictionaries, such as colours and sizes. */
export const itemKinds = byKind<ItemKind>({
  50: { title: '尺码', module: 11010301, rule: { id: 'Ruler' } },
  51: { title: '颜色', module: 11010201, rule: { id: 'Color' } },
  52: { title: '单位', module: 11011301, rule: { id: 'Unit', asked: ['Unit', 'DW'] } },
  56: { title: '年度', module: 11011101, rule: { id: 'NIANDU', asked: ['Year', 'NIANDU'] } },
  57: { title: '季节', module: 11011001, rule: { id: 'JIJIE', asked: ['Season', 'JIJIE'] } },
  58: { title: '品牌', module: 11010401, rule: { id: 'Pinpai' } },
  60: { title: '尺码组类别', module: 11010501, rule: { id: 'CMZLB', asked: ['RulerGroupKind', 'CMZLB'] } },
  71: { title: '安全等级', module: 11040901, rule: { id: 'Safetyclass', asked: ['Safetyclass', 'AQ'] } },
  72: { title: '包装方式', module: 11040801, rule: { id: 'BZ' } },
  80: { title: '项目', module: 11070201, rule: { id: 'XMSD' } },
  100: { title: '面料', module: 11014701, logModule: 11012601, rule: { id: 'Ml', asked: ['RawMaterial', 'Ml'] } },
  101: { title: '设计师', module: 11041701, rule: { id: 'SJS', asked: ['Designer', 'SJS'] } },
})

export const organKinds = byKind<OrganKind>({
  CK: { title: '仓库', module: 11020301, level: '001001002', binding: '10602', catalogue: 101 },
  BM: { title: '部门', module: 11020601, level: '001001001', binding: '10601' },
  GYS: { title: '供应商', module: 11020801, level: '001003', binding: '10607', catalogue: 104 },
  SCZX: {
    title: '生产中心',
    module: 11010401,
    logModule: 11020401,
    level: '001001005',
    binding: '10604',
    catalogue: 201,
  },
  WX: { title: '加工厂', module: 11020501, level: '001004', binding: '10605' },
  QYGL: { title: '区域', module: 11020901, level: '001008', binding: '10620' },
  ECGY: { title: '二次工艺', module: 11014501, logModule: 11022101, level: '001005', binding: '10609' },
})

export const accountTypes: readonly Option[] = ['现金', '微信', '支付宝', '刷卡', '转账', '其他'].map((name, key) => ({
  key,
  name,
}))
