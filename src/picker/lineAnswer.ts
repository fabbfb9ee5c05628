import type { Route } from '@/screens/declared'
import { toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import type { Picked } from './answer'

/** The fields to set in a line of the opener, with the line's position and the name of its list. */
interface PickedFields extends Picked {
  option: { fuzzy: false; current: number; key: string }
}

export const lineAnswer =
  ({ param }: Route, fields: (row: Row) => Row) =>
  ([row = {}]: Row[]): PickedFields => ({
    data: [fields(row)],
    option: { fuzzy: false, current: toNumber(param('current')), key: param('key') },
  })
