import { alert } from '@/components/dialogs'
import type { Route } from '@/screens/declared'
import { toNumber } from '@/utils/numbers'
import { rowsIn, withColumns, type Row } from '@/utils/rows'
import type { Picked } from './answer'

/** Where the opener wants the style: on a new line at `current`, or in place of the style on the line there. */
export type StylePlace = { type: 'add' | 'edit'; current: number }

/** The answer with one style, as a row of "Material2.sql", and where it goes. */
export interface PickedStyle extends Picked {
  option: { fuzzy: false } & StylePlace
}

export const placeOf = ({ param }: Route): StylePlace => ({
  type: param('type') === 'add' ? 'add' : 'edit',
  current: toNumber(param('current')),
})

const lists = { FColorList: '色号', FSizeList: '尺码' }

/** Gives the style with its colours and sizes sorted by code, or tells the user that one of the lists can't be read. */
export async function withSortedLists(style: Row, owner = '该款号'): Promise<Row | undefined> {
  const sorted = withColumns(style, {})
  for (const [column, name] of Object.entries(lists)) {
    const entries = rowsIn(style[column])
    if (!entries) return void alert(`${owner}${name}列表有误，请联系启澜软件！`)
    sorted[column] = JSON.stringify(entries.sort((a, b) => toNumber(a.FCode) - toNumber(b.FCode)))
  }
  return sorted
}

/** The answer of the bills' style pickers, as their routes ask for it. */
export const styleAnswer = (route: Route) =>
  async function ([row = {}]: Row[]): Promise<PickedStyle | undefined> {
    const style = checksLists(route) ? await withSortedLists(row) : row
    return style && { data: [style], option: { fuzzy: false, ...placeOf(route) } }
  }

/** Bills without a grid of colours and sizes take a style even if its lists can't be read. */
export const checksLists = ({ param }: Route) => ['', 'true'].includes(param('checkColor'))
