/*
 * Turns the code of a print kind into a description of its print: captions for header, sums and
 * balances, and table columns for the fixed and order styles. builderOf finds the kind's family in
 * the list and calls that family's function with the kind, so one function serves several kinds
 * and varies details by it. Each call makes a new Builder, but the debt captions and the sums of
 * cloth are shared objects, so a caller that changed them would change later prints of other kinds
 * too.
 */
import { printKind, type PrintCode } from '@/store/printKinds'

/** What a family of print kinds prints: captions by the keys that its settings screen ticks, in print order. */
interface Builder {
  /** sales and goods print the columns of the kind's scheme, fixed and order the ticked ones of `columns`. */
  style: 'sales' | 'goods' | 'fixed' | 'order'
  header: Captions
  sums: Captions
  /**
   * Left out by transfer, stock, endSection and deposit, so whoever reads it must cope with
   * undefined.
   */
  balances?: Captions
  /** In parts that stay together where a row takes several lines. */
  columns?: ColumnPart[]
}

type ColumnPart = Record<string, { label: string; width: number }>

/**
 * Maps the key of a bill's value to its caption. Entry order counts, because tickedFields walks
 * the entries as they stand: a new key belongs where it is to print. A key that is a whole number
 * would jump to the front.
 */
export type Captions = Record<string, string>

/**
 * Shared by several families. A bill without one of these values prints 0 for it, through valueOf
 * in the fields module.
 */
const owing: Captions = { NowArrears: '本期欠款', LastArrears: '上期欠款', FinalArrears: '期末欠款' }

/**
 * Spreading false adds no key, so only FHD1 and THD1 get PayUser, which then stands between
 * PayMoney and the debts; KHDD1 goes straight from PayMoney to NowArrears.
 */
const sales = (kind: string): Builder => ({
  style: 'sales',
  header: {
    FClientName: '客户',
    FFormDate: '制单日期',
    FTracer: '业务员',
    makeUser: '制单员',
    store: '仓库',
    code: '单据编号',
    FLinkMan: '联系人',
    FTel: '联系方式',
    FDeliveryAddr: '送货地址',
  },
  sums: { sumNum: '销售', sumMoney: '总额' },
  balances: {
    AllMoney: '整单金额',
    OtherMoney: '其他金额',
    PayMoney: '收款金额',
    ...(['FHD1', 'THD1'].includes(kind) && { PayUser: '收款账号' }),
    ...owing,
  },
})

/** Goods from a production centre or a supplier, and back to him: no customer, address, payment or debt. */
const deliveries = (kind: string): Builder => ({
  style: 'sales',
  header: {
    FClientName: printKind(kind)!.partner!,
    FFormDate: '制单日期',
    makeUser: '制单员',
    store: '仓库',
    code: '单据编号',
  },
  sums: { sumNum: '销售', sumMoney: '总额' },
  balances: { AllMoney: '整单金额' },
})

/**
 * The caption of the quantity tells the direction: WFSHD1 counts goods received, and any other
 * kind passed here counts goods returned.
 */
const processing = (kind: string): Builder => ({
  style: 'goods',
  header: {
    FClientName: '加工厂',
    FFormDate: '制单日期',
    FTracer: '业务员',
    makeUser: '制单员',
    store: '仓库',
    code: '单据编号',
  },
  sums: { sumNum: kind === 'WFSHD1' ? '收货' : '退货', sumMoney: '总额' },
  balances: { AllMoney: '整单金额' },
})

/**
 * Names two warehouses, out and in, in place of the single store of the other goods kinds. It
 * needs no kind, since its kinds print alike.
 */
const transfer = (): Builder => ({
  style: 'goods',
  header: {
    FFormDate: '制单日期',
    makeUser: '制单员',
    outStore: '调出仓库',
    inStore: '调入仓库',
    code: '单据编号',
  },
  sums: { sumNum: '总数', sumMoney: '总额' },
})

const stock = (): Builder => ({
  style: 'goods',
  header: { FFormDate: '制单日期', makeUser: '制单员', store: '仓库', code: '单据编号' },
  sums: { sumNum: '总数', sumMoney: '总额' },
})

/**
 * Only a kind whose finishing is 'receipt' gets the caption for incoming goods. Anything else,
 * even a kind that printKind doesn't find, falls to the outgoing one.
 */
const endSection = (kind: string): Builder => ({
  style: 'goods',
  header: {
    FFormDate: '制单日期',
    makeUser: '制单员',
    store: printKind(kind)?.finishing === 'receipt' ? '入库仓库' : '出库仓库',
    wdcj: '尾段车间',
    code: '单据编号',
  },
  sums: { sumNum: '总数' },
})

/**
 * FYD shows the paying account where the others show the salesman. QTYSKD has no FItemType column,
 * so its first part is 80 + 140 = 220 wide instead of 420.
 */
const finance = (kind: string): Builder => ({
  style: 'fixed',
  header: {
    FClientName: '往来单位',
    FFormDate: '单据日期',
    code: '单据编号',
    ...(kind === 'FYD' ? { payAccount: '付款账户' } : { FTracer: '业务员' }),
  },
  sums: { sumMoney: '总额' },
  balances: owing,
  columns: [
    {
      serial: { label: '序号', width: 80 },
      FItemName: { label: '项目', width: 140 },
      ...(kind !== 'QTYSKD' && { FItemType: { label: '收款性质', width: 200 } }),
    },
    { FMoney: { label: '金额', width: 100 } },
    { FRemark: { label: '备注', width: 100 } },
  ],
})

