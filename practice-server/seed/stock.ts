/*
 * Adds the odd cases of stock: rare styles sold out, oversold or only ordered, and materials kept
 * as lots by colour and width, plus pictures for one style and two materials. fillRemnants writes
 * through books.grid, while fillMaterials uses lots, which works out line money and head totals
 * itself. Quantities are fixed, so the remainders can be checked by hand.
 */
import type { FileStore } from '../files'
import { picture, type Style } from './base'
import type { Books, Kind } from './books'
import { kinds } from './kinds'
import { partner } from './sales'
import type { Values } from './writer'

/** What the stock reports find beside the daily trade. */
export function fillStock(books: Books, files: FileStore): void {
  fillRemnants(books)
  fillMaterials(books)

  const { styles, materials } = books.base
  for (const [index, { key: FMasterKey, code, name }] of [styles[5]!, materials[2]!, materials[6]!].entries()) {
    // The style gets only slot 1, the materials slots 0 and 1. 2 * index + FSlot numbers the five
    // pictures from 1 to 5 without repeating.
    for (const FSlot of index ? [0, 1] : [1]) {
      const FFile = `${code.toLowerCase()}-${FSlot + 1}.svg`
      files.put(FFile, picture(`${name} ${code}`, 2 * index + FSlot))
      books.writer.add('bas_Picture', { FMasterKey, FSlot, FFile })
    }
  }
}

/** One style is sold out, one was shipped beyond its stock, two lie still, and one is ordered before it is cut. */
function fillRemnants(books: Books): void {
  const { rareStyles, customers } = books.base
  // The cast promises five rare styles; with fewer, planned would be undefined. fillProduction
  // plans the last rare style, so the planned one has to stay at the end.
  const [soldOut, oversold, , , planned] = rareStyles as [Style, Style, Style, Style, Style]
  const [store, customer] = [books.place('成品总仓'), customers[2]]
  const each = (style: Style, count: number) => books.linesOf([style], 'price', count, count)

  books.grid(kinds.openingStock, 91, books.linesOf(rareStyles.slice(0, 4), 'cost', 2, 2), { FOrgan2Key: store })
  const shipment = { ...partner(books, customer), FOrgan1Key: store, FOrgan2Key: customer, FRecvMoney: 0 }
  // Against an opening count of 2, shipping 2 leaves 0 and shipping 3 leaves -1.
  books.grid(kinds.shipment, 37, [...each(soldOut, 2), ...each(oversold, 3)], shipment)
  const { FTRMan: FTracer, ...orderer } = partner(books, customer)
  books.grid(kinds.customerOrder, 16, each(planned, 6), {
    ...orderer,
    FTracer,
    FDepotKey: store,
    FDepotName: '成品总仓',
    FDepotCode: 'CK01',
    FDeliveryDate: `${books.date(-30)} 00:00:00`,
    FYSMoney: 0,
    FYS2Money: 0,
  })
}

interface Lot {
  material: Style
  FCalcuItem02: string
  FSpec: string
  FNum: number
  FNum02: number
}

/** Materials by colour and width, some of which go to another warehouse or get lost. */
function fillMaterials(books: Books): void {
  const [, , chiffon, twill, , , zip] = books.base.materials
  const [cloth, trimmings] = [books.place('面料仓'), books.place('辅料仓')]
  // Names the lot first and takes its figures later, so that transfers and counts repeat colour
  // and width exactly.
  const lot = (material: Style | undefined, FCalcuItem02: string, FSpec: string) => (FNum: number, FNum02: number) => ({
    material: material!,
    FCalcuItem02,
    FSpec,
    FNum,
    FNum02,
  })
  const [pink, white, navy] = [lot(chiffon, '粉色', '145cm'), lot(twill, '白色', '150cm'), lot(twill, '藏青', '180cm')]
  const [shortZips, longZips] = [lot(zip, '黑色', '18cm'), lot(zip, '卡其', '60cm')]

  const held = [pink(482.5, 16), white(360, 12), navy(275.4, 9)]
  lots(books, kinds.openingStock2, 91, held, { FOrgan2Key: cloth })
  lots(books, kinds.openingStock2, 91, [shortZips(2000, 20), longZips(1200, 12)], { FOrgan2Key: trimmings })
  // Of 360 white, 90 go over and 270 stay; of 482.5 pink, 61.5 go and 421 stay.
  lots(books, kinds.transfer2, 26, [white(90, 3), pink(61.5, 2)], { FOrgan1Key: cloth, FOrgan2Key: trimmings })
  lots(books, kinds.stockCount2, 17, [navy(-28.6, -1)], { FOrgan2Key: cloth })
}

function lots(books: Books, kind: Kind, daysAgo: number, given: Lot[], values: Values): void {
  const cents = (figure: number) => Number(figure.toFixed(2))
  // material is split off, as the rest of a lot becomes columns. Only FNum enters the money;
  // FNum02 is stored as given.
  const rows = given.map(({ material: { key, unit, cost }, ...lot }) => ({
    ...lot,
    FMaterialKey: key,
    FMUnit: unit,
    FOriginalPrice: cost,
    FDiscount: 10,
    FPrice: cost,
    FMoney: cents(lot.FNum * cost),
    FRemark: '',
  }))
  // Adds up the line amounts after rounding, so that the head agrees with its lines. The first
  // opening bill has 482.5 + 360 + 275.4 = 1117.9 as FTotalNum.
  const total = (column: 'FNum' | 'FMoney') => cents(rows.reduce((sum, row) => sum + row[column], 0))
  const FFormKey = books.head(kind, daysAgo, { FTotalNum: total('FNum'), FTotalMoney: total('FMoney'), ...values })
  for (const row of rows) books.writer.add(kind.lines, { FFormKey, ...row })
}
