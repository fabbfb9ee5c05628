import { list } from '@/picker/list'
import type { Row } from '@/utils/rows'

/** Chooses from a list that the opener hands over: `list`, with the `title` to show. */
export default list(({ param, params }) => ({
  title: param('title'),
  rows: Array.isArray(params.list) ? (params.list as Row[]) : [],
  live: true,
  fuzzy: 'always',
  selectAll: true,
}))