const deposit = (): Builder => ({
  style: 'fixed',
  header: { FFormDate: '单据日期', code: '单据编号', payAccount: '付款账户', receiptAccount: '收款账户' },
  sums: { sumMoney: '总额' },
  columns: [
    { serial: { label: '序号', width: 80 }, FMoney: { label: '金额', width: 100 } },
    { FRemark: { label: '备注', width: 100 } },
  ],
})

/**
 * Uses sumNumber where other families use sumNum. The difference matters: valueOf adds the count
 * of pieces only to sumNumber.
 */
const clothSums: Captions = { sumNumber: '总数', sumMoney: '总额' }

/** Orders of cloth. */
function orders(kind: string): Builder {
  // True for customers' orders; the other kind, CGD, goes to a supplier. A sold order gets a
  // supplier column and a wider name, which makes its first part 620 wide against 430.
  const sold = kind === 'KHDD3'
  return {
    style: 'order',
    header: {
      FClientName: sold ? '客户' : '供应商',
      FFormDate: '单据日期',
      code: '单据编号',
      FTracer: sold ? '业务员' : '采购员',
      ...(sold && { FTel: '电话', FDeliveryAddr: '送货地址' }),
    },
    sums: clothSums,
    balances: owing,
    columns: [
      {
        serial: { label: '序号', width: 60 },
        modelCode: { label: '货号', width: 60 },
        modelName: { label: '货名', width: sold ? 110 : 100 },
        colorName: { label: '颜色', width: 90 },
        colorCode: { label: '色号', width: 60 },
        Fspec: { label: '幅宽', width: 60 },
        ...(sold && { supplier: { label: '供应商', width: 180 } }),
      },
      {
        FPieceNum: { label: '匹数', width: 60 },
        FNum: { label: '数量', width: 60 },
        FuseUnit: { label: '单位', width: 60 },
        FPrice: { label: '单价', width: 60 },
        FMoney: { label: '金额', width: 70 },
      },
      { FRemark: { label: '备注', width: 100 } },
    ],
  }
}

/** Cloth that comes or goes, with the lengths of up to ten pieces. */
function pieces(kind: string): Builder {
  // Decides whether the partner is a customer or a supplier; CGRK and CGTH take the supplier's
  // captions.
  const sold = ['FHD3', 'THD3'].includes(kind)
  // Pairs of key and column, from FNum01 with the label <1> to FNum10 with <10>. The padding to
  // two digits must match the keys of the rows. Plain FNum is another column, in the last part.
  // Object.fromEntries joins the pairs into one part further down, 10 × 40 = 400 wide.
  const lengths = Array.from({ length: 10 }, (_, i) => [
    `FNum${String(i + 1).padStart(2, '0')}`,
    { label: `<${i + 1}>`, width: 40 },
  ])
  return {
    style: 'order',
    header: {
      FClientName: sold ? '客户' : '供应商',
      FStore: '仓库',
      FFormDate: '单据日期',
      code: '单据编号',
      FTracer: sold ? '业务员' : '采购员',
      ...(sold && { FDeliveryAddr: '送货地址' }),
    },
    sums: clothSums,
    balances: owing,
    columns: [
      {
        serial: { label: '序号', width: 60 },
        modelCode: { label: '货号', width: 60 },
        modelName: { label: '货名', width: 100 },
        colorName: { label: '颜色', width: 90 },
        colorCode: { label: '色号', width: 60 },
        Fspec: { label: '幅宽', width: 60 },
      },
      Object.fromEntries(lengths) as ColumnPart,
      {
        FMUnit: { label: '单位#', width: 60 },
        FPrice: { label: '单价#', width: 60 },
        FNum: { label: '数量', width: 60 },
        FMoney: { label: '金额', width: 70 },
      },
    ],
  }
}

/**
 * The first family that lists a kind wins, so a kind should stand in one list only. A new kind
 * must be added here, or builderOf throws for it.
 */
const families: { kinds: PrintCode[]; builder: (kind: string) => Builder }[] = [
  { kinds: ['KHDD1', 'KHDD2', 'FHD1', 'THD1', 'FHD2', 'THD2'], builder: sales },
  { kinds: ['SCRKD1', 'SCRKD2', 'CGTKD2'], builder: deliveries },
  { kinds: ['WFSHD1', 'WFTHD1'], builder: processing },
  { kinds: ['DBD1', 'DBD2'], builder: transfer },
  { kinds: ['SYD1', 'SYD2', 'HPQC1', 'HPQC2'], builder: stock },
  { kinds: ['WDRK1', 'WDFX1', 'WDRK2', 'WDFX2'], builder: endSection },
  { kinds: ['SKD', 'QTYSKD', 'FKD', 'QTYFKD', 'FYD'], builder: finance },
  { kinds: ['CCD'], builder: deposit },
  { kinds: ['KHDD3', 'CGD'], builder: orders },
  { kinds: ['CGRK', 'CGTH', 'FHD3', 'THD3'], builder: pieces },
]

/**
 * Accepts any string; the cast only satisfies the type of includes and checks nothing. THD3, for
 * example, is found in the last family and leads to pieces('THD3'), which then takes the
 * customer's captions. An unknown kind throws an error that names it.
 */
export function builderOf(kind: string): Builder {
  const family = families.find(({ kinds }) => kinds.includes(kind as PrintCode))
  if (!family) throw new Error(`没有打印类型“${kind}”`)
  return family.builder(kind)
}
