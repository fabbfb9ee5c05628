import type { Column, PrintSource } from './types'

type Values = PrintSource['values']

/** Where a field prints: above the lines, in the totals, under them in pairs, or at the end one to a row. */
type Block = 'header' | 'sum' | 'balance' | 'closing'

export interface Field {
  key: string
  block: Block
  label: string
  /** Print kinds that have the field; all of the builder when absent. */
  kinds?: string[]
  /** How the value is found where it isn't simply that of the key. */
  value?: (values: Values) => string | number | undefined
}

export type FixedColumn = Column & { kinds?: string[] }

/** What one family of print kinds prints. */
export interface Builder {
  kinds: string[]
  /** goods: columns of the kind's scheme. fixed and order: the ticked ones of `columns`. */
  style: 'goods' | 'fixed' | 'order'
  fields: Field[]
  columns?: FixedColumn[]
  /** Size columns as wide as the scheme says, else all alike. */
  ownSizeWidth?: true
  /** Short colours stand under a short heading. */
  shortColorHead?: true
  blankRows?: true
  /** A bill whose totals aren't the stored ones isn't printed. */
  checksTotals?: true
}

const header = (key: string, label: string, ...kinds: string[]) => field('header', key, label, kinds)
const sum = (key: string, label: string, ...kinds: string[]) => field('sum', key, label, kinds)
const closing = (key: string, label: string) => field('closing', key, label, [])

function field(block: Block, key: string, label: string, kinds: string[]): Field {
  return { key, block, label, ...(kinds.length && { kinds }) }
}

const amount = (key: string, label: string, from = key): Field => ({
  ...field('balance', key, label, []),
  value: (values) => (values[from] === undefined ? '' : Number(values[from])),
})

const owed = (key: string, label: string): Field => ({
  ...field('balance', key, label, []),
  value: (values) => Number(values[key] ?? 0),
})

const owing = [owed('NowArrears', '本期欠款'), owed('LastArrears', '上期欠款'), owed('FinalArrears', '期末欠款')]
const ending = [closing('remark', '整单备注'), closing('PrintTime', '打印时间')]

const column = (value: string, label: string, width: number, ...kinds: string[]): FixedColumn => ({
  value,
  label,
  width,
  ...(kinds.length && { kinds }),
})

const financeColumns = [
  column('serial', '序号', 80),
  column('FItemName', '项目', 140),
  column('FItemType', '收款性质', 200, 'SKD', 'FKD', 'QTYFKD', 'FYD'),
  column('FMoney', '金额', 100),
  column('FRemark', '备注', 100),
]

const clothColumns = (nameWidth: number, ...kinds: string[]) => [
  column('serial', '序号', 60),
  column('modelCode', '货号', 60),
  column('modelName', '货名', nameWidth, ...kinds),
]

const colourColumns = [
  column('colorName', '颜色', 90),
  column('colorCode', '色号', 60),
  column('Fspec', '幅宽', 60),
]

/** Quantity and pieces together: 300(6)匹. */
const clothSums: Field[] = [
  { ...sum('sumNumber', '总数'), value: ({ sumNumber = '', sumPieces = '' }) => `${sumNumber}(${sumPieces})匹` },
  sum('sumMoney', '总额'),
]

const buying = ['CGRK', 'CGTH']
const selling = ['FHD3', 'THD3']

