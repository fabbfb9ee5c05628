import { query } from '@/api/comm'
import { alert, unlessGivenUp } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import type { PickedOrder } from '@/picker/order'
import { sameKey } from '@/saving/records'
import type { KnownRoute } from '@/screens/routes'
import { tellFailure } from '@/utils/failure'
import { plainNumber, toNumber } from '@/utils/numbers'
import { storedFigure, stringIn, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import type { ImportedLine, LineHost, OrderLink } from '../goods/types'
import { need } from '../header/fields'
import type { Bill, SqlFile } from '../types'
import { customer, customerOf } from './customer'

/** Where a bill takes its goods from: orders of the customer, or shipments to him. */
export interface ImportSource {
  picker: KnownRoute
  /** Kind of the bills offered. */
  kind: string
  /** What is left of the chosen bill. */
  rest: SqlFile
}

/** Goods of an earlier bill in the grid: what is left of the style, by colour and size. */
export const gridImport = (bill: Bill, source: ImportSource): Pick<LineHost, 'importLines'> => ({
  async importLines(): Promise<ImportedLine[]> {
    const picked = await pickOrder(bill, source, true)
    const style = picked?.data[0]
    if (!picked || !style) return []
    const { order } = picked.option
    const rest = await readRest(source.rest, {
      $rep_FormKey$: quoted(order.FFormKey),
      $rep_MaterialKey$: quoted(style.FKey),
    })
    if (!rest) return []
    const isOfStyle = (key: unknown) => key === undefined || sameKey(key, style.FKey)
    const cells = rest.filter((row) => isOfStyle(row.FMaterialKey))
    const price = storedFigure(order, 'FSalePrice02') ?? ''
    const unit = stringIn(cells[0] ?? {}, 'FUnit') || stringIn(style, 'FUnit')
    return [{ style, order: linkOf(order), cells, values: { listPrice: price, price, discount: '10', unit } }]
  },
})

/** The same as rows: all that the earlier bill has of the style, such as one for each colour. */
export const rowImport = (bill: Bill, source: ImportSource): Pick<LineHost, 'importLines'> => ({
  async importLines(): Promise<ImportedLine[]> {
    const picked = await pickOrder(bill, source, false)
    const style = picked?.data[0]
    if (!picked || !style) return []
    const { order } = picked.option
    const rest = await readRest(source.rest, { $rep_key$: quoted(order.FFormKey) })
    if (!rest) return []
    const isOfStyle = (row: Row) => sameKey(row.FKhKey, style.FKey)
    const rows = rest.filter((row) => isOfStyle(row) && toNumber(row.FNum))
    if (!rows.length) void alert('该款号已没有可引入的数量')
    // The server has one price for a style. Colours that differ in theirs keep them.
    const askPrice = new Set(rows.map((row) => toNumber(row.FPrice))).size === 1
    return rows.map((row) => ({ style, order: linkOf(order), values: valuesOf(row), askPrice }))
  },
})

const valuesOf = (row: Row): ImportedLine['values'] => ({
  listPrice: storedFigure(row, 'FOriginalprice') ?? '',
  price: storedFigure(row, 'FPrice') ?? '',
  discount: plainNumber(toNumber(row.FDiscount) || 10),
  quantity: storedFigure(row, 'FNum') ?? '',
  colour: stringIn(row, 'FCalcuItem02'),
  unit: stringIn(row, 'FMUnit'),
})

async function pickOrder(
  bill: Bill,
  { picker, kind }: ImportSource,
  checkColor: boolean,
): Promise<PickedOrder | undefined> {
  const missing = need(customer, '请先选择客户')(bill)
  if (missing) return void alert(missing)
  const params = { customer: customerOf(bill).key, kind, type: 'add', checkColor: String(checkColor) }
  return (await pick(picker, params)) as PickedOrder | undefined
}

/** Another order for a line that stands. */
export async function otherOrder(bill: Bill): Promise<OrderLink | undefined> {
  const missing = need(customer, '请选择客户')(bill)
  if (missing) return void alert(missing)
  const params = { customer: customerOf(bill).key, kind: '1000', type: 'edit' }
  const picked = (await pick('/pages-devovi/select/selectOrder', params)) as PickedOrder | undefined
  return picked && linkOf(picked.option.order)
}

const readRest = ({ file, params }: SqlFile, keys: Record<string, string>): Promise<Row[] | undefined> =>
  unlessGivenUp('加载中', (signal) => query(file, 'IPHONE_Bill', { ...params, ...keys }, { signal })).catch(
    (failure: unknown) => tellFailure(failure, '引入失败，请检查网络后重试', alert),
  )

const linkOf = (order: Row): OrderLink => ({
  formKey: String(order.FFormKey ?? ''),
  code: String(order.FOrderCode ?? ''),
  ...(order.FOrdMasterKey ? { lineKey: String(order.FOrdMasterKey) } : {}),
})
