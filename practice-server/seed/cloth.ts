/*
 * Seeds the cloth trade: a few more cloths, then orders, receipts, shipments and returns counted
 * in pieces. The cloths are added first because the bills refer to their keys. Both order and deal
 * work out their lines, sum them for the head, and write them under the key that books.head
 * returns. For deal, pieceLine turns piece lengths in the trading unit into stock quantity and
 * money. Sums and products run in Big and are rounded to two decimals when they become columns.
 */
import Big from 'big.js'
import type { Style } from './base'
import type { Books, Kind } from './books'
import { kinds } from './kinds'
import type { Values } from './writer'

/** Cloth that is measured in another unit than it is kept in has the ratio of the two. */
type Cloth = Style & { measured?: { unit: string; ratio: number } }

/** Outside the cloth editions the material picker lists kind 100 alone, so each kind has cloth of two units. */
const moreCloth = [
  { FKind: 105, code: 'M101', name: '进口亚麻布', FPyName: 'JKYMB', price: 35, cost: 27, unit: '码', ratio: 0.9144 },
  { FKind: 100, code: 'L101', name: '涤纶里布', FPyName: 'DLLB', price: 5.5, cost: 3.8, unit: '码', ratio: 0.9144 },
  { FKind: 100, code: 'L102', name: '全棉口袋布', FPyName: 'QMKDB', price: 7.2, cost: 5.4, unit: '米', ratio: 1 },
]

const cents = (figure: Big) => figure.round(2).toNumber()
/**
 * Adds in decimal, so 0.1 and 0.2 make exactly 0.3, where plain numbers would drift. An empty list
 * gives 0.
 */
const sum = (figures: number[]) => figures.reduce((total, figure) => total.plus(figure), Big(0))
const described = { FCalcuItem02: '黑色', FCalcuItem05: '01', FRemark: '' }

/**
 * The pieces, sample and deduction apply to every cloth of the bill separately, while paid and
 * other count once for the whole bill.
 */
interface Deal {
  daysAgo: number
  cloth: Cloth[]
  pieces: number
  sample?: number
  /** Shrinkage of a purchase, short allowance of a sale. */
  deducted?: number
  /**
   * An account is written to the bill only if this is above zero.
   */
  paid?: number
  /**
   * Added to the bill's total money but not to any line.
   */
  other?: number
  state?: 0 | 1 | 2
}

/** The cloth trade: orders, and what came and went by the piece. */
export function fillCloth(books: Books): void {
  const [linen, lining, pocketing] = moreCloth.map((each) => addCloth(books, each)) as [Cloth, Cloth, Cloth]
  // Taken by position, so reordering the materials changes which cloth these names stand for.
  const [jersey, terry, chiffon] = books.base.materials as [Cloth, Cloth, Cloth]
  const [weaver, spinner] = [books.place('柯桥兴隆布行'), books.place('绍兴恒达纺织')]
  const { customers } = books.base

  for (const daysAgo of [70, 20]) order(books, kinds.purchaseOrder, weaver, daysAgo, [jersey, terry, chiffon])
  order(books, kinds.purchaseOrder, spinner, 6, [linen, lining])
  order(books, kinds.purchaseOrder, weaver, 1, [chiffon, pocketing], 0)
  order(books, kinds.customerOrder3, customers[4], 25, [jersey, terry])
  order(books, kinds.customerOrder3, customers[5], 5, [linen, chiffon])
  order(books, kinds.customerOrder3, customers[6], 0, [lining], 0)

  const [receipt, sentBack] = [kinds.purchaseReceipt3, kinds.purchaseReturn3]
  // Receipts are dated before the shipments that draw on them. Of linen, 10 pieces come in 5 days
  // ago, 4 are sold, 1 goes back to the supplier and 1 returns from a customer, which leaves 6 if
  // all are counted. Keep that order when changing days or pieces.
  deal(books, receipt, weaver, { daysAgo: 70, cloth: [jersey, terry, chiffon], pieces: 8 })
  deal(books, receipt, weaver, { daysAgo: 40, cloth: [jersey, chiffon, pocketing], pieces: 6, paid: 3000 })
  deal(books, receipt, spinner, {
    daysAgo: 5,
    cloth: [linen, lining],
    pieces: 10,
    deducted: 0.5,
    paid: 2000,
    other: 80,
  })
  deal(books, receipt, weaver, { daysAgo: 0, cloth: [terry], pieces: 3, sample: 1.5, state: 0 })
  deal(books, sentBack, weaver, { daysAgo: 38, cloth: [jersey], pieces: 2 })
  deal(books, sentBack, spinner, { daysAgo: 3, cloth: [linen], pieces: 1, deducted: 0.2, paid: 300 })
  deal(books, sentBack, spinner, { daysAgo: 0, cloth: [lining], pieces: 1, state: 0 })

  const [shipment, returned] = [kinds.shipment3, kinds.customerReturn3]
  deal(books, shipment, customers[5], { daysAgo: 49, cloth: [jersey, terry], pieces: 2 })
  deal(books, shipment, customers[6], { daysAgo: 20, cloth: [terry, chiffon], pieces: 3, paid: 1000 })
  deal(books, shipment, customers[5], {
    daysAgo: 4,
    cloth: [linen, lining],
    pieces: 4,
    deducted: 0.3,
    paid: 1500,
    other: 50,
  })
  deal(books, shipment, customers[7], { daysAgo: 0, cloth: [chiffon], pieces: 2, sample: 0.5, state: 0 })
  deal(books, shipment, customers[6], { daysAgo: 1, cloth: [jersey], pieces: 1, state: 2 })
  // Each return names a customer who was shipped the same cloth on an earlier day.
  deal(books, returned, customers[5], { daysAgo: 14, cloth: [jersey], pieces: 1 })
  deal(books, returned, customers[5], { daysAgo: 2, cloth: [linen], pieces: 1, paid: 200 })
  deal(books, returned, customers[6], { daysAgo: 0, cloth: [terry], pieces: 1, state: 0 })
}

