import type { Route } from '@/screens/declared'
import { byCodeAndName } from './source'
import type { ListDef, ListSource, Mode } from './types'

/**
 * What the pickers under "/pages/select/" have in common: rows stay ticked through a search, and "取消" takes the ticks
 * away but doesn't leave. Opened with `type` "query", they only show their rows.
 */
export const filterPicker = ({ param }: Route, subject: string, source: ListSource, mode: Mode = 'many'): ListDef => ({
  source: { sort: byCodeAndName(subject), ...source },
  label: subject,
  mode: param('type') === 'query' ? 'browse' : mode,
  keepsTicks: true,
  cancelStays: true,
})
