import type { Column, Picture, PrintKind, PrintSettings, PrintType, QRCode, Scheme } from './types'

const labels: [PrintType, Record<string, string>][] = [
  [
    'sale',
    {
      KHDD1: '客户订单',
      KHDD2: '客户订单2',
      FHD1: '发货单',
      THD1: '退货单',
      FHD2: '发货单2',
      THD2: '退货单2',
      WFSHD1: '外发收货单',
      WFTHD1: '外发退货单',
    },
  ],
  [
    'finance',
    {
      SKD: '收款单',
      QTYSKD: '其他应收款单',
      FKD: '付款单',
      QTYFKD: '其他应付款单',
      FYD: '费用单',
      CCD: '存储单',
      KHDD3: '客户订单3',
      FHD3: '发货单3',
      THD3: '退货单3',
      CGD: '采购订单',
      CGRK: '采购入库单',
      CGTH: '采购退货单',
    },
  ],
  ['saleOnlyNum', { WDRK1: '尾段入库', WDFX1: '尾段返修', WDRK2: '尾段入库2', WDFX2: '尾段返修2' }],
  [
    'salePriceNum',
    {
      HPQC1: '货品期初',
      DBD1: '调拨单',
      SYD1: '损益单',
      HPQC2: '货品期初2',
      DBD2: '调拨单2',
      SYD2: '损益单2',
    },
  ],
]

/** Every way in which a bill can be printed. A print kind isn't a bill kind: some bills share one. */
export const printKinds: readonly PrintKind[] = labels.flatMap(([type, kinds]) =>
  Object.entries(kinds).map(([value, label]) => ({ value, label, type })),
)

export const printKind = (value: string) => printKinds.find((kind) => kind.value === value)

/** Goods bills whose lines are one row per style have no sizes to print. */
export const withoutSizes = (kind: string) => kind.endsWith('2')

/** Columns of the goods schemes, with the widths they start at. */
const columns = {
  modelCode: ['款号', 90],
  modelName: ['款名', 110],
  color: ['颜色', 80],
  unit: ['单位', 80],
  num: ['数量', 80],
  price: ['单价', 80],
  discount: ['折扣', 80],
  money: ['金额', 80],
  cmNum: ['床次', 80],
  wjNum: ['未交活', 80],
  backGroupName: ['返修小组', 100],
  backWork: ['返工工艺', 100],
  backLevel: ['返修品级', 100],
  modelRemark: ['备注', 100],
} as const satisfies Record<string, [string, number]>

type ColumnKey = keyof typeof columns

const column = (value: ColumnKey): Column => ({ value, label: columns[value][0], width: columns[value][1] })

/** An emptied, zero or negative width would print the next column over this one. */
export const usableWidth = ({ value, width }: Column): number =>
  Number(width) > 0 ? Number(width) : (columns[value as ColumnKey]?.[1] ?? 80)

export const startingSizeWidth = 50

/** The columns that a scheme of the kind can hold, in the order in which they print. */
export function columnsOf(kind: string): Column[] {
  const own: ColumnKey[] = kind.startsWith('WDRK')
    ? ['cmNum', 'wjNum']
    : kind.startsWith('WDFX')
      ? ['cmNum', 'backGroupName', 'backWork', 'backLevel']
      : ['price', 'money']
  const keys: ColumnKey[] = ['modelCode', 'modelName', 'color', 'unit', 'num', ...own, 'modelRemark']
  return keys.map(column)
}

const firstColumns: Record<Exclude<PrintType, 'finance'>, ColumnKey[]> = {
  sale: ['modelCode', 'modelName', 'num', 'price', 'discount', 'money'],
  saleOnlyNum: ['modelCode', 'modelName', 'num'],
  salePriceNum: ['modelCode', 'modelName', 'num', 'price', 'money'],
}

const firstScheme = '默认方案'

export const noCode = (): QRCode => ({ label: '', value: '' })
export const noPicture = (): Picture => ({ threshold: 180, imageData: [], url: '', width: 0, height: 0 })

/** What a kind prints like until the user changes it. */
export function startingSettings({ type, label }: PrintKind): PrintSettings {
  const common: PrintSettings = {
    pageWidth: 58,
    pagePortion: 1,
    title: label,
    pageHeader: '',
    pageFooter: '',
    pageFooterFit: true,
  }
  if (type === 'finance') return common
  const scheme: Scheme = {
    name: firstScheme,
    fontSize: 1,
    sizeNumWidth: startingSizeWidth,
    select: firstColumns[type].map(column),
  }
  return {
    ...common,
    sizeMode: 'normal',
    colorMode: 'all',
    QRCode1: noCode(),
    QRCode2: noCode(),
    QRCode3: noCode(),
    printImage: noPicture(),
    modelNameLength: 0,
    modelSchemeName: firstScheme,
    modelSchemeCurrent: 0,
    modelSchemeList: [scheme],
    ...(type === 'sale' && { modelSortMode: 'no', modelDownRows: 0 }),
  }
}
