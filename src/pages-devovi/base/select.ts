import type { Row } from '@/api/comm'
import { list } from '@/picker/list'

/** Chooses from a list that the opener hands over: `list`, with the `title` to show. */
export default list(({ param, params }) => ({
  title: param('title'),
  rows: Array.isArray(params.list) ? (params.list as Row[]) : [],
  live: true,
  fuzzy: 'always',
  selectAll: true,
}))
