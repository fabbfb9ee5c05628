import { query, type Row } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import type { PickedOrder } from '@/picker/order'
import { sameKey } from '@/saving/records'
import { whileReading } from '@/screens/reading'
import type { KnownRoute } from '@/screens/routes'
import { tellFailure } from '@/utils/failure'
import { stringIn, valueIn } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import type { ImportedLine, LineHost, OrderLink } from '../goods/types'
import { need } from '../header/fields'
import { may } from '../state'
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
export const gridImport = (bill: Bill, source: ImportSource): Pick<LineHost, 'importLine'> => ({
  async importLine(): Promise<ImportedLine | undefined> {
    const picked = await pickOrder(bill, source, true)
    const style = picked?.data[0]
    if (!picked || !style) return undefined
    const { order } = picked.option
    const rest = await left(bill, source.rest, {
      $rep_FormKey$: quoted(order.FFormKey),
      $rep_MaterialKey$: quoted(style.FKey),
    })
    if (!rest) return undefined
    const isOfStyle = (key: unknown) => key === undefined || sameKey(key, valueIn(style, 'FKey'))
    const cells = rest.filter((row) => isOfStyle(valueIn(row, 'FMaterialKey')))
    const price = String(order.FSalePrice02 ?? '')
    const unit = stringIn(cells[0] ?? {}, 'FUnit') || stringIn(style, 'FUnit')
    return { style, order: linkOf(order), cells, values: { listPrice: price, price, discount: '10', unit } }
  },
})

/** The same as one row: the last one that the earlier bill has of the style. */
export const rowImport = (bill: Bill, source: ImportSource): Pick<LineHost, 'importLine'> => ({
  async importLine(): Promise<ImportedLine | undefined> {
    const picked = await pickOrder(bill, source, false)
    const style = picked?.data[0]
    if (!picked || !style) return undefined
    const { order } = picked.option
    const rest = await left(bill, source.rest, { $rep_key$: quoted(order.FFormKey) })
    if (!rest) return undefined
    const row = rest.filter((one) => sameKey(valueIn(one, 'FKhKey'), valueIn(style, 'FKey'))).at(-1)
    if (!row) return void alert('该款号已没有可引入的数量')
    const text = (column: string) => stringIn(row, column)
    const values = {
      listPrice: text('FOriginalprice'),
      price: text('FPrice'),
      discount: text('FDiscount'),
      quantity: text('FNum'),
      colour: text('FCalcuItem02'),
      unit: text('FMUnit'),
    }
    return { style, order: linkOf(order), values, askPrice: true }
  },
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

async function left(bill: Bill, { file, params }: SqlFile, keys: Record<string, string>): Promise<Row[] | undefined> {
  const { key } = customerOf(bill)
  const read = (signal: AbortSignal) => query(file, 'IPHONE_Bill', { ...params, ...keys }, signal)
  const rows = await whileReading('加载中', read).catch((failure: unknown) =>
    tellFailure(failure, '引入失败，请检查网络后重试', alert),
  )
  // They are those of this customer, for a bill that is still being entered.
  return may(bill, 'edit') && sameKey(customerOf(bill).key, key) ? rows : undefined
}

const linkOf = (order: Row): OrderLink => ({
  formKey: String(order.FFormKey ?? ''),
  code: String(order.FOrderCode ?? ''),
  ...(order.FOrdMasterKey ? { lineKey: String(order.FOrdMasterKey) } : {}),
})
