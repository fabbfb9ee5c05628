import { queryPage, type Row } from '@/api/comm'
import { alert, whileLoading } from '@/components/dialogs'
import { eq } from '@/utils/sql'
import type { Picked } from './answer'
import type { Route } from './list'
import { firstOrder } from './source'
import { checksLists, placeOf, withSortedLists, type Place } from './style'

/** A line taken from an order or shipment. */
export interface PickedOrder extends Picked {
  /** The new line's style; empty when the order is for the line that stands at `current`. */
  data: Row[]
  option: { fuzzy: false; order: OrderRow } & Place
}

/** The chosen line of an earlier bill, whole, with that bill's key and number under the same names always. */
export interface OrderRow extends Row {
  FFormKey: unknown
  FOrderCode: unknown
  FMaterialKey?: unknown
  /** Its price; orders listed by number have none. */
  FSalePrice02?: unknown
}

interface Columns {
  formKey: string
  code: string
}

/** The answer of the pickers that take a line from an earlier bill of the same customer. */
export const orderAnswer = (route: Route, { formKey, code }: Columns) =>
  async function ([row = {}]: Row[]): Promise<PickedOrder | undefined> {
    const place = placeOf(route)
    const order: OrderRow = { ...row, FFormKey: row[formKey], FOrderCode: row[code] }
    const option = { fuzzy: false as const, ...place, order }
    if (place.type === 'edit') return { data: [], option }
    const style = await styleOf(order, checksLists(route))
    return style && { data: [style], option }
  }

async function styleOf({ FMaterialKey }: OrderRow, checked: boolean): Promise<Row | undefined> {
  const condition = `and 1=1 and ${eq('FKey', String(FMaterialKey ?? ''))}`
  const page = { index: 0, size: 10 }
  const parameters = { $rep_condi$: condition, $rep_orderby$: firstOrder }
  const [style] = await whileLoading('加载中', () =>
    queryPage('Material2.sql', 'IPHONE_Comm', page, parameters).then(({ rows }) => rows),
  )
  if (!style) return void alert('该款号已不存在，无法引入')
  return checked ? withSortedLists(style, '该订单款号') : style
}