const builders: Builder[] = [
  {
    kinds: ['KHDD1', 'KHDD2', 'FHD1', 'THD1', 'FHD2', 'THD2'],
    style: 'goods',
    ownSizeWidth: true,
    shortColorHead: true,
    blankRows: true,
    checksTotals: true,
    fields: [
      header('FClientName', '客户'),
      header('FFormDate', '制单日期'),
      header('FTracer', '业务员'),
      header('makeUser', '制单员'),
      header('store', '仓库'),
      header('code', '单据编号'),
      header('FLinkMan', '联系人'),
      header('FTel', '联系方式'),
      header('FDeliveryAddr', '送货地址'),
      sum('sumNum', '销售'),
      sum('sumMoney', '总额'),
      amount('AllMoney', '整单金额', 'sumMoney'),
      amount('OtherMoney', '其他金额'),
      amount('PayMoney', '收款金额'),
      field('balance', 'PayUser', '收款账号', ['FHD1', 'THD1']),
      ...owing,
      ...ending,
    ],
  },
  {
    kinds: ['WFSHD1', 'WFTHD1'],
    style: 'goods',
    fields: [
      header('FClientName', '加工厂'),
      header('FFormDate', '制单日期'),
      header('FTracer', '业务员'),
      header('makeUser', '制单员'),
      header('store', '仓库'),
      header('code', '单据编号'),
      sum('sumNum', '收货', 'WFSHD1'),
      sum('sumNum', '退货', 'WFTHD1'),
      sum('sumMoney', '总额'),
      amount('AllMoney', '整单金额', 'sumMoney'),
      ...ending,
    ],
  },
  {
    kinds: ['DBD1', 'DBD2'],
    style: 'goods',
    fields: [
      header('FFormDate', '制单日期'),
      header('makeUser', '制单员'),
      header('outStore', '调出仓库'),
      header('inStore', '调入仓库'),
      header('code', '单据编号'),
      sum('sumNum', '总数'),
      sum('sumMoney', '总额'),
      ...ending,
    ],
  },
  {
    kinds: ['SYD1', 'HPQC1', 'SYD2', 'HPQC2'],
    style: 'goods',
    fields: [
      header('FFormDate', '制单日期'),
      header('makeUser', '制单员'),
      header('store', '仓库'),
      header('code', '单据编号'),
      sum('sumNum', '总数'),
      sum('sumMoney', '总额'),
      ...ending,
    ],
  },
  {
    kinds: ['WDRK1', 'WDFX1', 'WDRK2', 'WDFX2'],
    style: 'goods',
    fields: [
      header('FFormDate', '制单日期'),
      header('makeUser', '制单员'),
      header('store', '入库仓库', 'WDRK1', 'WDRK2'),
      header('store', '出库仓库', 'WDFX1', 'WDFX2'),
      header('wdcj', '尾段车间'),
      header('code', '单据编号'),
      sum('sumNum', '总数'),
      ...ending,
    ],
  },
  {
    kinds: ['SKD', 'QTYSKD', 'FKD', 'QTYFKD'],
    style: 'fixed',
    fields: [
      header('FClientName', '往来单位'),
      header('FFormDate', '单据日期'),
      header('code', '单据编号'),
      header('FTracer', '业务员'),
      sum('sumMoney', '总额'),
      ...owing,
      ...ending,
    ],
    columns: financeColumns,
  },
  {
    kinds: ['FYD'],
    style: 'fixed',
    fields: [
      header('FClientName', '往来单位'),
      header('FFormDate', '单据日期'),
      header('code', '单据编号'),
      header('payAccount', '付款账户'),
      sum('sumMoney', '总额'),
      ...owing,
      ...ending,
    ],
    columns: financeColumns,
  },
  {
    kinds: ['CCD'],
    style: 'fixed',
    fields: [
      header('FFormDate', '单据日期'),
      header('code', '单据编号'),
      header('payAccount', '付款账户'),
      header('receiptAccount', '收款账户'),
      sum('sumMoney', '总额'),
      ...ending,
    ],
    columns: [column('serial', '序号', 80), column('FMoney', '金额', 100), column('FRemark', '备注', 100)],
  },
  {
    kinds: ['KHDD3', 'CGD'],
    style: 'order',
    fields: [
      header('FClientName', '客户', 'KHDD3'),
      header('FClientName', '供应商', 'CGD'),
      header('FFormDate', '单据日期'),
      header('code', '单据编号'),
      header('FTracer', '业务员', 'KHDD3'),
      header('FTracer', '采购员', 'CGD'),
      header('FTel', '电话', 'KHDD3'),
      header('FDeliveryAddr', '送货地址', 'KHDD3'),
      ...clothSums,
      ...owing,
      ...ending,
    ],
    columns: [
      ...clothColumns(110, 'KHDD3'),
      column('modelName', '货名', 100, 'CGD'),
      ...colourColumns,
      column('supplier', '供应商', 180, 'KHDD3'),
      column('FPieceNum', '匹数', 60),
      column('FNum', '数量', 60),
      column('FuseUnit', '单位', 60),
      column('FPrice', '单价', 60),
      column('FMoney', '金额', 70),
      column('FRemark', '备注', 100),
    ],
  },
  {
    kinds: [...buying, ...selling],
    style: 'order',
    fields: [
      header('FClientName', '供应商', ...buying),
      header('FClientName', '客户', ...selling),
      header('FStore', '仓库'),
      header('FFormDate', '单据日期'),
      header('code', '单据编号'),
      header('FTracer', '采购员', ...buying),
      header('FTracer', '业务员', ...selling),
      header('FDeliveryAddr', '送货地址', ...selling),
      ...clothSums,
      ...owing,
      ...ending,
    ],
    columns: [
      ...clothColumns(100),
      ...colourColumns,
      ...Array.from({ length: 10 }, (_, i) => column(`FNum${String(i + 1).padStart(2, '0')}`, `<${i + 1}>`, 40)),
      column('FMUnit', '单位#', 60),
      column('FPrice', '单价#', 60),
      column('FNum', '数量', 60),
      column('FMoney', '金额', 70),
    ],
  },
]

export function builderOf(kind: string): Builder {
  const builder = builders.find(({ kinds }) => kinds.includes(kind))
  if (!builder) throw new Error(`没有打印类型“${kind}”`)
  return builder
}