/**
 * Stock is kept in 米 whatever unit the cloth is traded in. The returned cloth carries the new key
 * and the trading unit, so that order and pieceLine need not read the database.
 */
function addCloth({ writer, base }: Books, cloth: (typeof moreCloth)[number]): Cloth {
  const { FKind, code, name, FPyName, price, cost, unit, ratio } = cloth
  const key = writer.add('bas_Material', {
    FCode: code,
    FName: name,
    FPyName,
    FKind,
    FUnit: '米',
    FRemark: '',
    FRefPrice01: cost,
    FRefPrice02: price,
    FSalePrice02: price,
    FMaxStock: 5000,
    FMinStock: 100,
    FClosed: 0,
    FIsDeleted: 0,
    FBKindKey: base.items.get(FKind === 100 ? '59辅料' : '67面料'),
    FSKindKey: base.items.get('54梭织'),
  })
  // Shares the material's key. The ratio is how many stock units one trading unit makes: 10 码 are
  // 9.144 米.
  writer.insert('bas_UseUnit', { FKey: key, FUseUnit: unit, FExRatio: ratio })
  return { key, code, name, unit: '米', price, cost, colors: [], measured: { unit, ratio } }
}

/**
 * Sales orders use the sale price and other orders the cost. Lines are built before the head
 * because its totals come from them, and an omitted state leaves the bill audited.
 */
function order(books: Books, kind: Kind, FOrganKey = '', daysAgo: number, cloth: Cloth[], state?: 0 | 1): void {
  const sold = kind === kinds.customerOrder3
  const lines = cloth.map(({ key, unit, price, cost }) => {
    const [FPieceNum, FPrice] = [2 + books.writer.below(5), sold ? price : cost]
    // Every piece counts as 30 stock units here, with no conversion. Three pieces of linen make
    // 90, which is 2430 at a cost of 27 or 3150 at a price of 35.
    const FNum = FPieceNum * 30
    const width = sold ? { FCalcuItem01: '150cm', FSupplierKey: books.place('柯桥兴隆布行') } : { FSpec: '150cm' }
    const FMoney = cents(Big(FNum).times(FPrice))
    return { FMaterialKey: key, ...described, ...width, FPieceNum, FNum, FPrice, FMUnit: unit, FMoney }
  })
  const total = (column: 'FNum' | 'FMoney' | 'FPieceNum') => cents(sum(lines.map((line) => line[column])))
  const { FTel, FDeliveryAddr } = books.base.contacts.get(FOrganKey) ?? {}
  const head = {
    FOrganKey,
    FTracer: sold ? '李小丽' : '王建国',
    FTotalNum: total('FNum'),
    FTotalMoney: total('FMoney'),
    ...(sold && { FTotalPieceNum: total('FPieceNum'), FTel, FDeliveryAddr }),
  }
  const FFormKey = books.head(kind, daysAgo, head, state)
  for (const line of lines) books.writer.add(kind.lines, { FFormKey, ...line })
}

