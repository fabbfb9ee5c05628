import { list } from '@/picker/list'
import type { Row } from '@/utils/rows'

/** A picker for rows that the opener hands over as `list`, under the `title` that it gives. */
export default list(({ param, params }) => ({
  title: param('title'),
  rows: Array.isArray(params.list) ? (params.list as Row[]) : [],
  live: true,
  fuzzy: 'always',
  selectAll: true,
}))
