import type { Route } from '@/screens/declared'
import { byCodeAndName } from './source'
import type { ListDef, ListSource, Mode } from './types'

/**
 * The pickers under "/pages/select/": ticks outlive a search, and "取消" takes them back without leaving. Opened
 * with `type` "query" they only show their rows.
 */
export const filterPicker = ({ param }: Route, subject: string, source: ListSource, mode: Mode = 'many'): ListDef => ({
  source: { sort: byCodeAndName(subject), ...source },
  label: subject,
  mode: param('type') === 'query' ? 'browse' : mode,
  keepsTicks: true,
  cancelStays: true,
})
