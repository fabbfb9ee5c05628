import { loadStyle } from '@/api/records'
import { alert, unlessGivenUp } from '@/components/dialogs'
import { withColumns, type Row } from '@/utils/rows'
import type { Route } from '@/screens/declared'
import type { Picked } from './answer'
import { checksLists, placeOf, withSortedLists, type StylePlace } from './style'
import type { ListDef } from './types'

/** A line taken from an order or shipment. */
export interface PickedOrder extends Picked {
  /** The new line's style; empty when the order is for the line that stands at `current`. */
  data: Row[]
  option: { fuzzy: false; order: OrderRow } & StylePlace
}

/** The whole line that was chosen from an earlier bill. That bill's key and number always have these names here. */
interface OrderRow extends Row {
  FFormKey: unknown
  FOrderCode: unknown
  FMaterialKey?: unknown
  /** The price of the line, which orders that are listed by number don't have. */
  FSalePrice02?: unknown
}

interface Columns {
  formKey: string
  code: string
}

/** What all pickers have in common that take a line from an earlier bill of the same customer. */
export const orderPicker = (route: Route, columns: Columns): ListDef => ({
  mode: 'marked',
  keepsTicks: true,
  needed: '请选择订单',
  answer: orderAnswer(route, columns),
})

const orderAnswer = (route: Route, { formKey, code }: Columns) =>
  async function ([row = {}]: Row[]): Promise<PickedOrder | undefined> {
    const place = placeOf(route)
    const order = withColumns(row, { FFormKey: row[formKey], FOrderCode: row[code] })
    const option = { fuzzy: false as const, ...place, order }
    if (place.type === 'edit') return { data: [], option }
    const style = await styleOf(order, checksLists(route))
    return style && { data: [style], option }
  }

async function styleOf({ FMaterialKey }: OrderRow, checked: boolean): Promise<Row | undefined> {
  const style = await unlessGivenUp('加载中', (signal) => loadStyle(String(FMaterialKey ?? ''), { signal }))
  if (!style) return void alert('该款号已不存在，无法引入')
  return checked ? withSortedLists(style, '该订单款号') : style
}
