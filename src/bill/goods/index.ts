import { query, queryPage, type Asker, type Params } from '@/api/comm'
import { loadStyle } from '@/api/records'
import { previewStyle } from '@/common/stylePicture'
import { alert } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import type { PickedStyle } from '@/picker/style'
import type { KnownRoute } from '@/screens/routes'
import { quoted } from '@/utils/sql'
import { beforeSave } from '../beforeSave'
import { pickParty } from '../header/fields'
import type { PartyField } from '../header/types'
import { partyOf } from '../header/values'
import { inHand, may } from '../state'
import type { Bill, Check, SqlFile } from '../types'
import { goodsLines, type LineTables } from './goodsLines'
import type { LineSpec } from './lineSpec'
import { checkFields, type Preparation } from './preparations'
import type { GoodsLines, LineHost } from './types'

/** Where the lines of a goods bill come from and go to, and what a new one needs. */
export interface Goods extends LineTables {
  spec: LineSpec
  /** Gives the style lines of a grid bill, or the lines of any other. */
  lines: SqlFile
  /** Cells of a style line, and their second records. */
  cells?: SqlFile
  sizes?: SqlFile
  /** Rows that the server gives last first. load: a copy takes them as they come. */
  reversed?: true | 'load'
  /** What the server does to an old bill before its lines are read; `checkFields` for a grid when absent. */
  prepare?: readonly Preparation[]

  /** Price of a style for a party, where lines have one; `ofOrder`: that of the order from which the line comes. */
  price?: { file: string; for: PartyField; ofOrder?: boolean }
  /** The warehouse whose stock is shown. Without it, the stock of all warehouses is. */
  stockIn?: PartyField

  /** Before a style is added. */
  needs?: readonly Check[]
  picker?: KnownRoute
  /** What can't be said above. */
  more?: (bill: Bill) => Partial<LineHost>
}

const stylePicker = '/pages-devovi/select/selectModel'

/** The lines of a goods bill, with the server and the pickers behind them. */
export const goods =
  (declared: Goods) =>
  (bill: Bill): GoodsLines => {
    rehearse(declared, bill)
    return goodsLines(declared.spec, Object.assign(hostOf(declared, bill), declared.more?.(bill)), declared)
  }

/** The lines of a bill that was declared with `goods()`. */
export const goodsOf = ({ lines }: Bill) => lines as GoodsLines

/** If a declaration refers to a party that the header lacks, this fails when the screen opens. */
function rehearse({ spec, price, stockIn, onEveryLine = {}, needs = [] }: Goods, bill: Bill): void {
  const sources = Object.values(spec.columns).flatMap((columns: object) => Object.values(columns) as unknown[])
  const ofColumns = sources.flatMap((source) => (source as { header?: PartyField }).header ?? [])
  for (const field of [price?.for, stockIn, ...Object.values(onEveryLine), ...ofColumns])
    if (field) partyOf(bill, field)
  if (!price && spec.prices !== 'none') throw new Error('Lines with a price need a "price" file')
  for (const check of needs) check(bill)
}

function hostOf(goods: Goods, bill: Bill): LineHost {
  const keyOf = (field: PartyField | undefined) => (field ? partyOf(bill, field).key : '')
  const read = ({ file, params }: SqlFile, keys: Params, asker: Asker = { signal: bill.signal }) =>
    query(file, 'IPHONE_Bill', { ...params, ...keys }, asker)
  const grid = goods.spec.shape === 'grid'
  const { price, reversed, prepare = grid ? [checkFields] : [] } = goods

  return {
    get readOnly() {
      return !may(bill, 'edit')
    },
    get saved() {
      return !inHand(bill)
    },

    async lines(formKey, why, asker) {
      if (why === 'load') await Promise.all(prepare.map((step) => step(formKey, bill.signal)))
      const rows = await read(goods.lines, { $rep_key$: quoted(formKey) }, asker)
      return reversed === true || reversed === why ? rows.reverse() : rows
    },
    cells: ofLine(goods.cells),
    sizes: ofLine(goods.sizes),
    style: (key) => loadStyle(key, { signal: bill.signal }),

    async pickStyle(mode) {
      const missing = mode === 'add' ? goods.needs?.map((check) => check(bill)).find(Boolean) : undefined
      if (missing) return void alert(missing)
      const params = { type: mode, checkColor: String(grid), showImage: 'true' }
      const picked = (await pick(goods.picker ?? stylePicker, params)) as PickedStyle | undefined
      return picked?.data[0]
    },
    async pickSupplier() {
      const supplier = await pickParty({ route: '/pages-devovi/base/suppiler', event: 'suppilerData' })
      return supplier && { key: supplier.key, name: supplier.name }
    },
    showPictures({ name, code, pictures }) {
      const [first, second] = pictures
      if (!first && !second) void alert('当前款号暂未上传图片')
      else void previewStyle({ name, code, files: [first, second] })
    },

    priceKeys: ({ style, order }) => ({
      $rep_OrganKey$: quoted(keyOf(price?.for)),
      $rep_MaterialKey$: quoted(style.key),
      ...(price?.ofOrder && { $rep_OrderKey$: order.formKey ? quoted(order.formKey) : 'NULL' }),
    }),
    price: (keys) => read(price!, keys),
    stock(styleKey) {
      const store = keyOf(goods.stockIn)
      // Without a key the server adds up all warehouses.
      if (goods.stockIn && !store) return undefined
      const keys = { $rep_StorageKey$: quoted(store), $rep_MaterialKey$: quoted(styleKey) }
      return query('GetFMaterialStorageDetialNum.Sql', 'IPHONE_Comm', keys, { signal: bill.signal })
    },
    beforeSave: (work) => beforeSave(bill, work),
    colours: goods.spec.details?.includes('colour') ? readColours : undefined,
    header: keyOf,
  }

  function ofLine(file: SqlFile | undefined) {
    if (!file) return undefined
    return (formKey: string, lineKey: string, asker?: Asker) =>
      read(file, { $rep_key$: quoted(formKey), $rep_MasterKey$: quoted(lineKey) }, asker)
  }
}

const readColours = async () => {
  const all = { index: 0, size: 10000 }
  const { rows } = await queryPage('Color.sql', 'IPHONE_COMM', all, {
    $rep_condi$: 'and 1=1',
    $rep_orderby$: 'FCode ASC',
  })
  return rows
}
