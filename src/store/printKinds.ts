interface Row {
  label: string
  /** Its lines are one row per style, which has no sizes to print. */
  noSizes?: true
  /** What the partner is called on a bill that prints like a sales bill and has no customer. */
  partner?: string
  /** Goods come from the finishing workshop, or go back there for repair. */
  finishing?: 'receipt' | 'repair'
}

/** Every way in which a bill can be printed, by its settings. A print kind isn't a bill kind: some bills share one. */
const rows = {
  sale: {
    KHDD1: { label: '客户订单' },
    KHDD2: { label: '客户订单2', noSizes: true },
    FHD1: { label: '发货单' },
    THD1: { label: '退货单' },
    FHD2: { label: '发货单2', noSizes: true },
    THD2: { label: '退货单2', noSizes: true },
    WFSHD1: { label: '外发收货单' },
    WFTHD1: { label: '外发退货单' },
    SCRKD1: { label: '生产入库单', partner: '生产中心' },
    SCRKD2: { label: '生产入库单2', partner: '供应商', noSizes: true },
    CGTKD2: { label: '采购退库单2', partner: '供应商', noSizes: true },
  },
  finance: {
    SKD: { label: '收款单' },
    QTYSKD: { label: '其他应收款单' },
    FKD: { label: '付款单' },
    QTYFKD: { label: '其他应付款单' },
    FYD: { label: '费用单' },
    CCD: { label: '存储单' },
    KHDD3: { label: '客户订单3' },
    FHD3: { label: '发货单3' },
    THD3: { label: '退货单3' },
    CGD: { label: '采购订单' },
    CGRK: { label: '采购入库单' },
    CGTH: { label: '采购退货单' },
  },
  saleOnlyNum: {
    WDRK1: { label: '尾段入库', finishing: 'receipt' },
    WDFX1: { label: '尾段返修', finishing: 'repair' },
    WDRK2: { label: '尾段入库2', noSizes: true, finishing: 'receipt' },
    WDFX2: { label: '尾段返修2', noSizes: true, finishing: 'repair' },
  },
  salePriceNum: {
    HPQC1: { label: '货品期初' },
    DBD1: { label: '调拨单' },
    SYD1: { label: '损益单' },
    HPQC2: { label: '货品期初2', noSizes: true },
    DBD2: { label: '调拨单2', noSizes: true },
    SYD2: { label: '损益单2', noSizes: true },
  },
} satisfies Record<string, Record<string, Row>>

export type PrintType = keyof typeof rows
export type PrintCode = { [Type in PrintType]: keyof (typeof rows)[Type] }[PrintType]

export interface PrintKind extends Row {
  value: string
  type: PrintType
}

export const printKinds: readonly PrintKind[] = Object.entries(rows).flatMap(([type, ofType]) =>
  Object.entries<Row>(ofType).map(([value, row]) => ({ value, type: type as PrintType, ...row })),
)

export const printKind = (value: string) => printKinds.find((kind) => kind.value === value)
