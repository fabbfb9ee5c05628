/** Every way in which a bill can be printed, by its settings. A print kind isn't a bill kind: some bills share one. */
const labels = {
  sale: {
    KHDD1: '客户订单',
    KHDD2: '客户订单2',
    FHD1: '发货单',
    THD1: '退货单',
    FHD2: '发货单2',
    THD2: '退货单2',
    WFSHD1: '外发收货单',
    WFTHD1: '外发退货单',
  },
  finance: {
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
  saleOnlyNum: { WDRK1: '尾段入库', WDFX1: '尾段返修', WDRK2: '尾段入库2', WDFX2: '尾段返修2' },
  salePriceNum: {
    HPQC1: '货品期初',
    DBD1: '调拨单',
    SYD1: '损益单',
    HPQC2: '货品期初2',
    DBD2: '调拨单2',
    SYD2: '损益单2',
  },
}

export type PrintType = keyof typeof labels
export type PrintCode = { [Type in PrintType]: keyof (typeof labels)[Type] }[PrintType]

export interface PrintKind {
  value: string
  label: string
  type: PrintType
}

export const printKinds: readonly PrintKind[] = Object.entries(labels).flatMap(([type, ofType]) =>
  Object.entries(ofType).map(([value, label]) => ({ value, label, type: type as PrintType })),
)

export const printKind = (value: string) => printKinds.find((kind) => kind.value === value)

/** Goods bills whose lines are one row per style have no sizes to print. */
export const withoutSizes = (kind: string) => kind.endsWith('2')