function deal(books: Books, kind: Kind, partner = '', dealt: Deal): void {
  const { daysAgo, cloth, pieces, paid = 0, other = 0, state } = dealt
  const sold = kind === kinds.shipment3 || kind === kinds.customerReturn3
  // Goods come into the store on a purchase receipt or a customer's return, and leave it on the
  // other two kinds.
  const arrives = kind === kinds.purchaseReceipt3 || kind === kinds.customerReturn3
  const [store, account] = [books.place('面料仓'), paid ? books.place('中行对公') : undefined]
  const customer = sold ? partner : undefined
  // The first key is where the goods come from and the second where they go. On purchases the
  // customer is undefined, so just the store's end is filled; the supplier stands in FOrganKey.
  const way = arrives ? { FOrgan1Key: customer, FOrgan2Key: store } : { FOrgan1Key: store, FOrgan2Key: customer }
  const lines = cloth.map((each) => pieceLine(books, each, dealt, sold))
  const head: Values = {
    FOrganKey: partner,
    ...way,
    FTRMan: sold ? '李小丽' : '王建国',
    FTotalNum: cents(sum(lines.map(({ FNum }) => FNum))),
    FTotalNum02: pieces * lines.length,
    FTotalMoney: cents(sum([...lines.map(({ FMoney }) => FMoney), other])),
    FOtherMoney: other,
    FRecvMoney: paid,
    ...(sold ? { FRecvAccKey: account, ...books.base.contacts.get(partner) } : { FPayAccKey: account }),
    ...(kind === kinds.shipment3 && { FCopyBillMen: '赵敏', FPorterMen: '孙浩' }),
  }
  const FFormKey = books.head(kind, daysAgo, head, state)
  // Sale lines repeat both ends from the head. Purchase lines name the store in FOrgan2Key, for
  // receipts and returns alike.
  for (const line of lines) books.writer.add(kind.lines, { FFormKey, ...(sold ? way : { FOrgan2Key: store }), ...line })
}

/** Under the company's own parameters: two decimals, money by the converted figures, one deduction for each line. */
function pieceLine({ writer }: Books, cloth: Cloth, { pieces, sample = 0, deducted = 0 }: Deal, sold: boolean) {
  const { unit, ratio } = cloth.measured ?? { unit: cloth.unit, ratio: 1 }
  // A line has ten length columns, and unused ones hold 0. Pieces must not exceed 10: further ones
  // would get no length but still count in FNum02. Lengths run from 25.0 to 34.9 in the trading
  // unit.
  const lengths = Array.from({ length: 10 }, (_, at) => (at < pieces ? (250 + writer.below(100)) / 10 : 0))
  const measured = sum([...lengths, sample])
  const net = measured.minus(deducted)
  // The price per trading unit is rounded first, and the stock price is then derived from the
  // rounded figure, so the two columns match. Linen at a cost of 27 gives 27 × 0.9144 = 24.69, and
  // 24.69 / 0.9144 rounds back to 27.
  const FUsePrice = cents(Big(sold ? cloth.price : cloth.cost).times(ratio))
  const FPrice = cents(Big(FUsePrice).div(ratio))
  // A sale takes the deduction off the stock quantity; a purchase keeps the full measure and puts
  // the reduced figures in columns of their own. For 100 码 of linen bought with 0.5 deducted, FNum
  // is 91.44 and FMoney 2468.88, while FUseNum002 is 99.5 and FMoney002 2456.66. Sold with 0.3
  // deducted, FNum is 99.7 × 0.9144 = 91.17.
  const FNum = cents((sold ? net : measured).times(ratio))
  return {
    FMaterialKey: cloth.key,
    FSpec: '',
    ...described,
    ...Object.fromEntries(lengths.map((length, at) => [`FNum_${String(at + 1).padStart(2, '0')}`, length])),
    FNum00: sample,
    FNum02: pieces,
    FuseNum: cents(measured),
    FuseUnit: unit,
    FUsePrice,
    FExRatio: ratio,
    FMUnit: cloth.unit,
    FNum,
    FPrice,
    FMoney: cents(Big(FNum).times(FPrice)),
    ...(sold
      ? { FuseNum000: deducted }
      : { FTempNum00: deducted, FUseNum002: cents(net), FMoney002: cents(net.times(FUsePrice)) }),
  }
}
